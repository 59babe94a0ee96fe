using SkiaSharp;

namespace Engine;

/// <summary>
/// A picture or panel as pixels, with a clear margin around it, so that its edges stay smooth when it is turned. It lies
/// on a sheet of its own or, to be drawn together with others, on a shared one.
/// </summary>
sealed class Texture(Sheet sheet, SKRect area, int margin, float scale)
{
    public Sheet Sheet { get; private set; } = sheet;

    /// <summary>Where the content lies on the sheet, in pixels.</summary>
    public SKRect Area { get; private set; } = area;

    /// <summary>Pixels around the content: a clear line, and whatever is drawn beyond it.</summary>
    public int Margin { get; } = margin;

    /// <summary>Pixels for a unit of the content.</summary>
    public float Scale { get; } = scale;

    /// <summary>The content with all around it, in whole pixels; a target that the content should fill grows accordingly.</summary>
    public SKRect Whole(ref SKRect target)
    {
        float x = target.Width / Area.Width, y = target.Height / Area.Height;
        var part = new SKRect(Area.Left - Margin, Area.Top - Margin, MathF.Ceiling(Area.Right - 0.01f) + Margin, MathF.Ceiling(Area.Bottom - 0.01f) + Margin);
        target = SKRect.Create(target.Left - Margin * x, target.Top - Margin * y, part.Width * x, part.Height * y);
        return part;
    }

    public void MoveTo(Sheet other, SKPoint by)
    {
        SKRect moved = Area;
        moved.Offset(by);
        (Sheet, Area) = (other, moved);
    }
}
