namespace Ridar;

/// <summary>The server lets the player in no more, or not yet: the window goes when the time is over.</summary>
public sealed class ModalUserBanned : MonoModal
{
    const int ForGood = -1;

    [Field] TextLocalized _textPermanent, _textReason;
    [Field] Countdown _textTime;

    int _banTime;

    public static Task Make(string banReason, int banTime, Action<ModalUserBanned>? initialization = null, string prefabKey = "modal_user_banned")
    {
        if (OpenModals.Any(static modal => modal is ModalUserBanned))
            return Task.CompletedTask; // every reply says it
        return Make<ModalUserBanned>(modal =>
        {
            modal.initialize(banReason, banTime);
            initialization?.Invoke(modal);
        }, prefabKey);
    }

    public void initialize(string banReason, int banTime)
    {
        _banTime = banTime;
        _textReason.apply(banReason);
        if (banTime == ForGood)
            _textPermanent.apply();
    }

    public override void make()
    {
        base.make();
        if (_banTime != ForGood)
            showBan();
    }

    public void showBan() => _textTime.countTo(_banTime, close);

    protected override void processInput() => Helpers.AskToQuit(layer);
}
