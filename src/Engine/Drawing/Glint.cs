using SkiaSharp;

namespace Engine;

/// <summary>A slanted band of light that sweeps to the right over the object and all below it, wherever that is opaque.</summary>
public sealed class Glint : Component
{
    const float Slant = 0.35f;

    readonly SKPaint _light = new() { BlendMode = SKBlendMode.SrcIn };
    Color _color = Color.White.WithAlpha(0.75f);
    float _width = 90;
    double _start;

    /// <summary>Seconds from one sweep to the next; 0 only sweeps when told to.</summary>
    [Field] public float Every { get; set; } = 4;

    /// <summary>Seconds until the first one.</summary>
    [Field] public float Delay { get; set; }

    [Field] public float Duration { get; set; } = 0.8f;
    [Field] public Color Color { get => _color; set { _color = value; _light.Shader = null; } }

    /// <summary>Of the band, in units.</summary>
    [Field] public float Width { get => _width; set { _width = value; _light.Shader = null; } }

    public void Sweep() => _start = Clock.Now;

    internal bool IsSeen => Progress is >= 0 and < 1;

    float Progress
    {
        get
        {
            double time = Clock.Now - _start;
            return (float)(Every > 0 && time > 0 ? time % Every : time) / Duration;
        }
    }

    protected override void OnEnable() => _start = Every > 0 ? Clock.Now + Delay : double.NegativeInfinity;

    /// <summary>What is drawn from here to <see cref="End"/>, the object once more, only leaves its light.</summary>
    internal void Begin(Painter painter)
    {
        SKCanvas canvas = painter.Canvas;
        float slant = painter.Size.Y * Slant, x = Left(painter);
        SKRect band = new(x - slant, 0, x + Width + slant, painter.Size.Y);
        canvas.Save();
        canvas.ClipRect(band, SKClipOperation.Intersect, antialias: true);
        canvas.SaveLayer(band, null);
    }

    internal void End(Painter painter)
    {
        if (_light.Shader == null)
        {
            SKColor clear = (SKColor)_color.WithAlpha(0), full = (SKColor)_color;
            using SKShader shader = SKShader.CreateLinearGradient(default, new(Width, Width * Slant), [clear, full, full, clear],
                [0, 0.4f, 0.6f, 1], SKShaderTileMode.Clamp);
            _light.Shader = shader;
        }
        SKCanvas canvas = painter.Canvas;
        canvas.Translate(Left(painter), 0);
        canvas.DrawPaint(_light);
        canvas.Restore();
        canvas.Restore();
    }

    /// <summary>From just outside the left edge to just outside the right one.</summary>
    float Left(Painter painter)
    {
        float slant = painter.Size.Y * Slant;
        return Progress * (painter.Size.X + Width + slant) - Width;
    }
}
