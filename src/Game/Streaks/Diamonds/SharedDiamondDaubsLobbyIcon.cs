/*
 * Drives the lobby icon for the streak. detectState turns the icon on only if the player meets the
 * streak type's requirement, and StateActive then fills in picture, count, goal and countdown from
 * ProgressStreaks. After a round, setUpProgressCached compares the streak with the count that
 * StreakBalances kept from the start of the game, so that the gain can be shown from the old
 * value. While isBehind holds, StateActive leaves that old value in place.
 */
namespace Ridar;

/// <summary>The way to diamond daubs: how many rounds have been won for them, or that they are on. A streak that the player isn't ready for has none.</summary>
public sealed class SharedDiamondDaubsLobbyIcon : SharedFeatureIconProgress
{
    const string Reminder = Constants.Tutorial.ProgressStreaks.Dialog1;

    [Field] SceneObject _content;
    [Field] Countdown _timeLeft;
    [Field] Text _streakTextBackHalf;
    [Field] Image _image;
    [Field] Picture _unfilledStreakSprite, _filledStreakSprite;

    public override string reminderType => "tooltip";

    public override void detectState()
    {
        VexmorMLNode? requirement = ProgressStreaks.ProgressStreaksTRow?.getVXM("req_ml");
        Await(requirement);
        // Without a running streak the requirement is null, which counts as not met and turns the
        // icon off.
        toState(requirement?.canAfford() == true ? typeof(StateActive) : typeof(StateOff));
    }

    public override void tapOpenModal() => ModalDiamondDaubs.Make();

    public override string getTutorialKey() => Constants.Tutorial.ProgressStreaks.Key;

    public override int getTrayPriority() => ProgressStreaks.ProgressStreaksTRow?.getInt("tray_priority") ?? 0;

    public override bool isIconLocked() => !ProgressStreaks.checkActiveProgressStreaksEvent();

    public override int getUnlockLevel() => (int)(ProgressStreaks.ProgressStreaksTRow?.getVXM("req_ml").targetHuman() ?? 0);

    /// <summary>
    /// The starting flag counts as well, so the tutorial is not ruled out while the server is still
    /// being told of the start and there is no row yet.
    /// </summary>
    public override bool isIconTutorialAvailable() => (ProgressStreaks.ProgressStreaksPRow != null || ProgressStreaks.ProgressStreaksStarting) && base.isIconTutorialAvailable();

    public override string getUnlockDialog() => new StringLocalized(Reminder).value;

    public override string getUnlockTooltipText() => getUnlockDialog();

    public override bool hasUpdate() => base.hasUpdate() && ProgressStreaks.checkActiveProgressStreaksEvent();

    public override void setUpProgressCached()
    {
        cacheLoadData();
        if (_loadData?.playerBalance is not { } balances || ProgressStreaks.ProgressStreaksPRow is not { } streak)
            return;
        int before = balances.Of<StreakBalances>().progressStreaksProgressBefore;
        _endProgressAmount = streak.getInt("progress_streak");
        // With 2 before and 3 now, one point is unconfirmed. A streak that fell from 3 to 0 gives
        // -3, and the method stops below.
        _unconfirmedPoints = _endProgressAmount - before;
        _reachedFinal = _endProgressAmount == ProgressStreaks.getProgressStreakGoal();
        if (_unconfirmedPoints <= 0) // a lost round has left nothing to count from
            return;
        // Sets the text back to the old count without animating.
        _progressTextTween?.setValue(before, PolishingTextTween.AnimationMode.Never);
        openTrayIfAble();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Follows the player's streak rows, and needs a signed-in player.
        Follow(Game.Me!.getRowSet(DiamondDaubs.RowSet));
        setStateDirty();
        setUpProgressCached();
    }

    sealed class StateOff : MonoState<SharedDiamondDaubsLobbyIcon>
    {
        public override void enter(Map? parameters = null) => _m.ShowIn(false, _m._content);
    }

    sealed class StateActive : MonoState<SharedDiamondDaubsLobbyIcon>
    {
        public override void enter(Map? parameters = null)
        {
            _m.ShowIn(true, _m._content);
            // While the count is behind, the icon stays unfilled even if the bonus is already on,
            // so the picture doesn't run ahead of the number.
            bool on = ProgressStreaks.isBonusActive() && !_m.isBehind;
            _m._image.Picture = on ? _m._filledStreakSprite : _m._unfilledStreakSprite;
            // The parent goes off with the text, as a count towards the goal has no meaning once
            // the bonus is on.
            _m._streakTextBackHalf.Object.Parent!.Active = !on;
            if (!_m.isBehind)
                _m._progressTextTween!.setValue(ProgressStreaks.getProgressStreak(), PolishingTextTween.AnimationMode.Never);
            _m._streakTextBackHalf.Value = $"/{ProgressStreaks.getProgressStreakGoal()}";
            // When the time is up the state is marked dirty, so that the icon doesn't go on
            // showing a streak that has ended.
            _m._timeLeft.countTo(ProgressStreaks.ProgressStreaksPRow?.getInt("end_time") ?? 0, _m.setStateDirty);
        }
    }
}
