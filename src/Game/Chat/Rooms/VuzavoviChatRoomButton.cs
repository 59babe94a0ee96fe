/*
 * Ties one tab to one chat room: setChatRoom stores the room, passes its new lines on to
 * SharedChatButton.Said and lets the dot follow onToggleRedDots. A tap only raises
 * onChatRoomSelected; the look changes through setActive, which switches between two states that
 * differ in the colour of the label.
 */
namespace Ridar;

/// <summary>The tab of a chat room, with a dot while something was said there that the player has not seen.</summary>
public sealed class VuzavoviChatRoomButton : MonoVuzavovi
{
    [Field] Text _roomName;
    [Field] Color _textDisabledColour;
    [Field] SceneObject _alertIcon;

    public event Action<SocketManager.ChatRoom>? onChatRoomSelected;

    public SocketManager.ChatRoom chatRoom { get; private set; } = null!;

    /// <summary>
    /// Call it once per tab: each call adds both handlers, while OnDestroy removes them once, from
    /// the room set last.
    /// </summary>
    public void setChatRoom(SocketManager.ChatRoom room)
    {
        chatRoom = room;
        _roomName.Value = room.type!.getStringLocalized("name");
        room.onQuote += SharedChatButton.Said;
        SharedChatButton.onToggleRedDots += ShowAlert;
        ShowAlert(true);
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

    void ShowAlert(bool hasNews) => _alertIcon.Active = hasNews && SharedChatButton.HasNews(chatRoom);

    protected override void OnDestroy()
    {
        SharedChatButton.onToggleRedDots -= ShowAlert;
        if (chatRoom != null)
            chatRoom.onQuote -= SharedChatButton.Said;
        base.OnDestroy();
    }

    sealed class StateOn : MonoState;

    sealed class StateOff : MonoState<VuzavoviChatRoomButton>
    {
        Color _textColour;

        /// <summary>
        /// The right side is read first, so the colour kept for exit is the one from before the
        /// dimming.
        /// </summary>
        public override void enter(Map? parameters = null) => (_textColour, _m._roomName.Color) = (_m._roomName.Color, _m._textDisabledColour);

        public override void exit()
        {
            base.exit();
            _m._roomName.Color = _textColour;
        }
    }
}
