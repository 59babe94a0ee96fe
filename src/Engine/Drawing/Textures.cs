using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>All textures, up to a limit of memory; those that were not seen for longest go first.</summary>
static class Textures
{
    const long Limit = 256 << 20;
    const int LongestSide = 4096;

    static readonly Dictionary<Key, Texture> known = [];
    static readonly List<Key> oldest = [];
    static long bytes;
    static GRContext? context;

    static Textures() => Statics.OnReset(Clear);

    /// <summary>The window's drawing context; null draws into memory. Textures belong to it, so a new one starts without any.</summary>
    public static GRContext? Context
    {
        get => context;
        set
        {
            Clear();
            context = value;
        }
    }

    public static void Clear()
    {
        foreach (Texture texture in known.Values)
            Drop(texture);
        known.Clear();
    }

    /// <summary>The texture of something at a size in units, with that many pixels for a unit.</summary>
    public static Texture Get(IDrawn source, Vector2 size, float scale)
    {
        scale = MathF.Min(scale, LongestSide / MathF.Max(size.X, size.Y));
        var key = new Key(source, size, scale);
        if (!known.TryGetValue(key, out Texture? texture))
        {
            known[key] = texture = Make(source, size, scale);
            bytes += texture.Bytes;
            if (bytes > Limit)
                DropOldest();
        }
        texture.UsedIn = Clock.Frame;
        return texture;
    }

    static Texture Make(IDrawn source, Vector2 size, float scale)
    {
        int width = Math.Max(1, (int)MathF.Ceiling(size.X * scale - 0.01f)), height = Math.Max(1, (int)MathF.Ceiling(size.Y * scale - 0.01f));
        int margin = (int)MathF.Ceiling(source.Reach * scale) + 1;
        using SKSurface surface = SKSurface.Create(new SKImageInfo(width + 2 * margin, height + 2 * margin));
        SKCanvas canvas = surface.Canvas;
        canvas.Translate(margin, margin);
        canvas.Scale(width / size.X, height / size.Y);
        source.DrawTo(canvas, size);
        SKImage image = surface.Snapshot();
        if (context == null)
            return new(image, margin);
        using (image)
            return new(image.ToTextureImage(context, mipmapped: false), margin);
    }

    static void DropOldest()
    {
        oldest.Clear();
        foreach ((Key key, Texture texture) in known)
            if (texture.UsedIn < Clock.Frame - 1)
                oldest.Add(key);
        oldest.Sort(static (a, b) => known[a].UsedIn - known[b].UsedIn);
        for (int i = 0; i < oldest.Count && bytes > Limit * 3 / 4; i++)
            if (known.Remove(oldest[i], out Texture? texture))
                Drop(texture);
    }

    static void Drop(Texture texture)
    {
        bytes -= texture.Bytes;
        texture.IsDropped = true;
        texture.Image.Dispose();
    }

    readonly record struct Key(IDrawn Source, Vector2 Size, float Scale);
}
