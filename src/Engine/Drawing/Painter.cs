using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>What a graphic draws with: the canvas, already moved to its rectangle, and what the groups above it decided.</summary>
public sealed class Painter
{
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    readonly SKPaint paint = new();

    public SKCanvas Canvas { get; internal set; } = null!;

    /// <summary>The size of the rectangle to fill, in units.</summary>
    public Vector2 Size { get; internal set; }

    /// <summary>The alpha of all groups above; already part of <see cref="Tint"/>.</summary>
    public float Alpha { get; internal set; } = 1;

    /// <summary>The graphic's colour with the alpha of all groups above multiplied in.</summary>
    public Color Tint { get; internal set; }

    /// <summary>Pixels for a unit at layout size: what pictures and texts are cached at, whatever scale they fly through.</summary>
    public float PixelScale { get; internal set; } = 1;

    internal SKMatrix Matrix { get; set; }

    /// <summary>Copies a texture, or the part of it that is given in its pixels, into a rectangle.</summary>
    internal void Draw(Texture texture, SKRect part, SKRect target, SKColorFilter? filter = null)
    {
        part.Offset(texture.Margin, texture.Margin);
        Canvas.DrawImage(texture.Image, part, target, smooth, Prepare(filter));
    }

    internal void Draw(Texture texture, SKRect target, SKColorFilter? filter = null)
    {
        // With its margin, so that what lies beyond the content and its smooth edges are drawn too.
        target.Inflate(texture.Margin * target.Width / texture.Width, texture.Margin * target.Height / texture.Height);
        Canvas.DrawImage(texture.Image, target, smooth, Prepare(filter));
    }

    /// <summary>
    /// Stretches only the middle of a texture, beyond its margin too. <paramref name="middle"/> is in the texture's pixels
    /// and everything outside it keeps its size in pixels at layout size.
    /// </summary>
    internal void DrawSliced(Texture texture, SKRectI middle, Vector2 size, float scale, SKColorFilter? filter = null)
    {
        middle.Offset(texture.Margin, texture.Margin);
        SKRect target = SKRect.Create(size.X * scale, size.Y * scale);
        target.Inflate(texture.Margin, texture.Margin);
        Canvas.SetMatrix(Matrix.PreConcat(SKMatrix.CreateScale(1 / scale, 1 / scale)));
        Canvas.DrawImageNinePatch(texture.Image, middle, target, SKFilterMode.Linear, Prepare(filter));
        Canvas.SetMatrix(Matrix);
    }

    SKPaint Prepare(SKColorFilter? filter)
    {
        paint.ColorF = new(0, 0, 0, Tint.A);
        paint.ColorFilter = filter;
        return paint;
    }
}
