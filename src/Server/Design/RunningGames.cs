using System.Security.Cryptography;
using System.Text;

namespace GameServer;

/// <summary>Games go on while the server gets a new design. Those that were there before fetch its tables when they are back in the chat.</summary>
sealed class RunningGames
{
    readonly bool _isNew;
    readonly HashSet<string> _upToDate = [];

    public RunningGames(DesignTables design, Database database)
    {
        byte[] now = SHA256.HashData(Encoding.UTF8.GetBytes(string.Concat(design.Shared.Select(static table => table.Hash))));
        _isNew = database.Value("select value from secrets where name = 'design'") is byte[] before && !before.SequenceEqual(now);
        database.Run("insert or replace into secrets values ('design', ?1)", now);
    }

    /// <summary>The player's game has asked for the tables.</summary>
    public void Fetched(string player) => _upToDate.Add(player);

    public bool HasOldTables(string player) => _isNew && !_upToDate.Contains(player);
}
