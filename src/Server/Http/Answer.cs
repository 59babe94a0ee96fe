using System.Buffers;
using System.Text;

namespace GameServer;

/// <summary>
/// A reply as it goes out, in pieces. The design's tables are in all of them that begin a game, and lie in memory once; and to clean up after
/// anything longer than a piece stops everybody.
/// </summary>
sealed class Answer : IJsonBorrower, IDisposable
{
    const int First = 1 << 12, Longest = 1 << 16;

    readonly List<ReadOnlyMemory<byte>> _pieces = [];
    readonly List<byte[]> _own = [];

    /// <summary>Where the present piece begins in the last of its own bytes, and how far it is.</summary>
    int _begin, _end;

    public Answer(Map reply)
    {
        Json.Write(this, reply);
        EndPiece();
    }

    public IReadOnlyList<ReadOnlyMemory<byte>> Pieces => _pieces;
    public int Length { get; private set; }

    public void Advance(int count)
    {
        _end += count;
        Length += count;
    }

    public Memory<byte> GetMemory(int sizeHint = 0)
    {
        int last = _own.Count > 0 ? _own[^1].Length : 0;
        if (last - _end < Math.Max(sizeHint, 1))
        {
            EndPiece();
            _own.Add(ArrayPool<byte>.Shared.Rent(Math.Max(sizeHint, Math.Clamp(4 * last, First, Longest))));
            _begin = _end = 0;
        }
        return _own[^1].AsMemory(_end);
    }

    public Span<byte> GetSpan(int sizeHint = 0) => GetMemory(sizeHint).Span;

    public void Borrow(ReadOnlyMemory<byte> text)
    {
        EndPiece();
        _pieces.Add(text);
        Length += text.Length;
    }

    void EndPiece()
    {
        if (_end > _begin)
            _pieces.Add(_own[^1].AsMemory(_begin, _end - _begin));
        _begin = _end;
    }

    public override string ToString() => Encoding.UTF8.GetString([.. _pieces.SelectMany(static piece => piece.ToArray())]);

    /// <summary>Once, and nobody may read it any more.</summary>
    public void Dispose()
    {
        _pieces.Clear();
        _own.ForEach(static bytes => ArrayPool<byte>.Shared.Return(bytes));
        _own.Clear();
    }
}
