namespace Engine;

public enum ImageFit
{
    /// <summary>Fills the rectangle, whatever its shape.</summary>
    Stretch,

    /// <summary>As large as fits inside, with its own proportions.</summary>
    Inside,

    /// <summary>Only the middle is stretched; the edges named by <see cref="Image.Slice"/> keep their size.</summary>
    Slice,
}
