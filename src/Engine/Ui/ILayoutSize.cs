namespace Engine;

/// <summary>
/// A component that knows how large its object would like to be. When that changes, it calls <see cref="Layout.Mark"/>.
/// </summary>
public interface ILayoutSize
{
    Extent LayoutWidth { get; }

    /// <summary>Asked after the width is settled, so that texts can wrap.</summary>
    Extent LayoutHeight(float width);
}
