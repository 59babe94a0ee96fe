/*
 * Shows after a round how the streak has changed, with a figure that grows by level and a bar
 * filled by the share of the full streak. Begin stores the streak before the round's result and
 * must run first, since the play methods compare with it. playProgressInitial shows the first
 * result, playProgressAfter a later change, and playProgressSkip the loss. getGameProgress
 * supplies the level for the gains and for the tooltip.
 */
using System.Numerics;

namespace Ridar;

/// <summary>The bingo streak: its figure grows with each game, and is lost with a round without a bingo.</summary>
public sealed class VuzavoviLuckyShotPostgameProgressBingoStreak : AbstractLuckyShotProgressBar
{
    const float Jump = 0.25f, Tremor = 0.09f;

    [Field] AnimationSequenceSkeleton _tindrelAnimation;
    [Field] SceneObject _tindrelTransform, _contentTransform, _offScreenAnchorLeft, _offScreenAnchorRight, _onScreenAnchor;
    [Field] Shape _backgroundImage;

    /// <summary>How large the figure is, by the length of the streak.</summary>
    [Field] List<float> _tindrelScales;
    [Field] Particles _sparkleBurst;
    [Field] float _failureVibrationStrength = 3;
    [Field] Sound _sfxStreakUpdate, _sfxStreakEnd;

    /// <summary>
    /// The streak at Begin, and the level last handled by a play method. The second keeps
    /// playProgressAfter from repeating a step already shown.
    /// </summary>
    int _initialProgress, _oldProgress;

    public override bool isAvailable() => _bingoGameInfo != null && BingoStreaks.doesGameContributeToStreak(_bingoGameInfo.boostLevel);

    public override int lostOpportunity => Constants.LostOpportunity.TindrelGame;

    public override bool isAtStake => isShown && BingoStreaks.getCurrentStreak() >= 1;

    public override TooltipBase? Warn(SceneObject mouth)
    {
        TooltipTitleML? bubble = Say("bingo_streak_lost_op", BingoStreaks.getStreakStartBonusesAsML(), mouth, "tooltip_prefab_bingo_streak_lost_opportunity");
        bubble?.pulseVuzavovis();
        bubble?.disableTargetTexts();
        return bubble;
    }

    /// <summary>
    /// A round adds one game at most, however many bingos it had: a streak of 2 with three bingos
    /// gives 3. Callers need _bingoGameInfo to be set.
    /// </summary>
    protected override float getGameProgress() => BingoStreaks.getCurrentStreak() + (_bingoGameInfo!.bingosClaimed.Count > 0 ? 1 : 0);

    protected override void Begin()
    {
        _progressBar.fillAmount = 0;
        _initialProgress = BingoStreaks.getCurrentStreak();
        _tindrelAnimation.skeleton.Skin = BingoStreaks.useAltPowerUps ? BingoStreaks.AlternativeTheme : null;
        // Without a streak the empty pose plays once; otherwise the figure idles in a loop.
        _tindrelAnimation.skeleton.Play(_initialProgress == 0 ? "empty" : "idle", loop: _initialProgress > 0);
        ScaleFor(_initialProgress);
    }

    /// <summary>
    /// Levels beyond the list keep the largest index: with 4 scales, level 6 uses index 3.
    /// </summary>
    void ScaleFor(int level) => _tindrelAnimation.Object.Scale = new(_tindrelScales[Math.Clamp(level, 0, _tindrelScales.Count - 1)]);

    public override Sequence playProgressInitial()
    {
        int level = _oldProgress = (int)getGameProgress();
        // A new level with a scale of its own makes the figure grow. Otherwise a level above 0
        // only fills the bar, and level 0 plays nothing.
        return level != _initialProgress && IsShown(level) ? Grow(level) : level > 0 ? Fill(Share(level)) : new();
    }

    public override Sequence playProgressAfter()
    {
        int level = (int)getGameProgress();
        if (level == _oldProgress || !IsShown(level))
            return new();
        _oldProgress = level;
        return Grow(level);
    }

    /// <summary>
    /// With 4 scales, levels 0 to 3 pass. Level 4 would look like level 3 through the clamp, so the
    /// figure doesn't leave and return for it.
    /// </summary>
    bool IsShown(int level) => level < _tindrelScales.Count;

    /// <summary>
    /// The cast avoids whole-number division, so 2 of 5 gives 0.4 and not 0. The lower bound of 1
    /// avoids dividing by zero when no streak runs and MaxStreak is 0.
    /// </summary>
    static float Share(int level) => level / (float)Math.Max(1, BingoStreaks.MaxStreak);

    /// <summary>The figure leaves to the left, and comes back from the right as the next larger one.</summary>
    Sequence Grow(int level) => new Sequence().Owner(this).AppendSound(_sfxStreakUpdate)
        .Append(_tindrelTransform.FlyXTo(_offScreenAnchorLeft.WorldPosition.X, Jump).Ease(Ease.InCubic))
        .Append(() =>
        {
            _tindrelAnimation.skeleton.Play("intro", mix: 0);
            _tindrelAnimation.skeleton.Queue("idle", loop: true);
            // Size and position change while the figure is off to the left, so neither jump is
            // seen on screen.
            ScaleFor(level);
            _tindrelTransform.WorldPosition = _tindrelTransform.WorldPosition with { X = _offScreenAnchorRight.WorldPosition.X };
            // This flight runs outside the sequence, which therefore waits for another Jump before
            // the sparkles and the fill.
            _tindrelTransform.FlyXTo(_onScreenAnchor.WorldPosition.X, Jump).Ease(Ease.OutCubic);
        })
        .AppendInterval(Jump).Append(_sparkleBurst.Restart).Append(Fill(Share(level)));

    public override Sequence playProgressSkip()
    {
        // Nothing is lost if the round had a bingo or if there was no streak to begin with.
        if (_bingoGameInfo!.bingosClaimed.Count > 0 || _initialProgress == 0)
            return new();
        return new Sequence().Owner(this).AppendSound(_sfxStreakEnd)
            .Append(() => _tindrelAnimation.skeleton.Play("outro"))
            .Append(_progressBar.DOFillAmount(0, _progressFillDuration)).Join(_backgroundImage.DOFlashColor(Loss, 0.5f).Ease(Ease.InCubic))
            .Insert(_progressFillDuration, Tremble(_contentTransform, _failureVibrationStrength, Tremor));
    }

    /// <summary>What the next round would begin with.</summary>
    public override void tapTooltip()
    {
        // This round's bingo is counted already: a streak of 2 with a bingo lists the bonuses of
        // the first 3 games.
        VexmorML bonuses = BingoStreaks.getStreakStartBonusesAsML((int)getGameProgress());
        TooltipFactory.CreateTooltipTitleML(
            new StringLocalized(bonuses.tokens.Count > 0 ? "tooltip_bingo_streak_progress_bonuses" : "tooltip_bingo_streak_progress_bonuses_none").value,
            bonuses, TooltipAnchor, _tooltipOrientation, prefabKey: "tooltip_prefab_bingo_streak_vuzavovi");
    }
}
