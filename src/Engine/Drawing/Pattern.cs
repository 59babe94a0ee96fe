using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A picture repeated over a rectangle.</summary>
sealed class Pattern
{
    static readonly SKSamplingOptions _smooth = new(SKFilterMode.Linear);

    readonly SKPaint _paint = new();
    Sight _sight;
    Texture? _texture;

    /// <summary>Draws tiles of that size, the first of them moved away from the bottom left corner by a share of its size.</summary>
    public void Draw(Painter painter, IDrawn picture, Vector2 size, Vector2 shift, ref Coloring coloring)
    {
        // Tiles are whole pixels, so that no gap shows between them.
        Vector2 pixels = Vector2.Max(Vector2.One, new(MathF.Round(size.X * painter.PixelScale), MathF.Round(size.Y * painter.PixelScale)));
        Texture now = _sight.Of(picture, pixels, 1, alone: true);
        if (_texture != now)
        {
            _texture = now;
            var tile = SKRectI.Round(now.Area);
            using SKImage image = Renderer.Context == null ? now.Sheet.Image.Subset(tile) : now.Sheet.Image.Subset(Renderer.Context, tile);
            using SKShader shader = image.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, _smooth);
            _paint.Shader = shader;
        }
        _paint.ColorF = new(0, 0, 0, painter.Tint.A);
        _paint.ColorFilter = coloring.Filter(painter.Tint, painter.Shade.Grey);

        // The pattern stands still in the canvas, so the canvas moves under the rectangle.
        Vector2 scale = size / new Vector2(now.Area.Width, now.Area.Height);
        Vector2 origin = new Vector2(-shift.X, shift.Y) * size + new Vector2(0, painter.Size.Y - size.Y * MathF.Ceiling(painter.Size.Y / size.Y));
        SKCanvas canvas = painter.Canvas;
        canvas.Save();
        canvas.Translate(origin.X, origin.Y);
        canvas.Scale(scale.X, scale.Y);
        canvas.DrawRect(-origin.X / scale.X, -origin.Y / scale.Y, painter.Size.X / scale.X, painter.Size.Y / scale.Y, _paint);
        canvas.Restore();
    }
}
