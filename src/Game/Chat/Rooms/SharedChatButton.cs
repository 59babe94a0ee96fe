namespace Ridar;

/// <summary>Opens the chat. All such buttons have a dot while something was said that the player has not seen, also while they were away.</summary>
public sealed class SharedChatButton : MonoStateMachine
{
    public enum ChatRooms { Global = Constants.Chat.Rooms.Global, Teams = Constants.Chat.Rooms.Team }

    /// <summary>The rooms with lines that the player has not seen, in the order in which they came.</summary>
    static readonly List<int> _news = [];

    [Field] SceneObject _buttonArea, _redDotArea;
    [Field] ChatRooms _openingChatRoom = ChatRooms.Global;

    static SharedChatButton() => Statics.OnReset(static () =>
    {
        _news.Clear();
        onToggleRedDots = null;
    });

    /// <summary>There is something new in a room, or the player has seen it. It tells whether there is still more.</summary>
    public static event Action<bool>? onToggleRedDots;

    public void tapOpenChat()
    {
        if (state is StateConnected)
            SharedChatContainer.Instance.openChat(_news is [var first, ..] ? first : (int)_openingChatRoom);
    }

    public static bool HasNews(SocketManager.ChatRoom room) => _news.Contains(room.type!.id);

    /// <summary>The player has the room before them. What is said there later is new to them, also when the game has been closed in between.</summary>
    internal static void Seen(SocketManager.ChatRoom room)
    {
        Preferences.Set(SeenUntil(room), room.buffer is [.., var last] ? last.time : 0);
        if (_news.Remove(room.type!.id))
            onToggleRedDots?.Invoke(_news.Count > 0);
    }

    /// <summary>Kinds that show nothing are no news.</summary>
    internal static void Said(SocketManager.Quote line)
    {
        SocketManager.ChatRoom room = line.chatRoom;
        if (SharedChatContainer.Shows(room))
            Seen(room);
        else if (!HasNews(room) && line.userId != Game.Me!.id && room.alertType != SocketManager.ChatRoom.AlertType.Never &&
            line.messageTypeRow.getString("prefab").Length > 0 && !Helpers.IsUserBlocked(line.userId))
        {
            _news.Add(room.type!.id);
            onToggleRedDots?.Invoke(true);
        }
    }

    static string SeenUntil(SocketManager.ChatRoom room) => $"chat_seen_{Game.Me!.id}_{room.name}";

    protected override void Start()
    {
        onToggleRedDots += ShowDot;
        SocketManager.StartSingleton();
        SocketManager.OnConnectionStateChanged += Follow;
        Follow(SocketManager.ConnectionState);
    }

    protected override void OnDestroy()
    {
        onToggleRedDots -= ShowDot;
        SocketManager.OnConnectionStateChanged -= Follow;
        base.OnDestroy();
    }

    void ShowDot(bool hasMessages) => _redDotArea.Active = hasMessages;

    void Follow(SocketManager.ConnectionStateType connection)
    {
        if (connection == SocketManager.ConnectionStateType.Connected)
            toState<StateConnected>();
        else if (state is not StateNotConnected)
            toState<StateNotConnected>();
    }

    sealed class StateNotConnected : MonoState<SharedChatButton>
    {
        public override void enter(Map? parameters = null)
        {
            _m._buttonArea.Active = false;
            _news.Clear(); // the rooms tell anew what was said there
            onToggleRedDots?.Invoke(false);
        }
    }

    sealed class StateConnected : MonoState<SharedChatButton>
    {
        readonly List<SocketManager.ChatRoom> _chatRooms = [];

        public override void enter(Map? parameters = null)
        {
            foreach (SocketManager.ChatRoom room in SocketManager.ChatRooms.Values)
                Add(room);
            _news.RemoveAll(id => !_chatRooms.Exists(room => room.type!.id == id)); // the player was removed from a team in the middle of a round
            onToggleRedDots?.Invoke(_news.Count > 0);
            _m._buttonArea.Active = _chatRooms.Count > 0;
            SocketManager.OnChatRoomJoined += Add;
            SocketManager.OnChatRoomDeparted += Seen;
        }

        public override void exit()
        {
            base.exit();
            SocketManager.OnChatRoomJoined -= Add;
            SocketManager.OnChatRoomDeparted -= Seen;
            foreach (SocketManager.ChatRoom room in _chatRooms)
                room.onQuote -= Said;
        }

        void Add(SocketManager.ChatRoom room)
        {
            if (room.type?.getBool("active") != true)
                return;
            _chatRooms.Add(room);
            room.onQuote += Said;
            _m._buttonArea.Active = true;
            if (!Preferences.Has(SeenUntil(room)))
                Seen(room); // what was said before the player came isn't for them
            int seenUntil = Preferences.Get(SeenUntil(room), 0);
            foreach (SocketManager.Quote line in room.buffer.Where(line => line.time > seenUntil).ToList())
                Said(line);
        }
    }
}
