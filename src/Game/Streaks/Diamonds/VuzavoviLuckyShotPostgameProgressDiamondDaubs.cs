/*
 * Shows the streak as a bar after a round. Begin must come first: it reads the goal, draws the
 * ticks and sets the bar to where the streak stood. playProgressAfter then fills it by one step if
 * the round had a bingo, and lights up the icon if that reaches the goal, while playProgressSkip
 * empties it when active diamond daubs are lost. _lastAnimatedProgress remembers what has been
 * played, so a repeated call adds nothing.
 */
namespace Ridar;

/// <summary>The way to diamond daubs, a step for each round with a bingo. They are lost with a round without one.</summary>
public sealed class VuzavoviLuckyShotPostgameProgressDiamondDaubs : AbstractLuckyShotProgressBar
{
    const float Light = 0.5f, Pop = 0.15f, Tremor = 0.06f;

    [Field] Shape _backgroundImage;
    [Field] Image _diamondDaubIconImage;

    /// <summary>The ground and the picture once they are there, and before.</summary>
    [Field] Fill _backgroundActive, _backgroundInactive;
    [Field] Picture _diamondDaubIconActive, _diamondDaubIconInactive;
    [Field] Particles _sparkleBurst;
    [Field] Template _tick;
    [Field] SceneObject _tickHolder;
    [Field] float _failureVibrationStrength = 3;
    [Field] Sound _sfxStreakEnd;

    int _goal;
    float _initialProgress, _lastAnimatedProgress;

    public override bool isAvailable() => _bingoGameInfo != null && ProgressStreaks.doesGameContributeToStreak(_bingoGameInfo.boostLevel);

    public override int lostOpportunity => Constants.LostOpportunity.DiamondDaub;

    public override bool isAtStake => isShown && ProgressStreaks.isBonusActive();

    public override TooltipBase? Warn(SceneObject mouth) => Say("diamond_daub_lost_op", mouth, "tooltip_prefab_diamond_daubs_lost_opportunity");

    public override void tapTooltip() => TooltipFactory.CreateTooltipText(ProgressStreaks.isBonusActive() ? new StringLocalized("diamond_daub_lost_op").value
        : new StringLocalized("modal_diamond_daubs_description_1", _goal).value, TooltipAnchor, _tooltipOrientation);

    /// <summary>
    /// Several bingos in a round still count as one step.
    /// </summary>
    protected override float getGameProgress() => Share(_bingoGameInfo!.bingosClaimed.Count > 0 ? 1 : 0);

    /// <summary>
    /// With a goal of 5 and a streak of 2, one more gives 0.6. It can pass 1 when the goal was
    /// reached before, and Max guards against a goal of 0 or -1.
    /// </summary>
    float Share(int more) => (ProgressStreaks.getProgressStreak() + more) / (float)Math.Max(1, _goal);

    protected override void Begin()
    {
        // Has to be set before Share, which divides by it.
        _goal = ProgressStreaks.getProgressStreakGoal();
        _lastAnimatedProgress = _initialProgress = Share(0);
        for (int i = 0; i < _goal; i++)
            _tick.Create(_tickHolder);
        // Only the drawn bar is capped at 1; _initialProgress keeps the full value.
        _progressBar.fillAmount = MathF.Min(_initialProgress, 1);
        SetActive(_initialProgress >= 1);
    }

    void SetActive(bool on) =>
        (_backgroundImage.Fill, _diamondDaubIconImage.Picture) = on ? (_backgroundActive, _diamondDaubIconActive) : (_backgroundInactive, _diamondDaubIconInactive);

    public override Sequence playProgressInitial() => playProgressAfter();

    public override Sequence playProgressAfter()
    {
        float progress = getGameProgress();
        // Comparing floats exactly works here, because the same counts go through the same
        // division.
        if (progress == _lastAnimatedProgress)
            return new();
        // True only on the step that crosses the goal, as from 4 to 5 of 5; with the bonus already
        // reached, the icon isn't lit up again.
        bool reached = progress >= 1 && _lastAnimatedProgress < 1;
        _lastAnimatedProgress = progress;
        Sequence filling = Fill(progress);
        return reached ? filling.Append(Activate()) : filling;
    }

    Sequence Activate() => new Sequence().Append(() =>
    {
        SetActive(true);
        _sparkleBurst.Restart();
    }).Append(_backgroundImage.DOFlashWhite(Light)).Join(_diamondDaubIconImage.DOFlashWhite(Light))
        .Join(_diamondDaubIconImage.Object.ScaleTo(1.2f, Pop)).Insert(Pop, _diamondDaubIconImage.Object.ScaleTo(1, Pop).Ease(Ease.OutSine));

    /// <summary>
    /// Plays the loss only if the round had no bingo, there was progress at the start and the bonus
    /// is on; otherwise the sequence is empty.
    /// </summary>
    public override Sequence playProgressSkip()
    {
        if (_bingoGameInfo!.bingosClaimed.Count > 0 || _initialProgress == 0 || !ProgressStreaks.isBonusActive())
            return new();
        // The icon goes dark only after the bar has run empty, and the flash and the trembling
        // follow that.
        return new Sequence().Owner(this).AppendSound(_sfxStreakEnd).Append(_progressBar.DOFillAmount(0, _progressFillDuration)).Append(() => SetActive(false))
            .Append(_backgroundImage.DOFlashColor(Loss, 0.18f)).Join(Tremble(DisplayContent, _failureVibrationStrength, Tremor));
    }
}
