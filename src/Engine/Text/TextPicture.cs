using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A text with its outline and shadow as one picture, used while it fades or grows.</summary>
sealed record TextPicture(Runs Runs, int Version, Color Color, float Reach) : IDrawn
{
    static readonly Painter painter = new();

    public void DrawTo(SKCanvas canvas, Vector2 size)
    {
        painter.BeginTexture(canvas, size, Color);
        Runs.DrawLayers(painter);
    }
}
