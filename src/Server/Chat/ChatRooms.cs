using System.Text;
using Microsoft.Data.Sqlite;

namespace GameServer;

/// <summary>
/// The rooms, as the table "chat_rooms" has them, and what is said there: everybody hears it in the same order, also who comes in
/// later. Only who is there lies in memory.
/// </summary>
sealed class ChatRooms(World world)
{
    /// <summary>The row of "chat_messages" for lines that only say something.</summary>
    const int Plain = 1;

    /// <summary>Taken after the world's own gate, where both are needed.</summary>
    readonly Lock _gate = new();
    readonly Dictionary<string, ChatRoom> _rooms = [];
    readonly ChatHistory _history = new(world.Database);

    int Most => world.Design.Setting("chat_buffer_max")?.Int("value") is > 0 and var most ? most : 25;

    public void JoinAll(ChatConnection who)
    {
        if (world.Design.TryGet("chat_rooms", out DesignTable? rooms))
            foreach (DesignRow room in rooms)
                Join(who, room.Id, "");
    }

    public void Join(ChatConnection who, int kind, string channel)
    {
        if (channel.Length > Bounds.LongestRoom || Name(who, kind, channel) is not { } name)
            return;
        int size = world.Design["chat_rooms"][kind]!.Int("max_size");
        lock (world.Gate)
            lock (_gate)
            {
                if (who.Rooms.Count >= Bounds.MostRooms || RoomOf(who, name) != null)
                    return;
                ChatRoom room = Open(name, kind);
                for (int number = 2; size > 0 && room.Members.Count >= size; number++)
                    room = Open($"{name}#{number}", kind);
                room.Members.Add(who);
                who.Rooms.Add(room);
                string said = string.Join(',', _history.Of(room.Name));
                who.Send(Encoding.UTF8.GetBytes($$$"""{"c":"roomJoined","room":{"full_name":{{{Json.Write(room.Name)}}},"id":{{{kind}}},"buffer":[{{{said}}}]}}"""));
            }
    }

    public void Depart(ChatConnection who, int kind, string channel)
    {
        lock (_gate)
            if (Name(who, kind, channel) is { } name && RoomOf(who, name) is { } room)
            {
                Leave(who, room);
                who.Rooms.Remove(room);
                who.Send(Json.Bytes(new Map { ["c"] = "roomDeparted", ["room"] = room.Name }));
            }
    }

    /// <summary>Puts the player into the rooms of another team, or of none.</summary>
    public void ChangeTeam(ChatConnection who, string team)
    {
        foreach (DesignRow room in world.Design["chat_rooms"])
            if (room.Int("team") == 1)
                Depart(who, room.Id, "");
        who.Team = team;
        JoinAll(who);
    }

    /// <summary>All who are in a room with somebody.</summary>
    public HashSet<ChatConnection> Near(ChatConnection who)
    {
        lock (_gate)
            return [.. who.Rooms.SelectMany(static room => room.Members)];
    }

    public void LeaveAll(ChatConnection who)
    {
        lock (_gate)
        {
            foreach (ChatRoom room in who.Rooms)
                Leave(who, room);
            who.Rooms.Clear();
        }
    }

    /// <summary>
    /// A line that a player says. Who it is from is filled in here, and what goes along with offers. Players' games also post silent
    /// lines, which only make the others' do something; with words of their own they would speak as the game.
    /// </summary>
    public void Speak(ChatConnection from, Map message)
    {
        try
        {
            lock (world.Gate)
                lock (_gate)
                    SpeakIn(from, message);
        }
        catch (SqliteException error)
        {
            world.Log($"A line of player {from.Player} could not be saved: {error.Message}");
        }
    }

    void SpeakIn(ChatConnection from, Map message)
    {
        string name = Values.Text(message.GetValueOrDefault("room")), key = Values.Text(message.GetValueOrDefault("key"));
        string body = PlayerTexts.OneLine(Values.Text(message.GetValueOrDefault("body")));
        if (from.Rooms.Find(room => room.Name == name) is not { } room || body.Length > Bounds.LongestText || key.Length > 0 && _history.Has(from.Player, key))
            return;
        Map line = new(message) { ["message"] = body, ["from"] = from.Name, ["user_id"] = from.Player };
        line.Remove("body");
        line.Remove("words");
        line.Remove("look");
        if (body.Length > 0)
            line.Remove("send_type");
        else if (world.Design["chat_messages"][Kind(message)]?.Text("prefab") is not "")
            return; // it would show an empty line
        if (!room.MayHear(world.Options.Time))
            return;
        world.Database.Count(room.Members);
        if (Kind(message) != Plain)
            Complete(line, room, from);
        Tell(name, world.Database.Whole(() => Keep(name, from.Player, line, from.Look)));
    }

    /// <summary>
    /// Lets the feature of a kind fill in what it offers. Without its word only the player's own are left. A kind that nobody fills in for
    /// players is the server's alone.
    /// </summary>
    void Complete(Map line, ChatRoom room, ChatConnection from)
    {
        Call call = new(world, long.Parse(from.Player), new(new Dictionary<string, string>()), new(world, from.Player));
        if (world.Features.Each<LineOfPlayer>(call).FirstOrDefault(offer => offer.Kind == Kind(line)) is not { } offer)
        {
            if (Values.Text(line["message"]).Length > 0 && world.Design["chat_messages"][Kind(line)] != null)
                (line["message_id"], line["meta_data"]) = (Plain, "");
            return;
        }
        Map? about = null;
        try
        {
            about = world.Database.Whole(() =>
            {
                Map? about = offer.About(room.Kind);
                call.Save();
                foreach (Action next in call.Afterwards)
                    next();
                return about;
            });
        }
        catch (Exception error)
        {
            world.Log($"A line of player {from.Player} goes without what it offers: {(error is Refusal ? error.Message : error)}");
        }
        (line["message_id"], line["meta_data"]) = about == null ? (Plain, "") : (offer.Kind, Json.Write(about));
    }

    static int Kind(Map line) => line.TryGetValue("message_id", out object? kind) ? Values.IntOrZero(kind) : Plain;

    /// <summary>
    /// What the game itself says: English, which each reader's game puts into their language, with these words in its places. A command
    /// calls it last, when nothing can be refused any more.
    /// </summary>
    /// <param name="room">The row of "chat_rooms".</param>
    /// <param name="channel">The team's number for a team's room, the language for one that has languages.</param>
    /// <param name="about">The player of whom it tells: the line goes with them, and who has blocked them doesn't read it.</param>
    /// <param name="kind">The row of "chat_messages".</param>
    public void Announce(int room, string channel, string text, string about = "", int kind = Plain, string metaData = "", params List<object?> words)
    {
        string name = $"{world.Design["chat_rooms"][room]!.Text("channel")}/{channel}";
        lock (world.Gate)
            Tell(name, Keep(name, about, new()
            {
                ["room"] = name, ["message"] = text, ["words"] = words, ["send_type"] = "System", ["message_id"] = kind, ["meta_data"] = metaData,
                ["user_id"] = about, ["from"] = "",
            }));
    }

    /// <summary>A word for <see cref="Announce"/> or a letter that each reader's game puts into their language, unlike a name.</summary>
    public static Map Translated(string text) => new() { ["text"] = text };

    /// <summary>Takes out what a player has said, and what the game has said of them.</summary>
    public void Forget(string player) => _history.Forget(player);

    /// <summary>Keeps a line, and gives what those hear who are there; null for one that is too long.</summary>
    /// <param name="look">What the player looks like now, which isn't kept.</param>
    byte[]? Keep(string room, string player, Map line, string look = "{}")
    {
        line["time"] = world.Now;
        if (Json.Write(line) is not { Length: <= Bounds.LongestLine } text)
            return null;
        _history.Add(room, player, text, Most);
        return Encoding.UTF8.GetBytes($$"""{"c":"said","look":{{look}},{{text.AsSpan(1)}}""");
    }

    void Tell(string room, byte[]? message)
    {
        lock (_gate)
            if (message != null)
                _rooms.GetValueOrDefault(room)?.Members.ForEach(member => member.Send(message));
    }

    /// <summary>The full name of the room that this player gets there; null for a team's room without a team, and for an unknown kind.</summary>
    string? Name(ChatConnection who, int kind, string channel)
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

    /// <summary>The one that the player is in, by that name or a number behind it: full rooms have a next one.</summary>
    static ChatRoom? RoomOf(ChatConnection who, string name) => who.Rooms.Find(room => room.Name == name || room.Name.StartsWith($"{name}#", StringComparison.Ordinal));

    ChatRoom Open(string name, int kind) => _rooms.TryGetValue(name, out ChatRoom? room) ? room : _rooms[name] = new(name, kind);

    void Leave(ChatConnection who, ChatRoom room)
    {
        room.Members.Remove(who);
        if (room.Members.Count == 0)
            _rooms.Remove(room.Name);
    }
}
