using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>What a graphic draws with: the canvas, already moved to its rectangle, and what the groups above it decided.</summary>
public sealed class Painter
{
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    readonly SKPaint paint = new();
    readonly Sprites sprites = new();
    SKCanvas canvas = null!;
    SKMatrix matrix;
    Coloring uncolored;
    bool isPlaced;

    /// <summary>Counted from the rectangle's top left corner, with y pointing down.</summary>
    public SKCanvas Canvas
    {
        get
        {
            Flush();
            if (!isPlaced)
                canvas.SetMatrix(matrix);
            isPlaced = true;
            return canvas;
        }
    }

    /// <summary>The size of the rectangle to fill, in units.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>The graphic's colour with those of all groups above multiplied in.</summary>
    public Color Tint { get; internal set; }

    /// <summary>What all groups above do to colours; already part of <see cref="Tint"/>, but for the grey.</summary>
    internal Shade Shade { get; private set; }

    /// <summary>Pixels for a unit at layout size: what pictures and texts are cached at, whatever scale they fly through.</summary>
    public float PixelScale { get; private set; } = 1;

    internal void Begin(SKCanvas canvas, float pixelScale)
    {
        this.canvas = canvas;
        PixelScale = pixelScale;
    }

    internal void Place(in SKMatrix matrix, Vector2 size, Shade shade, Color color)
    {
        this.matrix = matrix;
        isPlaced = false;
        Size = size;
        Shade = shade;
        Tint = shade.Color * color;
    }

    /// <summary>Mirrors what the present graphic draws from here on within its rectangle.</summary>
    internal void Mirror(bool x, bool y)
    {
        var mirrored = SKMatrix.CreateScale(x ? -1 : 1, y ? -1 : 1, Size.X / 2, Size.Y / 2);
        matrix = matrix.PreConcat(mirrored);
        if (isPlaced)
            canvas.Concat(mirrored);
    }

    /// <summary>Draws what was put off to be drawn together.</summary>
    internal void Flush()
    {
        if (sprites.IsEmpty)
            return;
        canvas.ResetMatrix();
        isPlaced = false;
        sprites.Flush(canvas);
    }

    /// <summary>Copies a texture with all that is drawn around its content, so that the content fills the target.</summary>
    internal void Draw(Texture texture, SKRect target) => Draw(texture, target, ref uncolored);

    internal void Draw(Texture texture, SKRect target, ref Coloring coloring)
    {
        SKRect part = texture.Whole(ref target);
        Draw(texture, part, target, ref coloring);
    }

    /// <summary>Copies a part of a texture's sheet.</summary>
    internal void Draw(Texture texture, SKRect part, SKRect target, ref Coloring coloring)
    {
        if (!TryDrawTogether(texture, part, target, ref coloring))
            Canvas.DrawImage(texture.Sheet.Image, part, target, smooth, Paint(ref coloring));
    }

    bool TryDrawTogether(Texture texture, SKRect part, SKRect target, ref Coloring coloring)
    {
        if (isPlaced)
            return false; // the graphic has used the canvas, and may have moved it
        bool isTinted = Tint is not { R: 1, G: 1, B: 1 }, isBlended = coloring.Blend.A > 0;
        if (Renderer.Context == null && !isTinted && !isBlended)
            return false; // into memory, one by one is faster
        if (coloring.Grey > 0 || Shade.Grey > 0 || isBlended && (isTinted || Tint.A < 1))
            return false;
        float scale = target.Width / part.Width;
        if (MathF.Abs(target.Height - scale * part.Height) > 0.01f || !IsEven(matrix.ScaleX, matrix.ScaleY) || !IsEven(matrix.SkewX, -matrix.SkewY))
            return false; // stretched or mirrored
        SKImage image = texture.Sheet.Image;
        SKBlendMode mode = isBlended ? SKBlendMode.DstATop : SKBlendMode.Modulate;
        if (!sprites.Takes(image, mode, glows: false))
            Flush();
        SKPoint corner = matrix.MapPoint(target.Left, target.Top);
        sprites.Add(image, part, new(matrix.ScaleX * scale, matrix.SkewY * scale, corner.X, corner.Y), (SKColor)(isBlended ? coloring.Blend : Tint), mode, glows: false);
        return true;
    }

    /// <summary>
    /// Draws a texture around a place in pixels, whatever the present object's own place is. The two numbers are the cosine and
    /// sine of its turn, times its growth.
    /// </summary>
    internal void DrawSprite(Texture texture, Vector2 place, float cos, float sin, Color color, bool glows)
    {
        SKImage image = texture.Sheet.Image;
        if (!sprites.Takes(image, SKBlendMode.Modulate, glows))
            Flush();
        SKRect part = texture.Area;
        part.Inflate(texture.Margin, texture.Margin);
        float x = part.Width / 2, y = part.Height / 2;
        sprites.Add(image, part, new(cos, sin, place.X - cos * x + sin * y, place.Y - sin * x - cos * y), (SKColor)color, SKBlendMode.Modulate, glows);
    }

    static bool IsEven(float a, float b) => MathF.Abs(a - b) < 1e-4f;

    /// <summary>
    /// Fills the graphic's rectangle with a texture that lies alone, stretching only its middle: what lies within the
    /// edges, in units of the content, keeps its size, and so does all that is drawn around it.
    /// </summary>
    internal void DrawSliced(Texture texture, Edges edges, ref Coloring coloring)
    {
        float scale = texture.Scale;
        SKRect area = texture.Area, target = SKRect.Create(Size.X * scale, Size.Y * scale);
        target.Inflate(texture.Margin, texture.Margin);
        int left = (int)MathF.Round(area.Left + edges.Left * scale), top = (int)MathF.Round(area.Top + edges.Top * scale);
        var middle = new SKRectI(left, top,
            Math.Max(left + 1, (int)MathF.Round(area.Right - edges.Right * scale)),
            Math.Max(top + 1, (int)MathF.Round(area.Bottom - edges.Bottom * scale)));
        SKCanvas canvas = Canvas;
        canvas.Save();
        canvas.Scale(1 / scale);
        canvas.DrawImageNinePatch(texture.Sheet.Image, middle, target, SKFilterMode.Linear, Paint(ref coloring));
        canvas.Restore();
    }

    SKPaint Paint(ref Coloring coloring)
    {
        paint.ColorF = new(0, 0, 0, Tint.A);
        paint.ColorFilter = coloring.Filter(Tint, Shade.Grey);
        return paint;
    }
}
