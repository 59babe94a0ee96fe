namespace Ridar;

/// <summary>The server lets the player in no more, or not yet: the window goes when the time is over.</summary>
public sealed class ModalUserBanned : MonoModal
{
    const int ForGood = -1;

    [Field] TextLocalized _textPermanent, _textTime, _textReason;

    int _banTime;
    TickingTimer? _t;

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
        if (_banTime == ForGood)
            return;
        _t = new(1, showBan);
        showBan();
    }

    public void showBan()
    {
        int remaining = _banTime - ServerTime.get();
        if (remaining < 1)
            close();
        else
            _textTime.apply(Helpers.TimeToHuman(remaining));
    }

    protected override void processInput() { }

    protected override void OnDestroy()
    {
        _t?.dispose();
        base.OnDestroy();
    }
}
