/*
 * Plays a letter's entrance, opening and exit, and splits what was paid into cents and the rest.
 * The board must call setReceiver before the letter opens, because the flight needs both the
 * target and the holder. Opening sets coinText at once, before any animation runs, so that the
 * board can hand it to the stand.
 */
namespace Ridar;

/// <summary>A letter: its cents fly to the stand on a yellow card, and whatever else was in it rises.</summary>
public sealed class VuzavoviEventMinigameEnvelope : VuzavoviEventMinigameCell
{
    const float CardTime = 0.2f, FlightTime = 0.45f, Rise = 60;

    [Field] SceneObject _yellowCard;
    [Field] Text _coinText;
    [Field] Sound _openSound;

    SceneObject _receiver = null!, _holder = null!;

    /// <summary>What it held of what the stand wants, such as "25¢".</summary>
    public string coinText { get; private set; } = "";

    public void setReceiver(SceneObject receiver, SceneObject holder) => (_receiver, _holder) = (receiver, holder);

    protected override Sequence enter() => isUnlocked ? _animation.play("open_idle")
        : _animation.play("enter").Append(_animation.play("idle", AnimationSequenceSkeleton.PlayType.PlayLoop));

    public override Sequence playExit() => _animation.play(isUnlocked ? "open_idle" : "exit");

    /// <summary>
    /// Tokens of the milestone currency are merged into the cents, all others into the prize. With
    /// 25 cents and another reward, the card reads "25¢" and the payout display shows only the
    /// other reward.
    /// </summary>
    protected override Sequence open(VexmorML paid, bool isStar)
    {
        VexmorMLNode cents = VexmorML.Make("[]"), prize = VexmorML.Make("[]");
        foreach (VexmorML token in ModalEventMinigameBase.stripHyperBoxFromPayout(paid, onlyHyperBox: false).tokens)
            (token is VexmorMLLeafCell { rowSet: "currencies" } cell && Values.IntOrZero(cell.rowKey) == Constants.Currencies.EventBrimletMilestoneCurrency
                ? cents : prize).merge(token);
        coinText = Values.Text(cents.targetHuman()) + Helpers.settingString("cent_symbol", "¢");
        _coinText.Value = coinText;
        _payoutDisplay.fillDisplay(prize);
        return new Sequence().Owner(this).AppendSound(_openSound).Append(_animation.play("open")).Append(_animation.play("open_idle")).Append(Fly());
    }

    Sequence Fly()
    {
        // This runs while the sequence is being built, before the letter has opened. The copy
        // therefore stays hidden and takes its position only in the callback, when the opening
        // animation has put the card in its place. The copy is destroyed at the end, and the
        // letter keeps its own card.
        SceneObject card = _yellowCard.Copy(_holder), prize = _payoutGroup.Object;
        card.Active = false;
        return new Sequence().Owner(this)
            .Append(() =>
            {
                card.WorldPosition = _yellowCard.WorldPosition;
                card.Active = true;
            })
            .Append(card.ScaleTo(1.5f, CardTime).Ease(Ease.OutBack))
            .Join(_payoutGroup.FadeTo(1, 0.15f))
            .Join(prize.MoveTo(new(0, Rise, 0), 3 * CardTime).Relative())
            .Append(card.ScaleTo(1, CardTime))
            .Append(ABAnimation.Anim_ArcHorizontal(new(), card, _receiver, FlightTime))
            .Join(_payoutGroup.FadeTo(0, CardTime).Delay(CardTime))
            .Append(card.Destroy);
    }
}
