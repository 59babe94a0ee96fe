using System.Net.WebSockets;
using Microsoft.AspNetCore.Http;

namespace GameServer;

/// <summary>
/// The players who are connected, the rooms that they are in, and the messages between them. Who says something is always
/// filled in here.
/// </summary>
sealed class ChatServer(World world) : IDisposable
{
    /// <summary>A chat key is good for six hours. The client renews it in time; its clock may be a little off.</summary>
    const int KeyLife = 21600 + 60;

    /// <summary>What one player can do to the others' server: rooms to be in, letters of a room's name and of a line, and lines that are kept.</summary>
    const int MostRooms = 24, LongestName = 64, LongestLine = 4000, MostLines = 200;

    static readonly Map Expired = new() { ["cmd"] = "sessionExpired" };

    readonly Lock _gate = new();
    readonly List<ChatConnection> _connections = [];
    readonly CancellationTokenSource _ended = new();

    public async Task Accept(HttpContext context)
    {
        using WebSocket socket = await context.WebSockets.AcceptWebSocketAsync();
        using var stop = CancellationTokenSource.CreateLinkedTokenSource(_ended.Token, context.RequestAborted);
        ChatConnection connection = new(socket);
        try
        {
            await connection.Run(Receive, stop.Token);
        }
        finally
        {
            lock (_gate)
                _connections.Remove(connection);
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

    void Receive(ChatConnection from, string command, Map message)
    {
        if (command == "auth")
            SignIn(from, message);
        else if (from.Player.Length > 0)
            switch (command)
            {
                case "speak": Speak(from, message); break;
                case "p2p": Pass(from, message); break;
                case "chatJoin": Join(from, Values.IntOrZero(message.GetValueOrDefault("id")), Values.Text(message.GetValueOrDefault("channel"))); break;
                case "chatDepart": Depart(from, Values.IntOrZero(message.GetValueOrDefault("id")), Values.Text(message.GetValueOrDefault("channel"))); break;
                default: world.Log($"The chat knows no message '{Dispatcher.Shown(command)}'."); break;
            }
    }

    void SignIn(ChatConnection from, Map message)
    {
        if (from.Player.Length > 0)
            return; // whoever wants to be somebody else connects anew
        string player = Values.Text(message.GetValueOrDefault("userId")), key = Values.Text(message.GetValueOrDefault("key"));
        lock (world.Gate)
        {
            GameObject user = new(world.Database, "user", player);
            long asked = user.Personal.Long("chat_key_time");
            if (world.Accounts.Session(player) is not { } session || world.Now - asked > KeyLife || !Keys.Same(key, world.Keys.Chat(player, session, asked)))
            {
                world.Log("A sign-in to the chat was refused: the key is wrong, too old or of an ended session.");
                if (key.Length > 1)
                    Send([from], "system", Expired);
                from.Close();
                return;
            }
            from.Player = player;
            from.Domain = Values.Text(message.GetValueOrDefault("host_name"));
            from.Name = user.Main.Text("name");
            from.Picture = user.Main.Text("image");
            from.Team = user.Main.Text("alliance") is var team and not "0" ? team : "";
            from.Language = user.Main.Text("lang") is { Length: > 0 } language ? language : "en";
        }
        lock (_gate)
            _connections.Add(from);
        if (world.Design.TryGet("chat_rooms", out DesignTable? rooms))
            foreach (DesignRow room in rooms)
                Join(from, room.Id, room.Text("channel"));
    }

    /// <summary>The full name of the room that this player gets there; null for a team's room without a team, and for an unknown kind.</summary>
    string? Room(ChatConnection who, int kind, string channel)
    {
        if (!world.Design.TryGet("chat_rooms", out DesignTable? rooms) || rooms[kind] is not { } row)
            return null;
        string name = row.Text("channel");
        if (row.Int("team") == 1)
            return who.Team.Length > 0 ? $"{name}/{who.Team}" : null;
        if (channel.Length > 0 && channel != name)
            name = $"{name}/{channel}";
        return row.Int("lingual") == 1 ? $"{name}/{who.Language}" : name;
    }

    void Join(ChatConnection who, int kind, string channel)
    {
        if (channel.Length > LongestName || Room(who, kind, channel) is not { } name)
            return;
        int size = world.Design["chat_rooms"][kind]!.Int("max_size");
        lock (_gate)
        {
            if (who.Rooms.Count >= MostRooms || who.Rooms.Exists(room => room == name || room.StartsWith($"{name}#")))
                return;
            string free = name;
            for (int number = 2; size > 0 && _connections.Count(other => other.Rooms.Contains(free)) >= size; number++)
                free = $"{name}#{number}";
            who.Rooms.Add(name = free);
        }
        Send([who], "roomJoined", new() { ["room"] = new Map { ["full_name"] = name, ["id"] = kind, ["buffer"] = Lines(name) } });
    }

    void Depart(ChatConnection who, int kind, string channel)
    {
        if (Room(who, kind, channel) is not { } name)
            return;
        string? left;
        lock (_gate)
        {
            left = who.Rooms.Find(room => room == name || room.StartsWith($"{name}#"));
            if (left == null)
                return;
            who.Rooms.Remove(left);
        }
        Send([who], "roomDeparted", new() { ["room"] = left });
    }

    void Speak(ChatConnection from, Map message)
    {
        string room = Values.Text(message.GetValueOrDefault("room"));
        List<ChatConnection> there;
        lock (_gate)
        {
            if (!from.Rooms.Contains(room))
                return;
            there = _connections.FindAll(other => other.Rooms.Contains(room));
        }
        Map line = new(message) { ["message"] = message.GetValueOrDefault("body"), ["from"] = from.Name, ["user_id"] = from.Player, ["time"] = world.Now };
        line.Remove("body");
        if (!MayAnnounce(from, room, line))
            line.Remove("send_type");
        if (Json.Write(line) is not { Length: <= LongestLine } text)
            return;
        Keep(from.Player, room, text);
        Send(there, "said", line);
    }

    /// <summary>
    /// Players' games post notices, such as that somebody has joined a team. Where strangers read them, they have no words of
    /// their own, or anybody could speak as the game.
    /// </summary>
    bool MayAnnounce(ChatConnection from, string room, Map line) => Values.Text(line.GetValueOrDefault("message")).Length == 0 ||
        world.Design["chat_rooms"].Any(kind => kind.Int("team") == 1 && Room(from, kind.Id, "") == room);

    List<object?> Lines(string room)
    {
        lock (world.Gate)
        {
            List<object?> lines = [];
            using var reader = world.Database.Read("select line from chat where room = ?1 order by n", room);
            while (reader.Read())
                lines.Add(Json.Parse(reader.GetString(0)));
            return lines;
        }
    }

    void Keep(string player, string room, string line)
    {
        lock (world.Gate)
            world.Database.Whole(() =>
            {
                world.Database.Run("insert into chat (room, line) values (?1, ?2)", room, line);
                world.Database.Run("delete from chat where n in (select n from chat where json_extract(line, '$.user_id') = ?1 order by n desc limit -1 offset ?2)", player, MostLines);
                return world.Database.Run("delete from chat where room = ?1 and n not in (select n from chat where room = ?1 order by n desc limit ?2)", room, Most);
            });
    }

    int Most => world.Design.Setting("chat_buffer_max")?.Int("value") is > 0 and var most ? most : 25;

    /// <summary>Passes a message on to one player, or to several whose ids are the text of a list.</summary>
    void Pass(ChatConnection from, Map message)
    {
        string to = Values.Text(message.GetValueOrDefault("to"));
        Map passed = new(message) { ["from"] = from.Player, ["from_domain"] = from.Domain, ["_n"] = from.Name, ["_p"] = from.Picture };
        passed.Remove("to");
        passed.Remove("seq");
        int sent = 0;
        foreach (string player in (Json.ParseList(to) ?? [to]).Select(Values.Text).Distinct())
        {
            List<ChatConnection> there = To(player);
            Send(there, "p2p", passed);
            sent += there.Count > 0 ? 1 : 0;
        }
        Send([from], "reply", new() { ["seq"] = message.GetValueOrDefault("seq"), ["sent"] = sent });
    }

    List<ChatConnection> To(string player)
    {
        lock (_gate)
            return _connections.FindAll(connection => connection.Player == player);
    }

    static void Send(List<ChatConnection> to, string command, Map message)
    {
        byte[] text = System.Text.Encoding.UTF8.GetBytes(Json.Write(new Map(message) { ["c"] = command }));
        foreach (ChatConnection connection in to)
            connection.Send(text);
    }

    public void Dispose() => _ended.Cancel();
}
