namespace Ridar;

/// <summary>
/// A line of the chat: who said what, and when, or a notice of the game. Special lines have a component of their own beside it, which
/// hears of <see cref="onQuoteSet"/>.
/// </summary>
public sealed class VuzavoviChatMessage : MonoPoolable
{
    const int Minute = 60;

    [Field] SharedAvatar _avatar;
    [Field] SharedNameTag _nameTag;

    /// <summary>The name without a tag.</summary>
    [Field] Text _name;
    [Field] Text _body, _time, _systemMessage, _systemTime;

    /// <summary>Picture and bubble, which change sides for the player's own lines.</summary>
    [Field] LayoutGroup _vuzavoviLayout;
    [Field] List<SceneObject> _mine, _others;
    [Field] SceneObject _user, _system;

    /// <summary>Off for special lines that first find out what to show.</summary>
    [Field] bool _initOnAwake = true;

    SocketManager.Quote.MessageType _messageType;
    string _userId = "", _message = "", _from = "";
    User _who = null!;
    int _sentTime, _shownAge = -1;

    public event Action<SocketManager.Quote>? onQuoteSet;

    public void setQuote(SocketManager.Quote quote)
    {
        overrideData(quote.messageType, quote.userId, quote.message, quote.time, quote.from);
        if (quote.chatRoom.type is { } room && room.hasColumn("disable_custom_avatars") && room.getBool("disable_custom_avatars"))
            _avatar.disableCustomAvatars();
        onQuoteSet?.Invoke(quote);
        if (_initOnAwake)
            initialize();
    }

    public void overrideData(SocketManager.Quote.MessageType messageType, string userId, string message, int sentTime, string from) =>
        (_messageType, _userId, _message, _sentTime, _from) = (messageType, userId, message, sentTime, from);

    public void initialize()
    {
        bool isSystem = _messageType == SocketManager.Quote.MessageType.System, isMine = _userId == Game.Me!.id;
        (_user.Active, _system.Active) = (!isSystem, isSystem);
        _shownAge = -1;
        ShowAge();
        if (isSystem)
        {
            _systemMessage.Value = _message;
            return;
        }
        _vuzavoviLayout.Reverse = isMine;
        foreach (SceneObject part in _mine)
            part.Active = isMine;
        foreach (SceneObject part in _others)
            part.Active = !isMine;
        _who = VexmorAuthorityServer.Singleton.get<User>(_userId)!;
        _avatar.make(_userId);
        _nameTag.initialize(_who);
        if (_who.name == "0") // until the server has said who that is
            _name.Value = _from;
        _body.Value = _message;
    }

    public void tapMe()
    {
        SharedChatContainer.Instance.hideChat();
        ModalProfile.Make(ModalProfile.ProfileTabs.Profile, _who);
    }

    /// <summary>Lines out of sight are not updated, and so cost nothing.</summary>
    protected override void Update()
    {
        base.Update();
        ShowAge();
    }

    void ShowAge()
    {
        int age = Math.Max(0, ServerTime.Now - _sentTime) / Minute;
        if (age == _shownAge)
            return;
        _shownAge = age;
        _time.Value = _systemTime.Value = age == 0 ? new StringLocalized("just now").value : Helpers.TimeAgo(age * Minute);
    }
}
