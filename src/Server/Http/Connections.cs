using Microsoft.AspNetCore.Connections;

namespace GameServer;

/// <summary>
/// What each address holds open. When that is too much, the connection goes that hasn't been used for the longest: to refuse the new one would
/// let one person shut out their whole school, and a game opens another when it needs one. It is a player's or a stranger's, whoever have more:
/// neither can push out the others.
/// </summary>
sealed class Connections(int mostAtAddress)
{
    readonly Dictionary<string, HashSet<Connection>> _open = [];

    public async Task Serve(ConnectionContext context, Func<Task> serve)
    {
        Connection connection = new(context);
        context.Features.Set(connection);
        Add(connection)?.Cut();
        try
        {
            await serve();
        }
        finally
        {
            Remove(connection);
        }
    }

    /// <returns>The one that has to make room for it, if any.</returns>
    Connection? Add(Connection connection)
    {
        lock (_open)
        {
            if (!_open.TryGetValue(connection.Address, out HashSet<Connection>? there))
                _open[connection.Address] = there = [];
            there.Add(connection);
            if (there.Count <= mostAtAddress)
                return null;
            bool mostAreOfPlayers = there.Count(static one => one.IsOfPlayer) > there.Count / 2;
            Connection idle = there.Where(one => one.IsOfPlayer == mostAreOfPlayers).MinBy(static one => (one.IsListening, one.LastUsed))!;
            there.Remove(idle);
            return idle;
        }
    }

    void Remove(Connection connection)
    {
        lock (_open)
            if (_open.TryGetValue(connection.Address, out HashSet<Connection>? there) && there.Remove(connection) && there.Count == 0)
                _open.Remove(connection.Address);
    }
}
