namespace Ridar;

public sealed partial class SocketManager
{
    /// <summary>Lines that wait to be heard, and the seconds for which one does: what comes later than that, nobody wants to have said.</summary>
    const int MostUnheard = 30, LongestWait = 120;

    /// <summary>Lines of the player that the server has not said back yet, by their keys.</summary>
    static readonly OrderedDictionary<string, (Map Line, double At)> _unheard = [];

    /// <summary>Begins the keys of all lines of this run of the game.</summary>
    static string _Voice = "";
    static int _lines;

    /// <summary>Asks to join a room of the table "chat_rooms", or another channel of its kind.</summary>
    public static void ChatRoomJoin(int typeId, string channelNameOverride = "")
    {
        if (TypeSelect.Select("chat_rooms", typeId) is { } row)
            _WebSocket?.send("chatJoin", new()
            {
                ["id"] = row.id,
                ["channel"] = Channel(row, channelNameOverride),
                ["max_size"] = row.getInt("max_size"),
                ["lingual"] = row.getInt("lingual"),
                ["auto_close"] = row.getInt("auto_close"),
            });
    }

    public static void ChatRoomDepart(int typeId, string channelNameOverride = "")
    {
        if (TypeSelect.Select("chat_rooms", typeId) is { } row)
            _WebSocket?.send("chatDepart", new() { ["id"] = row.id, ["channel"] = Channel(row, channelNameOverride) });
    }

    static string Channel(TypeRow row, string channelNameOverride) => channelNameOverride.Length > 0 ? channelNameOverride : row.getString("channel");

    /// <summary>Says a typed line in the joined room of that kind, if there is one.</summary>
    public static void InjectChatMessage(Quote.MessageType messageType, int chatRoomType, string body, int chatMessageTypeId, string metaData)
    {
        string channel = TypeSelect.Select("chat_rooms", chatRoomType)?.getString("channel") ?? "";
        if (_ChatRooms.Keys.LastOrDefault(name => name.Contains(channel)) is { } room && channel.Length > 0)
            Say(new()
            {
                ["room"] = room,
                ["send_type"] = messageType.ToString(),
                ["body"] = body,
                ["message_id"] = chatMessageTypeId,
                ["meta_data"] = metaData,
            });
    }

    /// <summary>
    /// Says a line, and once more in the next connection when this one ends before the server has said it back. The server knows
    /// lines by their keys. False when too many wait already.
    /// </summary>
    static bool Say(Map line)
    {
        ForgetOld();
        if (_unheard.Count >= MostUnheard)
            return false;
        string key = $"{_Voice}{_lines++}";
        line["key"] = key;
        _unheard.Add(key, (line, Clock.Now));
        _WebSocket?.send("speak", new(line));
        return true;
    }

    /// <summary>Some lines the server never says back; they would take the room of new ones.</summary>
    static void ForgetOld()
    {
        while (_unheard.Count > 0 && Clock.Now - _unheard.GetAt(0).Value.At > LongestWait)
            _unheard.RemoveAt(0);
    }

    static void SayAgain(ChatRoom room)
    {
        foreach (Quote heard in room.buffer)
            _unheard.Remove(heard.key);
        ForgetOld();
        foreach ((Map line, _) in _unheard.Values)
            if (ChatRoom.IsSame(Values.Text(line["room"]), room.name))
            {
                line["room"] = room.name;
                _WebSocket?.send("speak", new(line));
            }
    }

    static void ChatRoomJoined(Map info)
    {
        var buffer = info.GetValueOrDefault("buffer") as List<object?>;
        info.Remove("buffer");
        var room = new ChatRoom(Values.Text(info["full_name"]), info);
        _ChatRooms[room.name] = room;
        foreach (object? line in buffer ?? [])
            if (line is Map said)
                room.addToBuffer(new(room, said), sendEvent: false);
        SayAgain(room);
        OnChatRoomJoined?.Invoke(room);
    }

    static void Said(Map line)
    {
        if (!_ChatRooms.TryGetValue(Values.Text(line["room"]), out ChatRoom? room))
            return;
        line.Remove("look", out object? look);
        Quote quote = new(room, line);
        Show(quote.userId, look);
        _unheard.Remove(quote.key);
        room.addToBuffer(quote, sendEvent: true);
    }

    /// <summary>What somebody looks like now. Those whom the game doesn't know yet it asks for.</summary>
    static void Show(string player, object? look)
    {
        if (look is Map columns && player != Game.Me!.id && VexmorAuthorityServer.Singleton.get<User>(player) is { name: not "0" } known)
            foreach ((string column, object? value) in columns)
                known.defaultRow[column] = value!;
    }

    /// <summary>Somebody has deleted their account, and with it all that they said.</summary>
    static void Forget(string player)
    {
        foreach (ChatRoom room in _ChatRooms.Values)
            room.Forget(player);
    }

    static void ChatRoomDeparted(string name)
    {
        if (!_ChatRooms.TryGetValue(name, out ChatRoom? room))
            return;
        OnChatRoomDeparted?.Invoke(room);
        _ChatRooms.Remove(name);
    }

    /// <summary>A chat room that the player is in.</summary>
    public sealed class ChatRoom
    {
        public enum AlertType { Never = 0, IfViewed = 1, Always = 2 }

        static readonly TimeSpan _betweenLines = TimeSpan.FromMilliseconds(100);

        readonly List<Quote> _buffer = [];
        long? _lastSend;

        /// <summary>A new line was said.</summary>
        public event Action<Quote>? onQuote;

        /// <summary>Lines were taken out, and the others have other numbers.</summary>
        public event Action? onForgotten;

        internal ChatRoom(string name, Map info)
        {
            this.name = name;
            this.info = info;
            type = TypeSelect.Select("chat_rooms", Values.IntOrZero(info.GetValueOrDefault("id")));
        }

        public string name { get; }
        public Map info { get; }
        public TypeRow? type { get; }
        public AlertType alertType => type?.get<AlertType>("alert") ?? AlertType.Never;

        /// <summary>The latest lines, the oldest first.</summary>
        public IReadOnlyList<Quote> buffer => _buffer;

        /// <summary>How many lines have left the buffer: the number of its first one, where the lines of this connection are counted from 0.</summary>
        public int forgotten { get; private set; }

        /// <summary>Says a line; false for blank ones, and for more than ten a second, which are dropped.</summary>
        public bool send(string text, Map? msg = null)
        {
            if (string.IsNullOrWhiteSpace(text) || _lastSend is { } last && Clock.Provider.GetElapsedTime(last) < _betweenLines)
                return false;
            _lastSend = Clock.Provider.GetTimestamp();
            msg ??= [];
            msg["room"] = name;
            msg["body"] = text;
            return Say(msg);
        }

        /// <summary>Whether two names are of one room, or of a full one and the next: those have a number behind it.</summary>
        internal static bool IsSame(string name, string other) => name.AsSpan(0, End(name)).SequenceEqual(other.AsSpan(0, End(other)));

        static int End(string name) => name.LastIndexOf('#') is >= 0 and var end ? end : name.Length;

        internal void Forget(string player)
        {
            if (_buffer.RemoveAll(line => line.userId == player) > 0)
                onForgotten?.Invoke();
        }

        internal void addToBuffer(Quote quote, bool sendEvent)
        {
            _buffer.Add(quote);
            if (_buffer.Count - Math.Max(1, Helpers.settingInt("chat_buffer_max", 25)) is > 0 and var tooMany)
            {
                _buffer.RemoveRange(0, tooMany);
                forgotten += tooMany;
            }
            if (sendEvent)
                onQuote?.Invoke(quote);
        }
    }

    /// <summary>One line of a chat.</summary>
    public sealed class Quote(ChatRoom chatRoom, Map info)
    {
        public enum MessageType { User = 0, System = 1 }

        public ChatRoom chatRoom { get; } = chatRoom;
        public Map info { get; } = info;
        public string room => Text("room");
        public string from => Text("from");

        /// <summary>What the game itself says comes in English, with its words beside it: names, and those that are in English, too.</summary>
        public string message => messageType == MessageType.System
            ? new StringLocalized(Text("message"), [.. (info.GetValueOrDefault("words") as List<object?> ?? [])
                .Select(static word => word is Map own ? new StringLocalized(Values.Text(own.GetValueOrDefault("text"))) : word)]).value
            : Text("message");
        public string userId => Text("user_id");

        /// <summary>What a special line is about.</summary>
        public string metaData => Text("meta_data");

        /// <summary>What the speaker's game calls the line.</summary>
        internal string key => Text("key");

        /// <summary>When it was said, in server seconds.</summary>
        public int time => Values.IntOrZero(info.GetValueOrDefault("time"));
        public MessageType messageType => Enum.TryParse(Text("send_type"), out MessageType type) ? type : MessageType.User;
        public int messageTypeId => info.TryGetValue("message_id", out object? id) ? Values.IntOrZero(id) : 1;

        /// <summary>A kind that this game doesn't know is shown like any line.</summary>
        public TypeRow messageTypeRow => TypeSelect.Select("chat_messages", messageTypeId) ?? TypeSelect.Select("chat_messages", Constants.Chat.Messages.Default)!;

        string Text(string member) => Values.Text(info.GetValueOrDefault(member));
    }
}
