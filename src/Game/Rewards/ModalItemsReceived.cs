namespace Ridar;

/// <summary>
/// Shows what the player has just been given, one thing after the other. What the screen has a counter for flies there, and
/// is counted only then.
/// </summary>
public sealed class ModalItemsReceived : MonoModal
{
    const float FirstItem = 0.35f, NextItem = 0.28f;

    [Field] Text _textTitle;
    [Field] MLDisplay _itemsReceivedDisplay;
    [Field] Button _buttonClaim;
    [Field] Template _burst, _confetti;

    VexmorML _payout = null!;
    Action _pause = null!;

    public static Task Make(VexmorML payout, Action<ModalItemsReceived>? initialization = null, string prefabKey = "modal_items_received") =>
        Make<ModalItemsReceived>(modal =>
        {
            modal._payout = payout;
            modal._pause = MonoShared.PauseUpdates(0);
            initialization?.Invoke(modal);
        }, prefabKey);

    public void setTitleText(StringLocalized text) => _textTitle.Value = text.value;

    public override void make()
    {
        base.make();
        _itemsReceivedDisplay.fillDisplay(Helpers.ParseExpirableTokens(Helpers.VXmHuman(_payout)));
        Intro();
    }

    public void tapClaim()
    {
        if (!_buttonClaim.Object.Active)
            return;
        interactabilityPause(0);
        _buttonClaim.Object.Active = false;
        blocker?.fadeBlocker(0.4f);
        var leaving = new Sequence();
        foreach (VuzavoviMLToken item in _itemsReceivedDisplay.chicklets)
            if (SharedInventoryVexmorRow.Showing(item.token) != null)
                leaving.Insert(0, AnimatePayoutML.VuzavoviMLTokenPayout(item, disableOrigin: true));
            else
                leaving.Insert(0, item.Object.ScaleTo(0, 0.3f).Ease(Ease.InBack));
        _pause();
        rootCanvasGroup.FadeTo(0, 0.4f).Delay(0.2f);
        leaving.Append(close);
    }

    protected override void processInput() => tapClaim();

    protected override void OnDestroy()
    {
        _pause();
        base.OnDestroy();
    }

    void Intro()
    {
        SoundPlayer.PlaySound("kit/win");
        _buttonClaim.Object.Active = false;
        var intro = new Sequence().Owner(this);
        float time = FirstItem;
        foreach (VuzavoviMLToken item in _itemsReceivedDisplay.chicklets)
        {
            item.Object.Scale = default;
            intro.Insert(time, item.Object.ScaleTo(1, 0.5f).Ease(AnimationEase.EaseOutElasticSoft)).InsertSound(time, "kit/count")
                .Insert(time, () => _burst.Create(item.icon.Object));
            time += NextItem;
        }
        intro.Insert(FirstItem, () => _confetti.Create(Object)).Insert(time + 0.2f, () =>
        {
            _buttonClaim.Object.Active = true;
            _buttonClaim.Object.ScaleTo(0, 0.35f).From().Ease(Ease.OutBack);
        });
    }
}
