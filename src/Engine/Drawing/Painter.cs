using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>What a graphic draws with: the canvas, already moved to its rectangle, and what the groups above it decided.</summary>
public sealed class Painter
{
    public SKCanvas Canvas { get; internal set; } = null!;

    /// <summary>The size of the rectangle to fill, in units.</summary>
    public Vector2 Size { get; internal set; }

    /// <summary>The alpha of all groups above; already part of <see cref="Tint"/>.</summary>
    public float Alpha { get; internal set; } = 1;

    /// <summary>The graphic's colour with the alpha of all groups above multiplied in.</summary>
    public Color Tint { get; internal set; }

    /// <summary>Pixels for a unit at layout size: what pictures and texts are cached at, whatever scale they fly through.</summary>
    public float PixelScale { get; internal set; } = 1;
}
