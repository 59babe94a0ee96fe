using System.Buffers;
using System.Text;

namespace GameServer;

/// <summary>A reply as it goes out, in pieces: the design's tables are in all that begin a game, and lie in memory once.</summary>
sealed class Answer
{
    readonly List<ReadOnlyMemory<byte>> _pieces = [];

    public Answer(Map reply)
    {
        ArrayBufferWriter<byte> own = new();
        Json.Write(own, reply, shared =>
        {
            EndPiece();
            _pieces.Add(shared);
        });
        EndPiece();

        void EndPiece()
        {
            _pieces.Add(own.WrittenSpan.ToArray());
            OwnLength += own.WrittenCount;
            own.ResetWrittenCount();
        }
    }

    public Answer(string text) => _pieces.Add(Encoding.UTF8.GetBytes(text));

    public IReadOnlyList<ReadOnlyMemory<byte>> Pieces => _pieces;
    public int Length => _pieces.Sum(static piece => piece.Length);

    /// <summary>Bytes that it shares with no other.</summary>
    public int OwnLength { get; private set; }

    public override string ToString() => string.Concat(_pieces.Select(static piece => Encoding.UTF8.GetString(piece.Span)));
}
