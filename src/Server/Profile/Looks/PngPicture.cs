/*
 * Rebuilds a PNG from the chunks needed to show it, and gives null as soon as a check fails. Clean
 * walks the chunks in order, compares each checksum with Sum, and lets Size work out from the
 * header how many bytes the pixels must take. At IEND, Holds inflates the collected IDAT data and
 * compares its length with that number.
 */
using System.Buffers.Binary;
using System.IO.Compression;

namespace GameServer;

/// <summary>Looks through pictures that come from outside, before others see them.</summary>
static class PngPicture
{
    /// <summary>
    /// Frame counts the bytes around a chunk's data: 4 of length, 4 of kind and 4 of checksum.
    /// </summary>
    const int Head = 13, Frame = 12;

    static readonly byte[] _signature = [0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10];

    /// <summary>
    /// The CRC-32 remainder of each byte value, so that Sum needs one lookup a byte instead of
    /// eight steps.
    /// </summary>
    static readonly uint[] _remainders = [.. Enumerable.Range(0, 256).Select(static n =>
    {
        uint rest = (uint)n;
        for (int bit = 0; bit < 8; bit++)
            rest = (rest & 1) != 0 ? 0xEDB88320 ^ rest >> 1 : rest >> 1;
        return rest;
    })];

    /// <summary>The picture without whatever else is in the file, such as where it was taken; null when it is none, is damaged or larger than so many pixels.</summary>
    public static byte[]? Clean(ReadOnlySpan<byte> file, int mostSide)
    {
        if (!file.StartsWith(_signature))
            return null;
        using MemoryStream clean = new(), pixels = new();
        clean.Write(_signature);
        // Zero means that no header has been read; an accepted one always gives more.
        long expected = 0;
        for (int at = _signature.Length; at + Frame <= file.Length;)
        {
            uint length = BinaryPrimitives.ReadUInt32BigEndian(file[at..]);
            // Once this has passed, the length fits an int and the slices below stay inside the
            // file.
            if (length > file.Length - at - Frame)
                return null;
            ReadOnlySpan<byte> chunk = file.Slice(at, (int)length + Frame), kind = chunk.Slice(4, 4), data = chunk.Slice(8, (int)length);
            if (BinaryPrimitives.ReadUInt32BigEndian(chunk[^4..]) != Sum(chunk[4..^4]))
                return null;
            at += chunk.Length;
            // Refuses both a first chunk that isn't IHDR and a second IHDR later.
            if (kind.SequenceEqual("IHDR"u8) != (expected == 0))
                return null;
            if (expected == 0 && (expected = Size(data, mostSide)) == 0)
                return null;
            if (kind.SequenceEqual("IDAT"u8))
                pixels.Write(data);
            if (kind.SequenceEqual("IHDR"u8) || kind.SequenceEqual("PLTE"u8) || kind.SequenceEqual("tRNS"u8) || kind.SequenceEqual("IDAT"u8) || kind.SequenceEqual("IEND"u8))
                clean.Write(chunk);
            if (kind.SequenceEqual("IEND"u8))
                return Holds(pixels, expected) ? clean.ToArray() : null;
        }
        return null;
    }

    /// <summary>How many bytes its lines take, each with its filter; 0 for what the game never sends.</summary>
    static long Size(ReadOnlySpan<byte> head, int mostSide)
    {
        if (head.Length != Head)
            return 0;
        uint width = BinaryPrimitives.ReadUInt32BigEndian(head), height = BinaryPrimitives.ReadUInt32BigEndian(head[4..]);
        int samples = head[9] switch { 0 or 3 => 1, 2 => 3, 4 => 2, 6 => 4, _ => 0 };
        bool isPlain = head[8] == 8 && head[10] == 0 && head[11] == 0 && head[12] == 0;
        // Each line has one filter byte: 100 by 50 pixels with 4 samples take (1 + 400) * 50 =
        // 20050 bytes. An unknown colour type has 0 samples, and Sign makes the whole 0.
        return isPlain && width > 0 && height > 0 && width <= mostSide && height <= mostSide ? (1L + width * samples) * height * Math.Sign(samples) : 0;
    }

    static bool Holds(MemoryStream pixels, long expected)
    {
        try
        {
            pixels.Position = 0;
            using ZLibStream lines = new(pixels, CompressionMode.Decompress);
            byte[] part = new byte[65536];
            // Stops once more has come out than expected, so a small file can't make it inflate
            // without end.
            for (int count; expected >= 0 && (count = lines.Read(part)) > 0;)
                expected -= count;
            return expected == 0;
        }
        catch (InvalidDataException)
        {
            return false;
        }
    }

    static uint Sum(ReadOnlySpan<byte> bytes)
    {
        uint rest = uint.MaxValue;
        foreach (byte b in bytes)
            rest = _remainders[(byte)(rest ^ b)] ^ rest >> 8;
        return ~rest;
    }
}
