using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A text with its outline and shadow as one picture, used while it fades or grows. It does not keep the text alive.</summary>
sealed class TextPicture : IDrawn
{
    static readonly Painter _painter = new();

    readonly SKPicture _picture;

    public TextPicture(Runs runs, int version, Color color, Vector2 size, float reach)
    {
        (Version, Color, Reach) = (version, color, reach);
        SKRect area = SKRect.Create(size.X, size.Y);
        area.Inflate(reach, reach);
        using var recorder = new SKPictureRecorder();
        _painter.BeginTexture(recorder.BeginRecording(area), size, color);
        runs.DrawLayers(_painter);
        _picture = recorder.EndRecording();
    }

    public int Version { get; }
    public Color Color { get; }
    public float Reach { get; }

    public void DrawTo(SKCanvas canvas, Vector2 size) => canvas.DrawPicture(_picture);
}
