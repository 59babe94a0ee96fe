using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Shows a picture, whole or in part.</summary>
public class Image : Graphic, IBlended, ILayoutSize
{
    static readonly Rect whole = new(0, 0, 1, 1);

    Picture? picture;
    Sight sight;
    Coloring coloring;
    Pattern? pattern;
    Sector? sector;

    [Field]
    public Picture? Picture
    {
        get => picture;
        set
        {
            if (picture == value)
                return;
            picture = value;
            if (Object != null)
                Layout.Mark(Object);
        }
    }

    [Field] public ImageFit Fit { get; set; }

    /// <summary>The edges that keep their size in a sliced picture, in the picture's own units.</summary>
    [Field] public Edges Slice { get; set; }

    /// <summary>
    /// The part of the picture that is shown, as shares of its size from the bottom left. Beyond 0 to 1 the picture repeats,
    /// so moving this scrolls it without end.
    /// </summary>
    [Field] public Rect Part { get; set; } = whole;

    [Field] public bool FlipX { get; set; }
    [Field] public bool FlipY { get; set; }

    /// <summary>How much is there, from 0 to 1.</summary>
    [Field] public float Filled { get; set; } = 1;

    [Field] public FillFrom FillFrom { get; set; }

    /// <summary>The angle at which filling from the middle begins; 90 is the top.</summary>
    [Field] public float FillStart { get; set; } = 90;

    [Field] public bool FillClockwise { get; set; } = true;

    /// <summary>Blended into the picture where it is opaque; the colour's alpha is how much: "#ffffffff" leaves a white shape.</summary>
    [Field] public Color Blend { get => coloring.Blend; set => coloring.Blend = value; }

    /// <summary>From 0, all its colours, to 1, none.</summary>
    [Field] public float Grey { get => coloring.Grey; set => coloring.Grey = value; }

    /// <summary>Gives the object the picture's natural size.</summary>
    public void SetNaturalSize()
    {
        if (picture != null)
            Object.Size = picture.Size;
    }

    Extent ILayoutSize.LayoutWidth => Natural(picture?.Size.X ?? 0, Slice.Left + Slice.Right);

    Extent ILayoutSize.LayoutHeight(float width) => Natural(picture?.Size.Y ?? 0, Slice.Top + Slice.Bottom);

    Extent Natural(float size, float edges) => Fit is ImageFit.Slice ? new(edges, edges) : new(0, size);

    protected internal override void Draw(Painter painter)
    {
        if (picture == null || Filled <= 0 || painter.Size.X <= 0 || painter.Size.Y <= 0)
            return;
        if (Filled >= 1)
        {
            DrawFilled(painter, picture);
            return;
        }
        SKCanvas canvas = painter.Canvas;
        canvas.Save();
        if (FillFrom is FillFrom.Middle)
            canvas.ClipPath((sector ??= new()).Of(painter.Size, FillStart, FillClockwise ? -Filled : Filled), SKClipOperation.Intersect, antialias: true);
        else
            canvas.ClipRect(FilledRect(painter.Size), SKClipOperation.Intersect, antialias: true);
        DrawFilled(painter, picture);
        painter.Canvas.Restore();
    }

    SKRect FilledRect(Vector2 size) => FillFrom switch
    {
        FillFrom.Left => new(0, 0, size.X * Filled, size.Y),
        FillFrom.Right => new(size.X * (1 - Filled), 0, size.X, size.Y),
        FillFrom.Top => new(0, 0, size.X, size.Y * Filled),
        _ => new(0, size.Y * (1 - Filled), size.X, size.Y),
    };

    void DrawFilled(Painter painter, Picture picture)
    {
        if (FlipX || FlipY)
            painter.Mirror(FlipX, FlipY);
        Vector2 size = painter.Size;
        switch (Fit)
        {
            case ImageFit.Slice:
                painter.DrawSliced(sight.Of(picture, picture.Size, painter.PixelScale), Slice, ref coloring);
                break;
            case ImageFit.Tile:
                (pattern ??= new()).Draw(painter, picture, picture.Size, Part.Min, ref coloring);
                break;
            case ImageFit.Inside:
                Vector2 seen = picture.Size * MathF.Min(size.X / picture.Size.X, size.Y / picture.Size.Y);
                DrawPart(painter, picture, seen, (size - seen) / 2);
                break;
            case ImageFit.Cover:
                Vector2 needed = picture.Size * MathF.Max(size.X / picture.Size.X, size.Y / picture.Size.Y);
                Texture texture = sight.Of(picture, needed, painter.PixelScale);
                SKRect middle = texture.Area;
                middle.Inflate((size.X - needed.X) / 2 * texture.Scale, (size.Y - needed.Y) / 2 * texture.Scale);
                painter.Draw(texture, middle, SKRect.Create(size.X, size.Y), ref coloring);
                break;
            default:
                DrawPart(painter, picture, size, default);
                break;
        }
    }

    void DrawPart(Painter painter, Picture picture, Vector2 size, Vector2 at)
    {
        SKRect target = SKRect.Create(at.X, at.Y, size.X, size.Y);
        if (Part == whole)
            painter.Draw(sight.Of(picture, size, painter.PixelScale), target, ref coloring);
        else if (Part is { Left: >= 0, Bottom: >= 0, Right: <= 1, Top: <= 1 })
        {
            Texture texture = sight.Of(picture, size / Part.Size, painter.PixelScale);
            SKRect area = texture.Area;
            painter.Draw(texture, new(
                area.Left + area.Width * Part.Left, area.Top + area.Height * (1 - Part.Top),
                area.Left + area.Width * Part.Right, area.Top + area.Height * (1 - Part.Bottom)), target, ref coloring);
        }
        else
            (pattern ??= new()).Draw(painter, picture, size / Part.Size, Part.Min, ref coloring);
    }
}
