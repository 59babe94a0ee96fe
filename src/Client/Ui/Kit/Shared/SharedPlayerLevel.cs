/*
 * Draws the level and the progress bar from the player-level milestones. OnCreate fetches them,
 * draws if asked to, and calls initialize; from then on a change of the milestone row or of the
 * progress marks the data dirty, and handleDirtyUpdate draws anew. The methods that return a
 * Sequence let a caller animate the bar and the text instead. Images and texts are optional, and a
 * missing one is passed over.
 */
namespace Ridar;

/// <summary>The player's level, and how far the next one is.</summary>
public sealed class SharedPlayerLevel : MonoShared
{
    [Field] PolishingTextTween? _playerLevelText;
    [Field] Image? _progressFill;
    [Field] bool _setDisplayOnStart = true, _setDisplayFillOnStart = true;
    [Field] Image? _imageEnd;

    /// <summary>The level that the player has, where the other text says the one to come.</summary>
    [Field] PolishingTextTween? _playerLevelCurrentText;
    [Field] bool _showNextLevel;

    PayoutsMilestones? _milestones;
    VexmorMLNode? _progress;

    public void updateLevelDisplay()
    {
        if (_milestones == null)
            return;
        _milestones.updateMilestoneTargets();
        (int number, float progress) = Current();
        // If the next milestone is number 5, this shows 5, or 6 with _showNextLevel; once none is
        // left, the last claimed number stands without the extra one.
        ShowLevel(number + (_showNextLevel && _milestones.nextApproachingMilestone != null ? 1 : 0), PolishingTextTween.AnimationMode.Never);
        if (_progressFill != null && _setDisplayFillOnStart)
            _progressFill.Filled = progress;
        _playerLevelCurrentText?.setValue(Game.Me!.playerLevel, PolishingTextTween.AnimationMode.Always);
    }

    public Sequence flashBarWhite() => new Sequence().Append(_progressFill?.DOFlashWhite(1) ?? default);

    /// <summary>Flashes and is empty.</summary>
    public Sequence resetProgressBar() => flashBarWhite().Append(_imageEnd?.DOFlashWhite(1) ?? default).Append(Empty);

    /// <summary>
    /// With no next milestone Current gives progress 1, so the bar fills and is then emptied.
    /// </summary>
    public Sequence setProgressCurrent()
    {
        (int number, float progress) = Current();
        return setProgressCustom(number, progress);
    }

    public Sequence setProgressCustom(int level, float progress, bool animate = true)
    {
        int shown = _showNextLevel ? level + 1 : level;
        if (!animate)
            return new Sequence().Append(() =>
            {
                if (_progressFill != null)
                    _progressFill.Filled = progress;
                _playerLevelText?.overrideText(Values.Text(shown));
            });
        Sequence filling = new Sequence().Append(_progressFill?.FillTo(progress, 0.5f) ?? default);
        // A full bar is emptied before the text changes: level 4 with progress 1 and
        // _showNextLevel fills for half a second, drops to 0, and then reads 5.
        if (progress >= 1)
            filling.Append(Empty);
        return filling.Append(() => ShowLevel(shown, PolishingTextTween.AnimationMode.Always));
    }

    public void setCurrentLevel(int level) => _playerLevelCurrentText?.setValue(level, PolishingTextTween.AnimationMode.Always, duration: 0);

    (int Number, float Progress) Current() => _milestones?.nextApproachingMilestone is { } next ? (next.number, next.progressPercent)
        : (_milestones?.lastClaimedMilestone?.number ?? 0, 1);

    void ShowLevel(int level, PolishingTextTween.AnimationMode mode) => _playerLevelText?.setValue(level, mode);

    void Empty()
    {
        if (_progressFill != null)
            _progressFill.Filled = 0;
    }

    protected override void OnCreate()
    {
        if (Game.Me == null)
            return;
        _milestones = PayoutsMilestones.Get(Constants.PayoutsMilestones.PlayerLevel);
        if (_setDisplayOnStart)
            updateLevelDisplay();
        // Comes after _milestones is set, because addListeners uses it without a null check.
        initialize();
    }

    protected override void addListeners()
    {
        _milestones!.vexmorRow.OnFrameAfterChange += setDirtyData;
        // Listens on a clone of its own, so that removeListeners can dispose of that and leave the
        // milestone's node alone.
        _progress = _milestones.progressML.getClone();
        _progress.activateEvents(0);
        _progress.onProgress += setDirtyData;
    }

    protected override void removeListeners()
    {
        _milestones!.vexmorRow.OnFrameAfterChange -= setDirtyData;
        _progress?.dispose();
    }

    protected override void handleDirtyUpdate() => updateLevelDisplay();
}
