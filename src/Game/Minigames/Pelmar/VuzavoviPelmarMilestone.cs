/*
 * Shows one milestone as a gift with a bar, a count and its reward. setMilestone puts it where the
 * track was before the new points, updateProgress moves it to where the track is now, and
 * playClaim opens it once the claim has gone through. The same object is used again for later
 * milestones, so setMilestone has to set everything that playClaim changed.
 */
namespace Ridar;

/// <summary>A gift on the way to the next digit of the lucky number.</summary>
public sealed class VuzavoviPelmarMilestone : MonoVuzavovi
{
    const float FillTime = 0.4f, RiseTime = 0.6f, FlashTime = 0.3f;

    [Field] SceneObject _gift, _bar;
    [Field] Image _progressBar;
    [Field] Text _targetText;
    [Field] VuzavoviMLToken _rewardToken;
    [Field] Particles _particleSystem;
    [Field] Group _flash;
    [Field] Sound _fillSfx, _claimSfx;

    public PayoutsMilestones.PayoutsMilestone milestone { get; private set; } = null!;

    /// <summary>
    /// The first milestone has none before it and counts from zero.
    /// </summary>
    int Previous => milestone.milestonePrevious?.target ?? 0;

    /// <param name="currencyBefore">How far the track was before the points that are about to come.</param>
    public void setMilestone(PayoutsMilestones.PayoutsMilestone milestone, int currencyBefore)
    {
        this.milestone = milestone;
        // Only the first token is shown, so the payout needs at least one, and that has to be a
        // leaf. The gift must lie inside the minigame's window, which gives the multiplier.
        _rewardToken.setToken((VexmorMLLeaf)milestone.typeRow.getVXM("payout_ml", Object.GetAbove<ModalEventMinigameBase>()!.prizeMultiplier).tokens[0]);
        Show(isOpen: milestone.claimed);
        _progressBar.Filled = calculateStartingFillAmount(currencyBefore);
        _targetText.Value = Count(currencyBefore);
        // Claimed is tested first, since the track has usually passed the start of a claimed gift
        // as well.
        if (milestone.claimed)
            toState<StateClaimed>();
        else if (currencyBefore >= Previous)
            toState<StateCurrent>();
        else
            toState<StateFuture>();
    }

    void Show(bool isOpen) => _gift.Active = _bar.Active = _rewardToken.Object.Active = !isOpen;

    /// <summary>
    /// Without the cast, whole-number division would leave the bar empty until it is full. If
    /// Previous is 10 and targetRelative 5, then 12 gives 2 / 5 = 0.4, and 8 is held at 0.
    /// </summary>
    float calculateStartingFillAmount(int currencyBefore) => Math.Clamp((currencyBefore - Previous) / (float)milestone.targetRelative, 0, 1);

    /// <summary>
    /// Counts within this gift only: with the same numbers, 12 reads 2/5 and 20 reads 5/5.
    /// </summary>
    string Count(int progress) => $"{Helpers.Number(Math.Clamp(progress - Previous, 0, milestone.targetRelative))}/{Helpers.Number(milestone.targetRelative)}";

    /// <summary>Counts in what the track has by now.</summary>
    public Sequence updateProgress() => new Sequence().Owner(this)
        .Append(() => toState<StateCurrent>())
        .AppendSound(_fillSfx)
        .Append(() => _targetText.Value = Count(milestone.milestones.progress))
        .Append(_progressBar.FillTo(Math.Min(1, milestone.progressPercent), FillTime))
        .Append(() =>
        {
            // Asked when the bar has filled, not when the sequence is built, so the gift doesn't
            // look ready too early.
            if (milestone.claimable)
                toState<StateReady>();
        });

    /// <summary>It opens, and its things rise.</summary>
    public Sequence playClaim() => new Sequence().Owner(this)
        .AppendSound(_claimSfx)
        .Append(() =>
        {
            Show(isOpen: true);
            toState<StateClaimed>();
            _particleSystem.Restart();
        })
        .Append(ABAnimationZEMB.oneUp(_rewardToken.icon.Object, _rewardToken.amountText.Object, 0, 100, RiseTime, whiteOutImage: false));

    public Sequence flash() => new Sequence().Owner(this).Append(_flash.FadeTo(1, FlashTime)).Append(_flash.FadeTo(0, FlashTime));

    /// <summary>
    /// The states hold no code of their own; toState tells them apart by type.
    /// </summary>
    sealed class StateFuture : MonoState<VuzavoviPelmarMilestone>;

    sealed class StateCurrent : MonoState<VuzavoviPelmarMilestone>;

    sealed class StateReady : MonoState<VuzavoviPelmarMilestone>;

    sealed class StateClaimed : MonoState<VuzavoviPelmarMilestone>;
}
