namespace Ridar;

public sealed partial class SocketManager
{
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
            _WebSocket?.send("speak", new()
            {
                ["room"] = room,
                ["send_type"] = messageType.ToString(),
                ["body"] = body,
                ["message_id"] = chatMessageTypeId,
                ["meta_data"] = metaData,
            });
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
        OnChatRoomJoined?.Invoke(room);
    }

    static void Said(Map line)
    {
        if (_ChatRooms.TryGetValue(Values.Text(line["room"]), out ChatRoom? room))
            room.addToBuffer(new(room, line), sendEvent: true);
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

        readonly Queue<Quote> _buffer = [];
        long? _lastSend;

        /// <summary>A new line was said.</summary>
        public event Action<Quote>? onQuote;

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
        public IReadOnlyCollection<Quote> buffer => _buffer;

        /// <summary>Says a line; blank ones, and more than ten a second, are dropped.</summary>
        public void send(string text, Map? msg = null)
        {
            if (string.IsNullOrWhiteSpace(text) || _lastSend is { } last && Clock.Provider.GetElapsedTime(last) < _betweenLines)
                return;
            _lastSend = Clock.Provider.GetTimestamp();
            msg ??= [];
            msg["room"] = name;
            msg["body"] = text;
            _WebSocket?.send("speak", msg);
        }

        internal void addToBuffer(Quote quote, bool sendEvent)
        {
            _buffer.Enqueue(quote);
            while (_buffer.Count > Math.Max(1, Helpers.settingInt("chat_buffer_max", 25)))
                _buffer.Dequeue();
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
        public string message => Text("message");
        public string userId => Text("user_id");

        /// <summary>When it was said, in server seconds.</summary>
        public int time => Values.IntOrZero(info.GetValueOrDefault("time"));
        public MessageType messageType => Enum.TryParse(Text("send_type"), out MessageType type) ? type : MessageType.User;
        public int messageTypeId => info.TryGetValue("message_id", out object? id) ? Values.IntOrZero(id) : 1;
        public TypeRow? messageTypeRow => TypeSelect.Select("chat_messages", messageTypeId);

        string Text(string member) => Values.Text(info.GetValueOrDefault(member));
    }
}
