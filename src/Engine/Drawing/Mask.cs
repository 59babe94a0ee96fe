using SkiaSharp;

namespace Engine;

/// <summary>
/// Cuts off everything below its object that sticks out of the object's rectangle. Plain and rounded masks cost nothing;
/// soft ones and those by picture draw what they cut into a layer of its own.
/// </summary>
public sealed class Mask : Component
{
    static readonly SKSamplingOptions _smooth = new(SKFilterMode.Linear);
    static readonly SKPaint _cut = new() { BlendMode = SKBlendMode.DstIn };

    readonly SKRoundRect _outline = new();
    Corners _radius;
    Edges _soft;
    MaskLook? _look;
    Sight _sight;

    [Field] public Corners Radius { get => _radius; set { _radius = value; _look = null; } }

    /// <summary>How far inside each edge things begin to fade.</summary>
    [Field] public Edges Soft { get => _soft; set { _soft = value; _look = null; } }

    /// <summary>Leaves only what lies on the opaque parts of this picture, stretched to the rectangle.</summary>
    [Field] public Picture? Picture { get; set; }

    bool HasLayer => Picture != null || _soft != default;

    /// <summary>Whatever is drawn from here to <see cref="End"/> is cut. The painter stands at the mask's object.</summary>
    internal void Begin(Painter painter, bool isUpright)
    {
        SKCanvas canvas = painter.Canvas;
        SKRect rect = SKRect.Create(painter.Size.X, painter.Size.Y);
        canvas.Save();
        if (_radius == default || HasLayer)
            canvas.ClipRect(rect, SKClipOperation.Intersect, antialias: !isUpright);
        else
        {
            _radius.Apply(_outline, rect);
            canvas.ClipRoundRect(_outline, SKClipOperation.Intersect, antialias: true);
        }
        if (HasLayer)
            canvas.SaveLayer(rect, null);
    }

    internal void End(Painter painter)
    {
        if (HasLayer)
        {
            IDrawn shape = Picture ?? (IDrawn)(_look ??= new(_radius, _soft));
            Texture texture = _sight.Of(shape, painter.Size, painter.PixelScale);
            SKRect target = SKRect.Create(painter.Size.X, painter.Size.Y), part = texture.Whole(ref target);
            painter.Canvas.DrawImage(texture.Sheet.Image, part, target, _smooth, _cut);
            painter.Canvas.Restore();
        }
        painter.Canvas.Restore();
    }
}
