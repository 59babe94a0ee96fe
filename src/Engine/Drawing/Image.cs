using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Shows a picture.</summary>
public class Image : Graphic, ILayoutSize
{
    Sight sight;
    Coloring coloring;
    Picture? picture;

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
        if (picture == null)
            return;
        SKColorFilter? filter = coloring.Filter(painter.Tint, Color.Clear, 0);
        Vector2 size = painter.Size;
        switch (Fit)
        {
            case ImageFit.Slice:
                Texture panel = sight.Of(picture, picture.Size, painter.PixelScale);
                float scale = panel.Width / picture.Size.X;
                var middle = new SKRectI((int)(Slice.Left * scale), (int)(Slice.Top * scale),
                    panel.Width - (int)(Slice.Right * scale), panel.Height - (int)(Slice.Bottom * scale));
                painter.DrawSliced(panel, middle, size, scale, filter);
                break;
            case ImageFit.Inside:
                float fit = MathF.Min(size.X / picture.Size.X, size.Y / picture.Size.Y);
                Vector2 seen = picture.Size * fit, at = (size - seen) / 2;
                painter.Draw(sight.Of(picture, seen, painter.PixelScale), SKRect.Create(at.X, at.Y, seen.X, seen.Y), filter);
                break;
            default:
                painter.Draw(sight.Of(picture, size, painter.PixelScale), SKRect.Create(size.X, size.Y), filter);
                break;
        }
    }
}
