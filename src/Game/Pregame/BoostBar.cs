/*
 * Shows one boost level as locked or open, with icons for the streak and prize road that rounds
 * there count towards. init gives it its level and updateBar works out lock and icons from the
 * rules, so updateBar has to run again when those change. Taps read the flags that updateBar
 * stored last, while whether the level is open is checked afresh.
 */
namespace Ridar;

/// <summary>One level on the scale of boosts: whether it is open, and what rounds at that level count for.</summary>
public sealed class BoostBar : Component
{
    [Field] SceneObject _lock;
    [Field] SceneObject? _streakIcon, _mirrendoIcon, _bothStreakRoadIcon;

    /// <summary>Whether its bubble tells of puzzle pieces too.</summary>
    [Field] bool _displayPuzzlePieces;
    [Field] Group _canvasGroup;
    [Field] StringLocalized _puzzleStringKey = new("");
    [Field] SceneObject? _toolTipOrigin;
    [Field] AnimationSequenceSkeleton _lockAnimation;
    [Field] Sound? _unlockSfx, _toolTipSfx;

    TypeRow? _boostLevel;
    bool _streakActive, _mirrendoActive;

    public int boostId => _boostLevel?.id ?? 0;

    /// <summary>
    /// Needs a level, so callers check _boostLevel for null first.
    /// </summary>
    bool IsOpen => _boostLevel!.Rule("req_ml", RuleWorld.Instance).canAfford();

    public void init(TypeRow boostLevel)
    {
        _boostLevel = boostLevel;
        updateBar();
    }

    public void updateBar()
    {
        // Before init there is no level, and an update then changes nothing.
        if (_boostLevel == null)
            return;
        bool open = IsOpen;
        _lock.Active = !open;
        _streakActive = open && StreakBonuses.Counts(RuleWorld.Instance, boostId);
        _mirrendoActive = open && PrizeRoad.Counts(RuleWorld.Instance, boostId);
        // A streak that counts at every level sets none apart, so it is not marked here.
        if (StreakBonuses.CountEverywhere(RuleWorld.Instance))
            _streakActive = false;
        // At most one of the three icons shows: with both flags set, only the combined one does.
        _streakIcon?.Active = _streakActive && !_mirrendoActive;
        _mirrendoIcon?.Active = _mirrendoActive && !_streakActive;
        _bothStreakRoadIcon?.Active = _streakActive && _mirrendoActive;
    }

    /// <summary>Says what rounds at this level count for; nothing on a level above the chosen one.</summary>
    public void tapBoostBar()
    {
        // Inside the pregame window a puzzle must also be sought in the chosen room; elsewhere the
        // field alone decides.
        bool hasPieces = _displayPuzzlePieces && (Object.GetAbove<ModalPregame1>() is not { } choice || PuzzleData.Sought(choice.bingoRoomParent) != null);
        // Only full opacity will do, so a dimmed bar, or one still fading, ignores the tap.
        if (_boostLevel != null && IsOpen && _canvasGroup.Alpha == 1 && (_streakActive || _mirrendoActive || hasPieces))
            TooltipFactory.CreateTooltipBoostInfo(_streakActive, _mirrendoActive, hasPieces, hasPieces ? _puzzleStringKey.value : "", Object);
    }

    public void playUnlockToolTip(string key)
    {
        SoundPlayer.PlaySoundClip(_toolTipSfx);
        TooltipFactory.CreateTooltipText(new StringLocalized(key).value, _toolTipOrigin ?? Object, TooltipBase.Orientation.NorthEast, duration: 3);
    }

    public Sequence playUnlockAnimation()
    {
        // The sound and the hiding of the lock happen at the call itself; the returned sequence
        // only carries the opening animation and then hides it.
        SoundPlayer.PlaySoundClip(_unlockSfx);
        _lock.Active = false;
        _lockAnimation.Object.Active = true;
        return _lockAnimation.play("open").Append(() => _lockAnimation.Object.Active = false);
    }
}
