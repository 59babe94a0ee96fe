using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Shows a picture, whole or in part.</summary>
public class Image : Graphic, IBlended, ILayoutSize
{
    static readonly Rect _whole = new(0, 0, 1, 1);

    Picture? _picture;
    Sight _sight;
    Coloring _coloring;
    Pattern? _pattern;
    Sector? _sector;

    [Field]
    public Picture? Picture
    {
        get => _picture;
        set
        {
            if (_picture == value)
                return;
            _picture = value;
            if (Object != null)
                Layout.Mark(Object);
        }
    }

    [Field] public ImageFit Fit { get; set; }

    /// <summary>
    /// The edges that keep their size in a sliced picture, in the picture's own units. Where only two opposite ones are given
    /// the ends grow with the rectangle and keep their shape.
    /// </summary>
    [Field] public Edges Slice { get; set; }

    /// <summary>
    /// The part of the picture that is shown, as shares of its size from the bottom left. Beyond 0 to 1 the picture repeats,
    /// so moving this scrolls it without end.
    /// </summary>
    [Field] public Rect Part { get; set; } = _whole;

    [Field] public bool FlipX { get; set; }
    [Field] public bool FlipY { get; set; }

    /// <summary>How much is there, from 0 to 1. The rest is cut off, but a sliced picture gets shorter and keeps its ends.</summary>
    [Field] public float Filled { get; set; } = 1;

    [Field] public FillFrom FillFrom { get; set; }

    /// <summary>The angle at which filling from the middle begins; 90 is the top.</summary>
    [Field] public float FillStart { get; set; } = 90;

    [Field] public bool FillClockwise { get; set; } = true;

    /// <summary>Blended into the picture where it is opaque; the colour's alpha is how much: "#ffffffff" leaves a white shape.</summary>
    [Field] public Color Blend { get => _coloring.Blend; set => _coloring.Blend = value; }

    /// <summary>From 0, all its colours, to 1, none.</summary>
    [Field] public float Grey { get => _coloring.Grey; set => _coloring.Grey = value; }

    /// <summary>Gives the object the picture's natural size.</summary>
    public void SetNaturalSize()
    {
        if (_picture != null)
            Object.Size = _picture.Size;
    }

    Extent ILayoutSize.LayoutWidth => Natural(_picture?.Size.X ?? 0, Slice.Left + Slice.Right);

    Extent ILayoutSize.LayoutHeight(float width) => Natural(_picture?.Size.Y ?? 0, Slice.Top + Slice.Bottom);

    Extent Natural(float size, float edges) => Fit is ImageFit.Slice ? new(edges, edges) : new(0, size);

    protected internal override void Draw(Painter painter)
    {
        if (_picture == null || Filled <= 0)
            return;
        if (Filled >= 1)
        {
            DrawFilled(painter, _picture);
            return;
        }
        if (Fit is ImageFit.Slice && FillFrom is not FillFrom.Middle)
        {
            // Its ends are always there, so that a bar that has just begun looks like one.
            painter.Narrow(FilledRect(painter.Size, new Vector2(Slice.Left + Slice.Right, Slice.Top + Slice.Bottom) * Growth(_picture, painter.Size)));
            DrawFilled(painter, _picture);
            return;
        }
        SKCanvas canvas = painter.Canvas;
        canvas.Save();
        if (FillFrom is FillFrom.Middle)
            canvas.ClipPath((_sector ??= new()).Of(painter.Size, FillStart, FillClockwise ? -Filled : Filled), SKClipOperation.Intersect, antialias: true);
        else
            canvas.ClipRect(FilledRect(painter.Size, default), SKClipOperation.Intersect, antialias: true);
        DrawFilled(painter, _picture);
        painter.Canvas.Restore();
    }

    SKRect FilledRect(Vector2 size, Vector2 least)
    {
        Vector2 filled = Vector2.Max(size * Filled, Vector2.Min(least, size));
        return FillFrom switch
        {
            FillFrom.Left => new(0, 0, filled.X, size.Y),
            FillFrom.Right => new(size.X - filled.X, 0, size.X, size.Y),
            FillFrom.Top => new(0, 0, size.X, filled.Y),
            _ => new(0, size.Y - filled.Y, size.X, size.Y),
        };
    }

    /// <summary>How much larger than drawn the ends of a sliced picture are.</summary>
    float Growth(Picture picture, Vector2 size) =>
        Slice is { Top: 0, Bottom: 0 } ? size.Y / picture.Size.Y : Slice is { Left: 0, Right: 0 } ? size.X / picture.Size.X : 1;

    void DrawFilled(Painter painter, Picture picture)
    {
        if (FlipX || FlipY)
            painter.Mirror(FlipX, FlipY);
        Vector2 size = painter.Size;
        switch (Fit)
        {
            case ImageFit.Slice:
                Texture sliced = _sight.Of(picture, picture.Size * Growth(picture, size), painter.PixelScale);
                painter.DrawSliced(sliced, Slice * (sliced.Area.Height / sliced.Scale / picture.Size.Y), ref _coloring);
                break;
            case ImageFit.Tile:
                (_pattern ??= new()).Draw(painter, picture, picture.Size, Part.Min, ref _coloring);
                break;
            case ImageFit.Inside:
                Vector2 seen = picture.Size * MathF.Min(size.X / picture.Size.X, size.Y / picture.Size.Y);
                DrawPart(painter, picture, seen, (size - seen) / 2);
                break;
            case ImageFit.Cover:
                Vector2 needed = picture.Size * MathF.Max(size.X / picture.Size.X, size.Y / picture.Size.Y);
                Texture texture = _sight.Of(picture, needed, painter.PixelScale);
                SKRect middle = texture.Area;
                // In shares: while a window changes its size, the texture is still that of the old one.
                middle.Inflate((size.X / needed.X - 1) / 2 * middle.Width, (size.Y / needed.Y - 1) / 2 * middle.Height);
                painter.Draw(texture, middle, SKRect.Create(size.X, size.Y), ref _coloring);
                break;
            default:
                DrawPart(painter, picture, size, default);
                break;
        }
    }

    void DrawPart(Painter painter, Picture picture, Vector2 size, Vector2 at)
    {
        SKRect target = SKRect.Create(at.X, at.Y, size.X, size.Y);
        if (Part == _whole)
            painter.Draw(_sight.Of(picture, size, painter.PixelScale), target, ref _coloring);
        else if (Part is { Left: >= 0, Bottom: >= 0, Right: <= 1, Top: <= 1 })
        {
            Texture texture = _sight.Of(picture, size / Part.Size, painter.PixelScale);
            SKRect area = texture.Area;
            painter.Draw(texture, new(
                area.Left + area.Width * Part.Left, area.Top + area.Height * (1 - Part.Top),
                area.Left + area.Width * Part.Right, area.Top + area.Height * (1 - Part.Bottom)), target, ref _coloring);
        }
        else
            (_pattern ??= new()).Draw(painter, picture, size / Part.Size, Part.Min, ref _coloring);
    }
}
