namespace Ridar;

/// <summary>The tab of a chat room, with a dot when something was said there meanwhile.</summary>
public sealed class VuzavoviChatRoomButton : MonoVuzavovi
{
    [Field] Text _roomName;
    [Field] Color _textDisabledColour;
    [Field] SceneObject _alertIcon;

    public event Action<SocketManager.ChatRoom>? onChatRoomSelected;

    public SocketManager.ChatRoom chatRoom { get; private set; } = null!;

    public void setChatRoom(SocketManager.ChatRoom room)
    {
        chatRoom = room;
        _roomName.Value = room.type!.getStringLocalized("name");
        _alertIcon.Active = false;
        room.onQuote += Said;
    }

    public void tapSelectChatRoom()
    {
        onChatRoomSelected?.Invoke(chatRoom);
    }

    public void setActive(bool on)
    {
        if (on)
            toState<StateOn>();
        else
            toState<StateOff>();
    }

    /// <summary>Kinds that show nothing are no news.</summary>
    void Said(SocketManager.Quote line)
    {
        if (chatRoom.alertType != SocketManager.ChatRoom.AlertType.Never && line.messageTypeRow.getString("prefab").Length > 0 && !Helpers.IsUserBlocked(line.userId))
            _alertIcon.Active = state is StateOff;
    }

    protected override void OnDestroy()
    {
        if (chatRoom != null)
            chatRoom.onQuote -= Said;
        base.OnDestroy();
    }

    sealed class StateOn : MonoState<VuzavoviChatRoomButton>
    {
        public override void enter(Map? parameters = null) => _m._alertIcon.Active = false;
    }

    sealed class StateOff : MonoState<VuzavoviChatRoomButton>
    {
        Color _textColour;

        public override void enter(Map? parameters = null) => (_textColour, _m._roomName.Color) = (_m._roomName.Color, _m._textDisabledColour);

        public override void exit()
        {
            base.exit();
            _m._roomName.Color = _textColour;
        }
    }
}
