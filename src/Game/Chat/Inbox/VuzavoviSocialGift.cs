using System.Numerics;

namespace Ridar;

/// <summary>A message with something in it, or one of the game's: what it says, what is in it and for how long, and a button that takes it.</summary>
public sealed class VuzavoviSocialGift : MonoVuzavovi
{
    /// <summary>Units by which the text is above the middle, for the time that stands below it.</summary>
    const float RoomForTime = 18;

    [Field] Text _textMessageBody;
    [Field] Countdown _expires;
    [Field] MLDisplay _messageAttachment;

    /// <summary>Who sent it; the game has a picture for each kind.</summary>
    [Field] SharedAvatar _profileDisplay;
    [Field] Image _kind;

    VexmorRow _row = null!;

    public VexmorRow row => _row;

    /// <summary>It was thrown away, and is gone.</summary>
    public Action? Deleted { get; set; }

    public static string RenderMessageBody(VexmorRow message)
    {
        string body = message.getString("body");
        if (!message.getBool("p2p") && Values.TryInt(body, out int template) && TypeSelect.Select("message_templates", template) is { } row)
            body = row.getStringLocalized("body");
        foreach ((string name, object? value) in Json.ParseMap(message.getString("vars")) ?? [])
            body = body.Replace($"%{name}%", value is Map own ? new StringLocalized(Values.Text(own.GetValueOrDefault("text"))).value : Values.Text(value));
        return body;
    }

    public void initialize(VexmorRow giftRow)
    {
        _row = giftRow;
        _textMessageBody.Value = RenderMessageBody(_row);
        string sender = _row.getString("sender");
        bool isGames = sender == "-1" || sender == Game.Me!.id;
        (_profileDisplay.Object.Active, _kind.Object.Active) = (!isGames, isGames);
        if (isGames)
            Helpers.SetContent(_kind, TypeSelect.Select("message_folders", _row.getInt("folder"))?.getString("sprite"));
        else
            _profileDisplay.make(sender);
        bool hasGift = Inbox.HasGift(_row);
        if (hasGift)
            _messageAttachment.fillDisplay(_row.getVXM("attachment"));
        _expires.Object.Active = hasGift && _row.getInt("expire_time") > 0;
        if (_expires.Object.Active)
            _expires.countTo(_row.getInt("expire_time"), () => toState<StateExpired>());
        else
            _textMessageBody.Object.Offset -= new Vector2(0, RoomForTime);
        Show();
    }

    public async void tapClaimGift()
    {
        if (state is not StateClaimable)
            return;
        toState<StateLoading>();
        ServerRequest reply = await new ServerBase.MessagesOpenAttachment(_row.getInt("id"), null);
        bool isGone = reply.code == ReplyCode.Refused; // such as one that was opened on another device
        if (!isGone && !ModalMessage.TellsRefusal(reply))
            _ = ModalItemsReceived.Make(Helpers.ServerRequestPayout(reply), static received => received.fadeBlocker = false);
        if (!Exists(this))
            return;
        if (isGone)
            toState<StateExpired>();
        else if (reply.wasSuccessful)
            toState<StateClaimed>();
        else
            Show();
    }

    public async void tapDeleteMessage()
    {
        toState<StateLoading>();
        ServerRequest reply = await new ServerBase.MessagesDelete(_row.getInt("id"));
        if (!Exists(this))
            return;
        if (ModalMessage.TellsRefusal(reply))
        {
            Show();
            return;
        }
        Object.Destroy();
        Deleted?.Invoke();
    }

    void Show() => toState(!Inbox.HasGift(_row) ? typeof(StateNote) : _row.getInt("att_opened") == 1 ? typeof(StateClaimed) : typeof(StateClaimable));

    public sealed class StateClaimable : MonoState<VuzavoviSocialGift>;

    /// <summary>There is nothing in it to take: it can only be thrown away.</summary>
    public sealed class StateNote : MonoState<VuzavoviSocialGift>;

    public sealed class StateLoading : MonoState<VuzavoviSocialGift>;

    public sealed class StateClaimed : MonoState<VuzavoviSocialGift>;

    public sealed class StateExpired : MonoState<VuzavoviSocialGift>;
}
