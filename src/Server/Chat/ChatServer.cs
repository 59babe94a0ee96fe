using System.Net.WebSockets;
using System.Text;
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
    readonly List<ChatConnection> _connections = [];
    readonly CancellationTokenSource _ended = new();

    public ChatRooms Rooms { get; } = new(world);

    public async Task Accept(HttpContext context)
    {
        using WebSocket socket = await context.WebSockets.AcceptWebSocketAsync();
        using var stop = CancellationTokenSource.CreateLinkedTokenSource(_ended.Token, context.RequestAborted);
        ChatConnection connection = new(socket, world.Waiting);
        string address = Forms.Address(context);
        try
        {
            await connection.Run((from, command, message, end) => Receive(from, address, command, message, end), stop.Token);
        }
        finally
        {
            Forget(connection);
        }
    }

    /// <summary>Ends the player's connections, after a newer sign-in of the same account.</summary>
    public void Expire(string player)
    {
        foreach (ChatConnection old in To(player))
        {
            Send([old], "system", Expired);
            old.Close();
        }
    }

    /// <summary>A message of the server itself, for whoever plays now.</summary>
    public void Tell(string player, string command, Map? about = null) => Send(To(player), "system", new(about ?? []) { ["cmd"] = command });

    /// <summary>The same for all who are in a team.</summary>
    public void TellTeams(string command)
    {
        List<ChatConnection> members;
        lock (_gate)
            members = _connections.FindAll(static connection => connection.Team.Length > 0);
        Send(members, "system", new() { ["cmd"] = command });
    }

    /// <summary>The same for everybody.</summary>
    public void TellAll(string command, Map about)
    {
        List<ChatConnection> all;
        lock (_gate)
            all = [.. _connections];
        Send(all, "system", new(about) { ["cmd"] = command });
    }

    /// <summary>The same for the others of one team.</summary>
    public void TellTeam(string team, string command, string except)
    {
        List<ChatConnection> others;
        lock (_gate)
            others = _connections.FindAll(connection => connection.Team == team && connection.Player != except);
        Send(others, "system", new() { ["cmd"] = command });
    }

    /// <summary>The player is in another team from now on, or in none, and hears what is said there.</summary>
    public void ChangeTeam(string player, string team)
    {
        foreach (ChatConnection connection in To(player))
            Rooms.ChangeTeam(connection, team);
    }

    /// <summary>The player may have another name or picture from now on. Their friends, and who is in a room with them, see it at once.</summary>
    public void Show(Row player)
    {
        GameObject who = player.RowSet.Owner;
        if (To(who.Id).FindLast(connection => connection.Show(player)) is not { } changed || !changed.MaySpeak(world.Options.Time))
            return;
        HashSet<string> friends = [.. who["friends"].Select(static friend => friend.Key)];
        HashSet<ChatConnection> near = Rooms.Near(changed);
        List<ChatConnection> there;
        lock (_gate)
            there = _connections.FindAll(other => other.Player != who.Id && (friends.Contains(other.Player) || near.Contains(other)) && other.MayHear(world.Options.Time));
        world.Database.Count(there);
        Send(there, "look", new() { ["user_id"] = who.Id, ["look"] = Json.ParseMap(changed.Look) });
    }

    /// <summary>The player's account is gone, and with it all that was said by them or of them.</summary>
    public void Forget(string player)
    {
        foreach (ChatConnection connection in To(player))
        {
            Forget(connection);
            connection.Close();
        }
        Rooms.Forget(player);
    }

    async Task Receive(ChatConnection from, string address, string command, Map message, CancellationToken stop)
    {
        if (from.Player.Length == 0 ? command != "auth" : command != "chatDepart" && !from.MaySpeak(world.Options.Time)) // who has come in may always go
            return;
        await world.Turns.Take(address, from.Player.Length == 0 ? Turns.Hearers : from.Player + Turns.Speaks, () =>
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
        foreach (ChatConnection old in To(player)) // a line that was cut is noticed late, and what is still in it was said once more by then
        {
            Forget(old);
            old.Close();
        }
        lock (_gate)
            _connections.Add(from);
        Rooms.JoinAll(from);
        if (hasOldTables)
            Send([from], "system", new() { ["sc"] = "updateType" });
    }

    void Forget(ChatConnection connection)
    {
        lock (_gate)
            _connections.Remove(connection);
        Rooms.LeaveAll(connection);
    }

    /// <summary>Passes a message on to one player, or to several whose ids are the text of a list.</summary>
    void Pass(ChatConnection from, Map message)
    {
        string to = Values.Text(message.GetValueOrDefault("to"));
        message.Remove("to");
        Map passed = new(message) { ["from"] = from.Player, ["from_domain"] = from.Domain, ["_n"] = from.Name, ["_p"] = from.Picture };
        passed.Remove("seq");
        HashSet<string> players = Json.Write(passed).Length > Bounds.LongestPeerMessage ? []
            : [.. (Json.ParseList(to) ?? [to]).Select(Values.Text).Distinct().Take(Bounds.MostReceivers)];
        List<ChatConnection> there;
        lock (_gate)
            there = _connections.FindAll(connection => players.Contains(connection.Player) && connection.MayHear(world.Options.Time));
        world.Database.Count(there);
        Send(there, "p2p", passed);
        Send([from], "reply", new() { ["seq"] = message.GetValueOrDefault("seq"), ["sent"] = there.DistinctBy(static connection => connection.Player).Count() });
    }

    List<ChatConnection> To(string player)
    {
        lock (_gate)
            return _connections.FindAll(connection => connection.Player == player);
    }

    static void Send(List<ChatConnection> to, string command, Map message)
    {
        byte[] text = Encoding.UTF8.GetBytes(Json.Write(new Map(message) { ["c"] = command }));
        foreach (ChatConnection connection in to)
            connection.Send(text);
    }

    public void Dispose()
    {
        _ended.Cancel();
        Rooms.Save();
    }
}
