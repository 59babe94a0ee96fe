namespace Engine;

public enum ImageFit
{
    /// <summary>Fills the rectangle, whatever its shape.</summary>
    Stretch,

    /// <summary>As large as fits inside, with its own proportions.</summary>
    Inside,

    /// <summary>Covers the rectangle with its own proportions; what sticks out is cut off.</summary>
    Cover,

    /// <summary>Only the middle is stretched; the edges named by <see cref="Image.Slice"/> keep their size.</summary>
    Slice,

    /// <summary>Repeated at its natural size.</summary>
    Tile,
}
