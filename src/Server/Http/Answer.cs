using System.Buffers;

namespace GameServer;

/// <summary>
/// A reply as it goes out. Those with all tables have a megabyte: its room is used again, since to clean up after them would stop everybody.
/// </summary>
sealed class Answer : IBufferWriter<byte>, IDisposable
{
    byte[] _room = ArrayPool<byte>.Shared.Rent(1 << 12);
    int _length;

    public Answer(Map reply) => Json.Write(this, reply);

    public ReadOnlyMemory<byte> Text => _room.AsMemory(0, _length);

    public void Advance(int count) => _length += count;

    public Memory<byte> GetMemory(int sizeHint = 0)
    {
        if (_room.Length - _length < Math.Max(sizeHint, 1))
        {
            byte[] more = ArrayPool<byte>.Shared.Rent(Math.Max(2 * _room.Length, _length + sizeHint));
            Text.CopyTo(more);
            ArrayPool<byte>.Shared.Return(_room);
            _room = more;
        }
        return _room.AsMemory(_length);
    }

    public Span<byte> GetSpan(int sizeHint = 0) => GetMemory(sizeHint).Span;

    public void Dispose()
    {
        ArrayPool<byte>.Shared.Return(_room);
        _room = [];
    }
}
