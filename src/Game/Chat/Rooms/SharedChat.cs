/*
 * Follows the chat connection with a state machine; tabs, lines and sending work only in the
 * connected state, while the other two states are empty. On entering it, rooms already joined go
 * through Add, and rooms that come or go later reach Add and Remove by events. Opening a room ends
 * in Select, which swaps the lines and tools and passes recent lines to the special handlers.
 * Lines that arrive afterwards come through Heard. What enter subscribes to, exit must give back.
 */
namespace Ridar;

/// <summary>The panel of the chat: a tab for each room that the player is in, its lines, and the place to write.</summary>
public sealed class SharedChat : MonoStateMachine, IBackReceiver
{
    /// <summary>Seconds between two sounds of new lines.</summary>
    const double BetweenSounds = 0.5;

    /// <summary>Lines of a room that special kinds hear of when it is opened.</summary>
    const int Latest = 30;

    [Field] MonoTray2 _trayRoomButtons;
    [Field] ChatLines _lines;
    [Field] TextField _textInput;
    [Field] SceneObject _tabsArea, _tools;
    [Field] Sound? _sendSfx, _receiveSfx;
    [Field] Text _devChatLabel;

    /// <summary>
    /// Type id of the room that Add prefers, set by setRoom and by a tapped tab. It is kept on the
    /// panel, so a change of state doesn't touch it.
    /// </summary>
    int _startingChatRoomId;
    double _soundedAt = double.NegativeInfinity;

    /// <summary>Opens that room, if the player is in one of its kind.</summary>
    public void setRoom(int chatRoomId)
    {
        // Without a connection the call is dropped, and the wish is not kept for later.
        if (state is not StateConnected connected)
            return;
        // Stored even if no such room is found now, so that Add opens it should it join later.
        _startingChatRoomId = chatRoomId;
        connected.Select(chatRoomId);
    }

    /// <summary>The one whose lines are shown.</summary>
    public SocketManager.ChatRoom? Room => (state as StateConnected)?.Room;

    public void tapSend() => (state as StateConnected)?.Send();

    public void processBackInput() => SharedChatContainer.Instance.hideChat();

    protected override void OnCreate()
    {
        base.OnCreate();
        SocketManager.StartSingleton();
        SocketManager.OnConnectionStateChanged += Follow;
        _devChatLabel.Object.Active = Game.Me!.isDev();
        _devChatLabel.Value = Helpers.DevChat() ? "Dev Chat" : "Live Chat";
        // Enters a state at once from the present connection, without waiting for a change.
        Follow(SocketManager.ConnectionState);
    }

    protected override void OnDestroy()
    {
        SocketManager.OnConnectionStateChanged -= Follow;
        base.OnDestroy();
    }

    void Follow(SocketManager.ConnectionStateType connection) => toState(connection switch
    {
        SocketManager.ConnectionStateType.Connected => typeof(StateConnected),
        SocketManager.ConnectionStateType.Connecting => typeof(StateConnecting),
        _ => typeof(StateNotConnected),
    });

    sealed class StateNotConnected : MonoState<SharedChat>;

    sealed class StateConnecting : MonoState<SharedChat>;

    sealed class StateConnected : MonoState<SharedChat>
    {
        /// <summary>
        /// Add lets in only rooms whose type is set and active, which is why the other methods use
        /// type without a check.
        /// </summary>
        readonly List<SocketManager.ChatRoom> _chatRooms = [];
        readonly List<VuzavoviChatRoomButton> _roomVuzavovis = [];
        SocketManager.ChatRoom? _currentRoom;

        public SocketManager.ChatRoom? Room => _currentRoom;

        public override void enter(Map? parameters = null)
        {
            // With no active room to add, nothing else would take away lines shown before.
            _m._lines.Show(null);
            foreach (SocketManager.ChatRoom room in SocketManager.ChatRooms.Values)
                Add(room);
            SocketManager.OnChatRoomJoined += Add;
            SocketManager.OnChatRoomDeparted += Remove;
            _m._textInput.Submitted += Submitted;
            // Lines are made again so that those of a newly blocked player vanish.
            Game.Me!.getRowSet("blocked_users").OnFrameAfterChange += _m._lines.Refresh;
        }

        public override void exit()
        {
            base.exit();
            SocketManager.OnChatRoomJoined -= Add;
            SocketManager.OnChatRoomDeparted -= Remove;
            _m._textInput.Submitted -= Submitted;
            Game.Me!.getRowSet("blocked_users").OnFrameAfterChange -= _m._lines.Refresh;
            foreach (SocketManager.ChatRoom room in _chatRooms)
                Leave(room);
        }

        public void Select(int chatRoomId)
        {
            if (_chatRooms.Find(room => room.type!.id == chatRoomId) is { } found)
                Select(found);
        }

        public void Send()
        {
            string text = _m._textInput.Value;
            if (_currentRoom == null || text.Length == 0)
                return;
            Map line = new() { ["message_id"] = Constants.Chat.Messages.Default };
            // The tools may replace the default kind set above, so they must come after it and
            // before sending.
            _m._tools.GetBelow<ChatRoomTools>()?.Sending(line);
            if (_currentRoom.send(text, line))
            {
                SoundPlayer.PlaySoundClip(_m._sendSfx);
                _m._lines.GoToEnd();
            }
            else if (!string.IsNullOrWhiteSpace(text))
                return; // too fast: it stays until it can be sent
            // Reached after a successful send, and also for text of only spaces that was not sent,
            // which is thrown away.
            _m._textInput.Value = "";
            _m._textInput.Focus();
        }

        void Submitted(string text) => Send();

        /// <summary>After a connection has come back, the room that was open is open again.</summary>
        void Add(SocketManager.ChatRoom room)
        {
            if (room.type?.getBool("active") != true)
                return;
            _chatRooms.Add(room);
            room.onQuote += Heard;
            room.onForgotten += _m._lines.Refresh;
            MakeTabs();
            // If 2 is preferred and rooms 1, 2 and 3 join in that order, 1 opens as the first, 2
            // replaces it, and 3 leaves 2 open. Selecting the open room again still matters, as
            // its new tab needs its mark.
            Select(_currentRoom == null || room.type.id == _m._startingChatRoomId ? room : _currentRoom);
        }

        void Remove(SocketManager.ChatRoom room)
        {
            // Rooms that Add turned away are not in the list and need no cleaning up.
            if (!_chatRooms.Remove(room))
                return;
            Leave(room);
            MakeTabs();
            if (room == _currentRoom && _chatRooms.Count > 0)
                Select(_chatRooms[0]);
            else
                MarkTabs();
        }

        void Leave(SocketManager.ChatRoom room)
        {
            room.onQuote -= Heard;
            room.onForgotten -= _m._lines.Refresh;
        }

        /// <summary>
        /// Makes all tabs anew, none of them marked by this method, so callers must go on to Select
        /// or MarkTabs. A single room shows no tabs.
        /// </summary>
        void MakeTabs()
        {
            _m._trayRoomButtons.clear();
            _roomVuzavovis.Clear();
            foreach (SocketManager.ChatRoom room in _chatRooms)
                _roomVuzavovis.Add(_m._trayRoomButtons.addDefaultVuzavovi<VuzavoviChatRoomButton>(tab =>
                {
                    tab.setChatRoom(room);
                    tab.onChatRoomSelected += Tapped;
                }));
            _m._tabsArea.Active = _chatRooms.Count > 1;
        }

        void Tapped(SocketManager.ChatRoom room)
        {
            _m._startingChatRoomId = room.type!.id;
            Select(room);
        }

        void Select(SocketManager.ChatRoom room)
        {
            bool isOther = room != _currentRoom;
            // Must be set before Shows is asked, which compares with this room through the panel.
            _currentRoom = room;
            if (SharedChatContainer.Shows(room))
                SharedChatButton.Seen(room);
            MarkTabs();
            // For the room already open, the lines, the scroll position and the tools stay as they
            // are.
            if (!isOther)
                return;
            _m._lines.Show(room);
            _m._tools.DestroyChildren();
            string tools = room.type!.hasColumn("tools") ? room.type.getString("tools") : "";
            _m._tools.Active = tools.Length > 0;
            if (tools.Length > 0)
                Helpers.CreateSceneObject(tools, _m._tools);
            // One line per pair of kind and data is enough: three lines of one kind about team 7
            // and one about team 9 make two calls.
            foreach (SocketManager.Quote line in room.buffer.TakeLast(Latest).DistinctBy(static line => (line.messageTypeId, line.metaData)))
                Handle(line);
        }

        void MarkTabs()
        {
            foreach (VuzavoviChatRoomButton tab in _roomVuzavovis)
                tab.setActive(tab.chatRoom == _currentRoom);
        }

        void Heard(SocketManager.Quote line)
        {
            // Every added room reports here, but handlers hear only the open one; another room's
            // latest lines are handled when it is selected.
            if (line.chatRoom != _currentRoom || Helpers.IsUserBlocked(line.userId))
                return;
            // Only a line that sounds moves the time: after a sound at 10.0, a line at 10.3 is
            // silent and one at 10.6 sounds. Silent lines are still handled below.
            if (line.userId != Game.Me!.id && line.chatRoom.alertType != SocketManager.ChatRoom.AlertType.Never && _m.Object.IsLive && Clock.Now - _m._soundedAt > BetweenSounds)
            {
                _m._soundedAt = Clock.Now;
                SoundPlayer.PlaySoundClip(_m._receiveSfx);
            }
            Handle(line);
        }

        static void Handle(SocketManager.Quote line)
        {
            foreach (SpecialChatHandler handler in Features.Of<SpecialChatHandler>())
                if (handler.Kind == line.messageTypeId)
                    handler.messageReceived(line);
        }
    }
}
