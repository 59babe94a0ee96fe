using SkiaSharp;

namespace Engine;

/// <summary>An image with one or many textures on it. The window's graphics card draws what lies on one sheet in one go.</summary>
sealed class Sheet(SKImage image) : IDisposable
{
    public const int Side = 1024;
    const int Gap = 1;

    readonly SKSurface? _surface;
    int _x, _y, _rowHeight;

    /// <summary>An empty one to share.</summary>
    public Sheet(GRContext context) : this(image: null!)
    {
        _surface = SKSurface.Create(context, budgeted: false, new SKImageInfo(Side, Side));
        _surface.Canvas.Clear();
    }

    public SKImage Image { get; private set; } = image;
    public long Bytes => 4L * (_surface != null ? Side * Side : Image.Width * Image.Height);
    public int UsedIn { get; set; }
    public bool IsDropped { get; private set; }

    /// <summary>Copies an image to a free place, if there is one. Call <see cref="Finish"/> when all are copied.</summary>
    public bool TryAdd(SKImage other, out SKPoint at)
    {
        if (_x + other.Width > Side)
            (_x, _y, _rowHeight) = (0, _y + _rowHeight + Gap, 0);
        at = new(_x, _y);
        if (_y + other.Height > Side)
            return false;
        // While an image of the surface is around, drawing to it would copy it whole.
        Image?.Dispose();
        Image = null!;
        _surface!.Canvas.DrawImage(other, at, SKSamplingOptions.Default, null);
        _x += other.Width + Gap;
        _rowHeight = Math.Max(_rowHeight, other.Height);
        return true;
    }

    public void Finish() => Image ??= _surface!.Snapshot();

    public void Dispose()
    {
        IsDropped = true;
        Image?.Dispose();
        _surface?.Dispose();
    }
}
