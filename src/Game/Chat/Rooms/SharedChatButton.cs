namespace Ridar;

/// <summary>Opens the chat. All such buttons have a dot while something was said that the player has not seen.</summary>
public sealed class SharedChatButton : MonoStateMachine
{
    public enum ChatRooms { Global = Constants.Chat.Rooms.Global, Teams = Constants.Chat.Rooms.Team }

    /// <summary>The room of the first line that the player has not seen; 0 when they know all.</summary>
    static int _news;

    [Field] SceneObject _buttonArea, _redDotArea;
    [Field] ChatRooms _openingChatRoom = ChatRooms.Global;

    static SharedChatButton() => Statics.OnReset(() => (_news, onToggleRedDots) = (0, null));

    public static event Action<bool>? onToggleRedDots;

    public void tapOpenChat()
    {
        if (state is StateConnected)
            SharedChatContainer.Instance.openChat(_news > 0 ? _news : (int)_openingChatRoom);
    }

    /// <summary>The chat is open, whatever has opened it.</summary>
    internal static void Seen() => Toggle(0);

    protected override void Start()
    {
        onToggleRedDots += ShowDot;
        ShowDot(_news > 0);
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

    static void Toggle(int news)
    {
        _news = news;
        onToggleRedDots?.Invoke(news > 0);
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
        public override void enter(Map? parameters = null) => _m._buttonArea.Active = false;
    }

    sealed class StateConnected : MonoState<SharedChatButton>
    {
        readonly List<SocketManager.ChatRoom> _chatRooms = [];

        public override void enter(Map? parameters = null)
        {
            foreach (SocketManager.ChatRoom room in SocketManager.ChatRooms.Values)
                Add(room);
            _m._buttonArea.Active = _chatRooms.Count > 0;
            SocketManager.OnChatRoomJoined += Add;
        }

        public override void exit()
        {
            base.exit();
            SocketManager.OnChatRoomJoined -= Add;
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
        }

        /// <summary>Kinds that show nothing are no news.</summary>
        static void Said(SocketManager.Quote line)
        {
            if (_news == 0 && line.userId != Game.Me!.id && line.chatRoom.alertType != SocketManager.ChatRoom.AlertType.Never &&
                line.messageTypeRow.getString("prefab").Length > 0 && !Helpers.IsUserBlocked(line.userId) && !SharedChatContainer.Instance.isChatVisible)
                Toggle(line.chatRoom.type!.id);
        }
    }
}
