using Microsoft.Data.Sqlite;

namespace GameServer;

/// <summary>The pictures that players have sent, for those who look at them. They are read beside the commands, and wait for each other only.</summary>
sealed class Pictures(PlayersFile file) : IDisposable
{
    readonly SemaphoreSlim _turn = new(1);
    SqliteConnection? _beside;

    /// <summary>A piece of a picture, and the length of it all; null when there is none of that name.</summary>
    public async Task<(byte[] Piece, long Whole)?> Read(string name, long from, int most, CancellationToken stop)
    {
        await _turn.WaitAsync(stop);
        try
        {
            _beside ??= file.Beside();
            if (_beside.Ask("select rowid from pictures where name = ?1", name) is not long row)
                return null;
            using SqliteBlob picture = new(_beside, "pictures", "picture", row, readOnly: true);
            picture.Position = from;
            byte[] piece = new byte[Math.Clamp(picture.Length - from, 0, most)];
            picture.ReadExactly(piece);
            return (piece, picture.Length);
        }
        finally
        {
            _turn.Release();
        }
    }

    public void Dispose() => _beside?.Dispose();
}
