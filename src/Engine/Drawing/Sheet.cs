using SkiaSharp;

namespace Engine;

/// <summary>An image with one or many textures on it. The window's graphics card draws what lies on one sheet in one go.</summary>
sealed class Sheet(SKImage image) : IDisposable
{
    public const int Side = 2048;
    const int Gap = 1;

    readonly SKSurface? surface;
    int x, y, rowHeight;

    /// <summary>An empty one to share.</summary>
    public Sheet(GRContext context) : this(image: null!)
    {
        surface = SKSurface.Create(context, budgeted: false, new SKImageInfo(Side, Side));
        surface.Canvas.Clear();
    }

    public SKImage Image { get; private set; } = image;
    public long Bytes => 4L * (surface != null ? Side * Side : Image.Width * Image.Height);
    public int UsedIn { get; set; }
    public bool IsDropped { get; private set; }

    /// <summary>Copies an image to a free place, if there is one. Call <see cref="Finish"/> when all are copied.</summary>
    public bool TryAdd(SKImage other, out SKPoint at)
    {
        if (x + other.Width > Side)
            (x, y, rowHeight) = (0, y + rowHeight + Gap, 0);
        at = new(x, y);
        if (y + other.Height > Side)
            return false;
        // While an image of the surface is around, drawing to it would copy it whole.
        Image?.Dispose();
        Image = null!;
        surface!.Canvas.DrawImage(other, at, SKSamplingOptions.Default, null);
        x += other.Width + Gap;
        rowHeight = Math.Max(rowHeight, other.Height);
        return true;
    }

    public void Finish() => Image ??= surface!.Snapshot();

    public void Dispose()
    {
        IsDropped = true;
        Image?.Dispose();
        surface?.Dispose();
    }
}
