using System.Buffers;
using Microsoft.Data.Sqlite;

namespace GameServer;

/// <summary>The pictures that players have sent, for those who look at them. They are read beside the commands, and wait for each other only.</summary>
sealed class Pictures(PlayersFile file) : IDisposable
{
    readonly SemaphoreSlim _turn = new(1);
    SqliteConnection? _beside;

    /// <summary>Puts a piece of a picture there, and gives its length and that of it all; null when there is none of that name.</summary>
    public async Task<(int Piece, long Whole)?> Copy(string name, long from, int most, IBufferWriter<byte> to, CancellationToken stop)
    {
        await _turn.WaitAsync(stop);
        try
        {
            _beside ??= file.Beside();
            if (_beside.Ask("select rowid from pictures where name = ?1", name) is not long row)
                return null;
            using SqliteBlob picture = new(_beside, "pictures", "picture", row, readOnly: true);
            picture.Position = from;
            int piece = (int)Math.Clamp(picture.Length - from, 0, most);
            for (int left = piece, count; left > 0; left -= count)
            {
                Span<byte> room = to.GetSpan();
                picture.ReadExactly(room[..(count = Math.Min(left, room.Length))]);
                to.Advance(count);
            }
            return (piece, picture.Length);
        }
        finally
        {
            _turn.Release();
        }
    }

    public void Dispose() => _beside?.Dispose();
}
