using SkiaSharp;

namespace Engine;

/// <summary>A picture or panel as pixels, with a clear margin around it so that its edges stay smooth when it is turned.</summary>
sealed class Texture(SKImage image, int margin)
{
    public SKImage Image { get; } = image;

    /// <summary>Pixels around the content: a clear line, and whatever is drawn beyond it.</summary>
    public int Margin { get; } = margin;

    public int Width => Image.Width - 2 * Margin;
    public int Height => Image.Height - 2 * Margin;
    public long Bytes => 4L * Image.Width * Image.Height;

    public int UsedIn { get; set; }
    public bool IsDropped { get; set; }
}
