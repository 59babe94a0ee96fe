/*
 * Draws an opaque rounded rectangle whose alpha falls to nothing towards the soft edges, one
 * gradient for each axis; Mask lays the result over its layer to cut it.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>The opaque part of a mask with soft edges.</summary>
sealed record MaskLook(Corners Radius, Edges Soft) : IDrawn
{
    static readonly SKColor[] _fadeInAndOut = [SKColors.Transparent, SKColors.Black, SKColors.Black, SKColors.Transparent];

    public float Reach => 0;

    public void DrawTo(SKCanvas canvas, Vector2 size)
    {
        SKRect rect = SKRect.Create(size.X, size.Y);
        using var outline = new SKRoundRect();
        using var paint = new SKPaint { IsAntialias = true };
        Radius.Apply(outline, rect);
        canvas.DrawRoundRect(outline, paint);
        Fade(canvas, paint, rect, new(size.X, 0), Soft.Left / size.X, Soft.Right / size.X);
        Fade(canvas, paint, rect, new(0, size.Y), Soft.Top / size.Y, Soft.Bottom / size.Y);
    }

    static void Fade(SKCanvas canvas, SKPaint paint, SKRect rect, SKPoint end, float first, float last)
    {
        if (first + last == 0)
            return;
        // Fades that overlap meet at one place: shares of 0.9 and 0.3 give 0.9 / 1.2 = 0.75.
        // Otherwise -1 stands for an opaque stretch between them.
        float middle = first + last > 1 ? first / (first + last) : -1;
        float[] places = middle < 0 ? [0, first, 1 - last, 1] : [0, middle, middle, 1];
        using SKShader shader = SKShader.CreateLinearGradient(default, end, _fadeInAndOut, places, SKShaderTileMode.Clamp);
        paint.Shader = shader;
        // Multiplies the alpha already drawn by the gradient's, so both axes and the round corners
        // add up.
        paint.BlendMode = SKBlendMode.DstIn;
        canvas.DrawRect(rect, paint);
    }
}
