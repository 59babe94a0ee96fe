/*
 * Draws one picture as a rounded tile in many sizes and packs the results into an .ico, an .icns
 * and a plain .png. Draw is the entry: it calls Tile for each size and hands the PNG bytes to
 * ForWindows or ForMac, which only add the headers of their formats.
 */
using System.Buffers.Binary;
using Engine;
using SkiaSharp;

namespace Release;

/// <summary>The game's picture in the file formats in which systems want it: as a tile with round corners.</summary>
static class AppIcon
{
    /// <summary>
    /// Radius as a part of the tile's width, so the shape is alike in each size: 56.32 pixels at
    /// 256.
    /// </summary>
    const float Corner = 0.22f;

    /// <summary>What macOS calls each size.</summary>
    static readonly (int Size, string Name)[] _mac = [(16, "icp4"), (32, "icp5"), (64, "icp6"), (128, "ic07"), (256, "ic08"), (512, "ic09"), (1024, "ic10")];

    /// <summary>Writes icon.ico, icon.icns and icon.png.</summary>
    public static void Draw(string picture, string folder)
    {
        using var host = new HeadlessHost();
        var art = Assets.Get<Picture>(picture);
        File.WriteAllBytes(Path.Combine(folder, "icon.ico"), ForWindows([.. new[] { 16, 24, 32, 48, 64, 128, 256 }.Select(size => (size, Tile(art, size, 0)))]));
        File.WriteAllBytes(Path.Combine(folder, "icon.icns"), ForMac([.. _mac.Select(one => (one.Name, Tile(art, one.Size, 0.1f)))]));
        File.WriteAllBytes(Path.Combine(folder, "icon.png"), Tile(art, 256, 0));
    }

    /// <param name="margin">On each side, in parts of the size: macOS leaves some room around its tiles.</param>
    static byte[] Tile(Picture art, int size, float margin)
    {
        using SKSurface surface = SKSurface.Create(new SKImageInfo(size, size));
        // With a margin of 0.1, a size of 1024 gives a tile 819.2 wide that starts at 102.4.
        var place = SKRect.Create(size * margin, size * margin, size * (1 - margin * 2), size * (1 - margin * 2));
        using SKRoundRect edge = new(place, place.Width * Corner);
        // Must come before the drawing, or the corners stay square.
        surface.Canvas.ClipRoundRect(edge, antialias: true);
        using SKImage picture = SKImage.FromEncodedData(art.ToPng((int)place.Width * 2, (int)place.Height * 2));
        // The picture was made at about twice the size, and is scaled down here for smoother
        // edges.
        surface.Canvas.DrawImage(picture, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using SKImage tile = surface.Snapshot();
        return tile.ToPng();
    }

    static byte[] ForWindows((int Size, byte[] Png)[] pictures)
    {
        const int header = 6, entry = 16;
        using MemoryStream file = new();
        using BinaryWriter writer = new(file);
        writer.Write((ushort)0);
        writer.Write((ushort)1);
        writer.Write((ushort)pictures.Length);
        // Where the first picture starts, after the header and all entries: 6 + 16 * 7 = 118 for
        // seven.
        int place = header + entry * pictures.Length;
        foreach ((int size, byte[] png) in pictures)
        {
            writer.Write((byte)size); // 256 is written as 0
            writer.Write((byte)size);
            writer.Write((ushort)0);
            writer.Write((ushort)1);
            writer.Write((ushort)32);
            writer.Write(png.Length);
            writer.Write(place);
            place += png.Length;
        }
        // The same order as the entries, whose offsets rely on it.
        foreach ((_, byte[] png) in pictures)
            writer.Write(png);
        return file.ToArray();
    }

    static byte[] ForMac((string Name, byte[] Png)[] pictures)
    {
        using MemoryStream file = new();
        // The length in the file's head covers the whole file: each picture with its 8 bytes of
        // head, and 8 more that Write adds.
        Write("icns", pictures.Sum(static one => one.Png.Length + 8));
        foreach ((string name, byte[] png) in pictures)
        {
            Write(name, png.Length);
            file.Write(png);
        }
        return file.ToArray();

        // Names must have four ASCII characters, as the length follows at the fifth byte. It is
        // big-endian, unlike the numbers in the .ico, and includes the head itself.
        void Write(string name, int length)
        {
            Span<byte> head = stackalloc byte[8];
            System.Text.Encoding.ASCII.GetBytes(name, head);
            BinaryPrimitives.WriteInt32BigEndian(head[4..], length + 8);
            file.Write(head);
        }
    }
}
