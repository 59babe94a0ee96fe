/*
 * Paints a gradient and five bouncing balls whose places Draw works out from the clock each time,
 * so no motion is stored, using the gradient that OnCreate puts into the night paint.
 */
using Engine;
using SkiaSharp;

namespace App;

/// <summary>Five balls in the night: what the window shows until the game has a first screen.</summary>
sealed class Backdrop : Graphic
{
    static readonly SKColor[] colors = [new(0xff3d8bff), new(0xffff4d6d), new(0xffffffff), new(0xff3ecf6b), new(0xffffb52e)];

    readonly SKPaint night = new(), ball = new() { IsAntialias = true };

    protected override void OnCreate()
    {
        (Object.AnchorMin, Object.AnchorMax, Object.SizeDelta) = (new(0), new(1), new(0));
        night.Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, 1080), [new(0xff1a1450), new(0xff5b2a9d)], SKShaderTileMode.Clamp);
    }

    protected override void Draw(Painter painter)
    {
        SKCanvas canvas = painter.Canvas;
        (float width, float height) = (painter.Size.X, painter.Size.Y);
        canvas.DrawRect(0, 0, width, height, night);
        for (int i = 0; i < colors.Length; i++)
        {
            // The middle ball, i = 2, sits at the centre and the others 250 apart. The absolute
            // sine makes bounces of 160, between height / 2 + 60 and height / 2 - 100, with each
            // ball 0.5 radians, about 0.2 seconds, behind its left neighbour.
            float x = width / 2 + (i - 2) * 250, y = height / 2 - MathF.Abs(MathF.Sin((float)Clock.Now * 2.4f - i * 0.5f)) * 160 + 60;
            Circle(canvas, x, y + 8, 100, new(0x60000020));
            Circle(canvas, x, y, 100, colors[i]);
            Circle(canvas, x, y - 6, 62, new(0xffffffff));
            Circle(canvas, x - 38, y - 58, 14, new(0xb0ffffff));
        }
    }

    void Circle(SKCanvas canvas, float x, float y, float radius, SKColor color)
    {
        ball.Color = color;
        canvas.DrawCircle(x, y, radius, ball);
    }
}
