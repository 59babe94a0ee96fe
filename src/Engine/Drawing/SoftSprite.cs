using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Draws sprites without a graphics card. The drawing library is quick there with pictures that lie as they are, but takes many times
/// as long once they are turned or coloured. So they are turned and coloured here, and handed to it as they should look.
/// </summary>
static unsafe class SoftSprite
{
    /// <summary>Places in an image are counted in parts of a pixel, so many bits of them.</summary>
    const int Fine = 16;

    static readonly SKPixmap _from = new();

    /// <summary>Pictures for one drawing of the window, side by side. Nothing is drawn from them any more when the next one begins.</summary>
    static SKBitmap? _room;
    static SKImage? _drawn;
    static SKPointI _free;
    static int _rowHeight;

    public static void Begin() => (_free, _rowHeight) = (default, 0);

    /// <summary>The next drawing takes as much as it needs.</summary>
    public static void FreeRoom()
    {
        _drawn?.Dispose();
        _room?.Dispose();
        _room = null;
    }

    /// <summary>Draws a part of an image, placed in pixels of the canvas, which must be without a matrix.</summary>
    public static void Draw(SKCanvas canvas, SKImage image, in SKRect part, in SKRotationScaleMatrix place, SKColor color, SKBlendMode mode, SKPaint paint)
    {
        float w = part.Width, h = part.Height, cos = place.SCos, sin = place.SSin;
        // Cut before it is counted in whole pixels, of which a sprite may have too many.
        SKRectI area = SKRectI.Ceiling(SKRect.Intersect(canvas.DeviceClipBounds, new(
            place.TX + MathF.Min(0, cos * w) - MathF.Max(0, sin * h), place.TY + MathF.Min(0, sin * w) + MathF.Min(0, cos * h),
            place.TX + MathF.Max(0, cos * w) - MathF.Min(0, sin * h), place.TY + MathF.Max(0, sin * w) + MathF.Max(0, cos * h))), outwards: true);
        if (area.Width <= 0 || area.Height <= 0 || !image.PeekPixels(_from))
            return;
        SKPointI at = Take(area.Size);
        Fill((uint*)_room!.GetAddress(at.X, at.Y), area, part, place, Mixture.Of(color, mode));
        canvas.DrawImage(_drawn, SKRect.Create(at, area.Size), area, SKSamplingOptions.Default, paint);
    }

    static SKPointI Take(SKSizeI size)
    {
        if (_room != null && _free.X + size.Width > _room.Width)
            (_free, _rowHeight) = (new(0, _free.Y + _rowHeight), 0);
        if (_room == null || size.Width > _room.Width || _free.Y + size.Height > _room.Height)
        {
            var larger = new SKImageInfo(Math.Max(Screen.Width, size.Width), size.Height + (_room?.Height ?? 0));
            FreeRoom(); // what was drawn from it keeps it until then
            Begin();
            _room = new(larger);
            _room.SetImmutable(); // or the image would be a copy
            _drawn = SKImage.FromBitmap(_room);
        }
        SKPointI taken = _free;
        _free.X += size.Width;
        _rowHeight = Math.Max(_rowHeight, size.Height);
        return taken;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Fill(uint* to, in SKRectI area, in SKRect part, in SKRotationScaleMatrix place, in Mixture mixture)
    {
        // How far one goes in the image for a pixel to the right; down is the same, turned.
        float growth = place.SCos * place.SCos + place.SSin * place.SSin, right = place.SCos / growth, down = -place.SSin / growth;
        int stepX = (int)(right * (1 << Fine)), stepY = (int)(down * (1 << Fine)), width = area.Width, line = _from.RowBytes / 4;
        int lastX = ((_from.Width - 1) << Fine) - 1, lastY = ((_from.Height - 1) << Fine) - 1;
        uint* from = (uint*)_from.GetPixels();
        for (int row = 0; row < area.Height; row++, to += _room!.RowBytes / 4)
        {
            float x = area.Left + 0.5f - place.TX, y = area.Top + row + 0.5f - place.TY;
            (x, y) = (x * right - y * down, x * down + y * right);
            float first = 0, end = width;
            Cut(x, right, part.Width, ref first, ref end);
            Cut(y, down, part.Height, ref first, ref end);
            int start = Math.Min((int)MathF.Ceiling(first), width), stop = Math.Max((int)MathF.Ceiling(end), start);
            new Span<uint>(to, start).Clear();
            new Span<uint>(to + stop, width - stop).Clear();
            int atX = (int)((part.Left + x + start * right - 0.5f) * (1 << Fine)), atY = (int)((part.Top + y + start * down - 0.5f) * (1 << Fine));
            for (int i = start; i < stop; i++, atX += stepX, atY += stepY)
            {
                int u = Math.Clamp(atX, 0, lastX), v = Math.Clamp(atY, 0, lastY);
                uint* upper = from + (v >> Fine) * line + (u >> Fine), lower = upper + line;
                to[i] = (*(ulong*)upper | *(ulong*)lower) == 0 ? 0 : mixture.Apply(Between(*(ulong*)upper, *(ulong*)lower, (u >> (Fine - 8)) & 255, (v >> (Fine - 8)) & 255));
            }
        }
    }

    /// <summary>Leaves only those steps that stay within the length.</summary>
    static void Cut(float at, float step, float length, ref float first, ref float end)
    {
        if (MathF.Abs(step) < 1e-6f)
        {
            if (at < 0 || at >= length)
                end = first;
            return;
        }
        float one = -at / step, other = (length - at) / step;
        first = MathF.Max(first, MathF.Min(one, other));
        end = MathF.Min(end, MathF.Max(one, other));
    }

    /// <summary>The colour between two pixels and the two below them, in its lower half.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector128<ushort> Between(ulong upper, ulong lower, int x, int y)
    {
        Vector128<ushort> above = Vector128.WidenLower(Vector128.CreateScalarUnsafe(upper).AsByte()), below = Vector128.WidenLower(Vector128.CreateScalarUnsafe(lower).AsByte());
        Vector128<ushort> both = Rounded(above * (ushort)(256 - y) + below * (ushort)y);
        const ulong Each = 0x0001_0001_0001_0001;
        both *= Vector128.Create((ulong)(256 - x) * Each, (ulong)x * Each).AsUInt16();
        return Rounded(both + Vector128.Shuffle(both.AsUInt64(), Vector128.Create(1ul, 0)).AsUInt16());
    }

    static Vector128<ushort> Rounded(Vector128<ushort> sum) => (sum + Vector128.Create((ushort)128)) >>> 8;

    /// <summary>What becomes of a colour: so much of each of its channels, and so much for its alpha.</summary>
    readonly record struct Mixture(Vector128<ushort> OfChannels, Vector128<ushort> OfAlpha)
    {
        public static Mixture Of(SKColor color, SKBlendMode mode)
        {
            float alpha = color.Alpha / 255f;
            Vector128<ushort> tint = Channels(color.Red * alpha, color.Green * alpha, color.Blue * alpha, mode is SKBlendMode.Modulate ? color.Alpha : 0);
            float kept = 255 - color.Alpha;
            return mode is SKBlendMode.Modulate ? new(tint, default) : new(Channels(kept, kept, kept, 255), tint);
        }

        static Vector128<ushort> Channels(float red, float green, float blue, float alpha)
        {
            (float first, float third) = SKImageInfo.PlatformColorType is SKColorType.Bgra8888 ? (blue, red) : (red, blue);
            return Vector128.Create(Share(first), Share(green), Share(third), Share(alpha), 0, 0, 0, 0);
        }

        static ushort Share(float channel) => (ushort)(channel * 256 / 255 + 0.5f);

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public uint Apply(Vector128<ushort> color)
        {
            Vector128<ushort> alpha = Vector128.Shuffle(color, Vector128.Create((ushort)3, 3, 3, 3, 3, 3, 3, 3));
            Vector128<ushort> mixed = Rounded(color * OfChannels + alpha * OfAlpha);
            return Vector128.Narrow(mixed, mixed).AsUInt32().ToScalar();
        }
    }
}
