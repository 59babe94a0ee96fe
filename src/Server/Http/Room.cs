using System.Buffers;

namespace GameServer;

/// <summary>
/// Bytes that come in or are being put together. Their room is used again: forms can have a megabyte, and to clean up after those stops everybody.
/// </summary>
sealed class Room : IBufferWriter<byte>, IDisposable
{
    const int Least = 1 << 12;

    byte[] _bytes = ArrayPool<byte>.Shared.Rent(Least);

    /// <summary>The JSON of a value, and no byte more.</summary>
    public static byte[] Written(object? value)
    {
        using Room text = new();
        Json.Write(text, value);
        return text.Text.ToArray();
    }

    /// <summary>What it takes in memory.</summary>
    public int Size => _bytes.Length;

    public int Length { get; private set; }
    public ReadOnlyMemory<byte> Text => _bytes.AsMemory(0, Length);

    public Stream Read() => new MemoryStream(_bytes, 0, Length, writable: false);

    public void Advance(int count) => Length += count;

    public Memory<byte> GetMemory(int sizeHint = 0)
    {
        if (_bytes.Length - Length < Math.Max(sizeHint, 1))
        {
            byte[] more = ArrayPool<byte>.Shared.Rent(Math.Max(2 * _bytes.Length, Length + sizeHint));
            Text.CopyTo(more);
            ArrayPool<byte>.Shared.Return(_bytes);
            _bytes = more;
        }
        return _bytes.AsMemory(Length);
    }

    public Span<byte> GetSpan(int sizeHint = 0) => GetMemory(sizeHint).Span;

    /// <summary>Once, and nobody may read it any more.</summary>
    public void Dispose()
    {
        ArrayPool<byte>.Shared.Return(_bytes);
        (_bytes, Length) = ([], 0);
    }
}
