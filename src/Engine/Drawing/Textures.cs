using System.Collections.Concurrent;
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>All textures, up to a limit of memory; sheets that nothing was seen of for longest go first, small ones before large ones.</summary>
static class Textures
{
    const int LongestSide = 4096, LongestShared = 512;

    /// <summary>From how many pixels on a drawing is shared among the processor's cores, and the least that each gets.</summary>
    const int LeastShared = 1 << 18, LeastRows = 64;

    /// <summary>Large pictures take long to draw, and so are kept longer: a background outlasts a round.</summary>
    const int BytesPerFrame = 512;

    /// <summary>A lobby is looked at again after a round.</summary>
    const int Forgotten = 5 * 60 * 60;

    static readonly Dictionary<Key, Texture> _known = [];
    static readonly List<Sheet> _sheets = [];
    static readonly List<Texture> _loose = [];
    static readonly ConcurrentDictionary<Key, SKImage> _ahead = [];
    static Sheet? _shared;
    static long _bytes;
    static GRContext? _context;

    static Textures() => Statics.OnReset(static () =>
    {
        Clear();
        DropAhead();
    });

    /// <summary>The window's drawing context; null draws into memory. Textures belong to it, so a new one starts without any.</summary>
    public static GRContext? Context
    {
        get => _context;
        set
        {
            Clear();
            _context = value;
        }
    }

    public static long Bytes => _bytes;

    /// <summary>The pictures that were drawn until now, and how.</summary>
    public static IEnumerable<(Picture Picture, Vector2 Size, float Scale, bool Alone)> Pictures =>
        from key in _known.Keys where key.Source is Picture select ((Picture)key.Source, key.Size, key.Scale, key.Alone);

    /// <summary>Draws a picture before it is asked for. May be called from any thread.</summary>
    public static void DrawAhead(Picture picture, Vector2 size, float scale, bool alone) =>
        _ahead[new(picture, size, scale, alone)] = Draw(picture, size, scale);

    /// <summary>Nobody has asked for these.</summary>
    public static void DropAhead()
    {
        foreach (Key key in _ahead.Keys)
            if (_ahead.TryRemove(key, out SKImage? image))
                image.Dispose();
    }

    /// <summary>Grows with the window, since everything in it does.</summary>
    static long Limit => (16L << 20) + 20L * 4 * Screen.Width * Screen.Height;

    public static void Clear()
    {
        foreach (Sheet sheet in _sheets)
            sheet.Dispose();
        _sheets.Clear();
        _known.Clear();
        _loose.Clear();
        _shared = null;
        _bytes = 0;
    }

    /// <summary>
    /// The texture of something at a size in units, with that many pixels for a unit. Unless it is <paramref name="alone"/>
    /// it may come to lie among others.
    /// </summary>
    public static Texture Get(IDrawn source, Vector2 size, float scale, bool alone = false)
    {
        scale = MathF.Min(scale, MathF.Min(LongestSide, source.Finest) / MathF.Max(size.X, size.Y));
        var key = new Key(source, size, scale, alone);
        if (!_known.TryGetValue(key, out Texture? texture))
        {
            if (_bytes > Limit)
                DropUnseen();
            _known[key] = texture = Make(key);
            if (!alone && _context != null && MathF.Max(texture.Sheet.Image.Width, texture.Sheet.Image.Height) <= LongestShared)
                _loose.Add(texture);
        }
        texture.Sheet.UsedIn = Clock.Frame;
        return texture;
    }

    static Texture Make(Key key)
    {
        SKRect area = Area(key.Source, key.Size, key.Scale, out int margin);
        if (!_ahead.TryRemove(key, out SKImage? image))
            image = Draw(key.Source, key.Size, key.Scale);
        if (_context != null)
        {
            SKImage inMemory = image;
            image = inMemory.ToTextureImage(_context, mipmapped: false, budgeted: false); // the memory is counted here
            inMemory.Dispose();
        }
        var sheet = new Sheet(image);
        Keep(sheet);
        return new(sheet, area, margin, key.Scale);
    }

    /// <summary>Where it lies in its image, which has a margin around it.</summary>
    static SKRect Area(IDrawn source, Vector2 size, float scale, out int margin)
    {
        margin = (int)MathF.Ceiling(source.Reach * scale) + 1;
        return SKRect.Create(margin, margin, size.X * scale, size.Y * scale);
    }

    /// <summary>Large ones in strips, all at the same time.</summary>
    static SKImage Draw(IDrawn source, Vector2 size, float scale)
    {
        SKRect area = Area(source, size, scale, out int margin);
        int width = (int)MathF.Ceiling(area.Right - 0.01f) + margin, height = (int)MathF.Ceiling(area.Bottom - 0.01f) + margin;
        using var pixels = new SKBitmap(new SKImageInfo(width, height));
        pixels.Erase(SKColors.Transparent);
        IntPtr first = pixels.GetPixels();
        int rows = width * height < LeastShared ? height : Math.Max(LeastRows, height / Environment.ProcessorCount + 1);
        if (rows >= height)
            DrawStrip(0);
        else
            Parallel.For(0, (height + rows - 1) / rows, DrawStrip);
        pixels.SetImmutable();
        return SKImage.FromBitmap(pixels);

        void DrawStrip(int strip)
        {
            int top = strip * rows;
            using SKSurface surface = SKSurface.Create(new SKImageInfo(width, Math.Min(rows, height - top)), first + top * pixels.RowBytes, pixels.RowBytes);
            SKCanvas canvas = surface.Canvas;
            canvas.Translate(margin, margin - top);
            canvas.Scale(scale);
            source.DrawTo(canvas, size);
        }
    }

    static void Keep(Sheet sheet)
    {
        _sheets.Add(sheet);
        _bytes += sheet.Bytes;
        sheet.UsedIn = Clock.Frame;
    }

    /// <summary>Between two pictures of the window: brings small new textures together.</summary>
    public static void Share()
    {
        if (_context == null || _loose.Count == 0)
            return;
        foreach (Texture texture in _loose)
        {
            Sheet own = texture.Sheet;
            SKPoint at = default;
            if (own.IsDropped)
                continue;
            if (_shared is not { IsDropped: false } || !_shared.TryAdd(own.Image, out at))
            {
                _shared?.Finish();
                _shared = new(_context);
                Keep(_shared);
                _shared.TryAdd(own.Image, out at);
            }
            texture.MoveTo(_shared, at);
            _sheets.Remove(own);
            _bytes -= own.Bytes;
            own.Dispose();
        }
        _shared?.Finish();
        _loose.Clear();
    }

    /// <summary>What no screen has shown for so many frames, some minutes, can be drawn anew.</summary>
    public static void DropForgotten()
    {
        foreach (Sheet sheet in _sheets)
            if (sheet.UsedIn < Clock.Frame - Forgotten)
                Drop(sheet);
        Tidy();
    }

    static void DropUnseen()
    {
        foreach (Sheet sheet in _sheets.OrderBy(static sheet => sheet.UsedIn + sheet.Bytes / BytesPerFrame))
        {
            if (_bytes <= Limit * 3 / 4)
                break;
            if (sheet.UsedIn >= Clock.Frame - 1)
                continue;
            Drop(sheet);
        }
        Tidy();
    }

    static void Drop(Sheet sheet)
    {
        _bytes -= sheet.Bytes;
        sheet.Dispose();
    }

    static void Tidy()
    {
        _sheets.RemoveAll(static sheet => sheet.IsDropped);
        foreach ((Key key, Texture texture) in _known)
            if (texture.Sheet.IsDropped)
                _known.Remove(key);
    }

    readonly record struct Key(IDrawn Source, Vector2 Size, float Scale, bool Alone);
}
