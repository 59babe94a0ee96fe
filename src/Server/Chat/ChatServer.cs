using System.Net.WebSockets;
using Microsoft.AspNetCore.Http;

namespace GameServer;

/// <summary>
/// The players who are connected, and the messages between them. Who says something is always filled in here.
/// </summary>
sealed class ChatServer(World world) : IDisposable
{
    /// <summary>A chat key is good for six hours. The client renews it in time; its clock may be a little off.</summary>
    const int KeyLife = 21600 + 60;

    static readonly Map Expired = new() { ["cmd"] = "sessionExpired" };

    readonly Lock _gate = new();

    /// <summary>Who has signed in, by player: each has one game.</summary>
    readonly Dictionary<string, ChatConnection> _connections = [];
    readonly CancellationTokenSource _ended = new();

    public ChatRooms Rooms { get; } = new(world);

    public async Task Accept(HttpContext context)
    {
        using WebSocket socket = await context.WebSockets.AcceptWebSocketAsync();
        using var stop = CancellationTokenSource.CreateLinkedTokenSource(_ended.Token, context.RequestAborted);
        ChatConnection connection = new(socket, Connection.Of(context), world.Waiting);
        try
        {
            await connection.Run(Receive, stop.Token);
        }
        finally
        {
            Forget(connection);
        }
    }

    /// <summary>Ends the player's connections, after a newer sign-in of the same account.</summary>
    public void Expire(string player)
    {
        if (Of(player) is not { } old)
            return;
        Send([old], "system", Expired);
        old.Close();
    }

    /// <summary>A message of the server itself, for whoever plays now.</summary>
    public void Tell(string player, string command, Map? about = null)
    {
        if (Of(player) is { } there)
            Send([there], "system", new(about ?? []) { ["cmd"] = command });
    }

    /// <summary>The same for all who are in a team.</summary>
    public void TellTeams(string command) => Send(There(static connection => connection.Team.Length > 0), "system", new() { ["cmd"] = command });

    /// <summary>The same for everybody.</summary>
    public void TellAll(string command, Map about) => Send(There(static _ => true), "system", new(about) { ["cmd"] = command });

    /// <summary>The same for the others of one team.</summary>
    public void TellTeam(string team, string command, string except) =>
        Send(There(connection => connection.Team == team && connection.Player != except), "system", new() { ["cmd"] = command });

    /// <summary>The player is in another team from now on, or in none, and hears what is said there.</summary>
    public void ChangeTeam(string player, string team)
    {
        if (Of(player) is { } connection)
            Rooms.ChangeTeam(connection, team);
    }

    /// <summary>The player may have another name or picture from now on. Their friends, and who is in a room with them, see it at once.</summary>
    public void Show(Row player)
    {
        GameObject who = player.RowSet.Owner;
        if (Of(who.Id) is not { } changed || !changed.Show(player) || !changed.MaySpeak(world.Options.Time))
            return;
        HashSet<string> friends = [.. who["friends"].Select(static friend => friend.Key)];
        HashSet<ChatConnection> near = Rooms.Near(changed);
        List<ChatConnection> there =
            There(other => other.Player != who.Id && (friends.Contains(other.Player) || near.Contains(other)) && other.MayHear(world.Options.Time));
        world.Database.Count(there);
        Send(there, "look", new() { ["user_id"] = who.Id, ["look"] = Json.ParseMap(changed.Look) });
    }

    /// <summary>The player's account is gone, and with it all that was said by them or of them.</summary>
    public void Forget(string player)
    {
        Leave(player);
        Rooms.Forget(player);
        Send(There(static _ => true), "forgotten", new() { ["user_id"] = player });
    }

    async Task Receive(ChatConnection from, string command, Map message, CancellationToken stop)
    {
        if (from.Player.Length == 0 ? command != "auth" : command != "chatDepart" && !from.MaySpeak(world.Options.Time)) // who has come in may always go
            return;
        await world.Turns.Take(new(from.Wire.Address, WaitingLine.Kinds.Chat, from.Player.Length > 0 ? from.Player : null), () =>
        {
            Answer(from, command, message);
            return true;
        }, stop);
    }

    void Answer(ChatConnection from, string command, Map message)
    {
        if (command == "auth")
            SignIn(from, message);
        else if (!world.Accounts.IsBanned(from.Player))
            switch (command)
            {
                case "speak": Rooms.Speak(from, message); break;
                case "p2p": Pass(from, message); break;
                case "chatJoin": Rooms.Join(from, Values.IntOrZero(message.GetValueOrDefault("id")), Values.Text(message.GetValueOrDefault("channel"))); break;
                case "chatDepart": Rooms.Depart(from, Values.IntOrZero(message.GetValueOrDefault("id")), Values.Text(message.GetValueOrDefault("channel"))); break;
                default: world.Log($"The chat knows no message '{Dispatcher.Shown(command)}'."); break;
            }
    }

    void SignIn(ChatConnection from, Map message)
    {
        if (from.Player.Length > 0)
            return; // whoever wants to be somebody else connects anew
        string player = Values.Text(message.GetValueOrDefault("userId")), key = Values.Text(message.GetValueOrDefault("key"));
        bool hasOldTables;
        lock (world.Gate)
        {
            GameObject user = new(world.Database, "user", player);
            long asked = user.Personal.Long("chat_key_time");
            bool isOwn = world.Accounts.Session(player) is { } session && Keys.Same(key, world.Keys.Chat(player, session, asked));
            if (!isOwn || world.Now - asked > KeyLife)
            {
                world.Log("A sign-in to the chat was refused: the key is wrong, too old or of an ended session.");
                if (!isOwn && key.Length > 1) // whoever comes back from sleep with an old key asks for another
                    Send([from], "system", Expired);
                from.Close();
                return;
            }
            from.Player = player;
            from.Domain = Values.Text(message.GetValueOrDefault("host_name"));
            from.Show(user.Main);
            from.Team = user.Main.Text("alliance") is var team and not "0" ? team : "";
            hasOldTables = world.RunningGames.HasOldTables(player);
            from.Language = user.Main.Text("lang") is { Length: > 0 } language ? language : "en";
        }
        Leave(player); // a line that was cut is noticed late, and what is still in it was said once more by then
        lock (_gate)
            _connections[player] = from;
        from.Wire.IsOfPlayer = from.Wire.IsListening = true;
        Rooms.JoinAll(from);
        if (hasOldTables)
            Send([from], "system", new() { ["sc"] = "updateType" });
    }

    void Forget(ChatConnection connection)
    {
        lock (_gate)
            if (_connections.GetValueOrDefault(connection.Player) == connection)
                _connections.Remove(connection.Player);
        connection.Wire.IsListening = false;
        Rooms.LeaveAll(connection);
    }

    void Leave(string player)
    {
        if (Of(player) is not { } connection)
            return;
        Forget(connection);
        connection.Close();
    }

    /// <summary>Passes a message on to one player, or to several whose ids are the text of a list.</summary>
    void Pass(ChatConnection from, Map message)
    {
        string to = Values.Text(message.GetValueOrDefault("to"));
        message.Remove("to");
        Map passed = new(message) { ["from"] = from.Player, ["from_domain"] = from.Domain, ["_n"] = from.Name, ["_p"] = from.Picture };
        passed.Remove("seq");
        List<object?> players = to.Length <= Bounds.LongestPeerMessage && Json.ParseList(to) is { } several ? several : [to];
        List<ChatConnection> there = [.. players.Take(Bounds.MostReceivers).Select(player => Of(Values.Text(player))).OfType<ChatConnection>().Distinct()];
        byte[] text = there.Count > 0 ? Text("p2p", passed) : [];
        there.RemoveAll(connection => text.Length > Bounds.LongestPeerMessage || !connection.MayHear(world.Options.Time));
        world.Database.Count(there);
        there.ForEach(connection => connection.Send(text));
        Send([from], "reply", new() { ["seq"] = message.GetValueOrDefault("seq"), ["sent"] = there.Count });
    }

    ChatConnection? Of(string player)
    {
        lock (_gate)
            return _connections.GetValueOrDefault(player);
    }

    List<ChatConnection> There(Func<ChatConnection, bool> isMeant)
    {
        lock (_gate)
            return [.. _connections.Values.Where(isMeant)];
    }

    static void Send(List<ChatConnection> to, string command, Map message)
    {
        if (to.Count == 0)
            return;
        byte[] text = Text(command, message);
        foreach (ChatConnection connection in to)
            connection.Send(text);
    }

    static byte[] Text(string command, Map message) => Json.Bytes(new Map(message) { ["c"] = command });

    public void Dispose() => _ended.Cancel();
}
