namespace Ridar;

/// <summary>The way to diamond daubs: how many rounds have been won for them, or that they are on. A streak that the player isn't ready for has none.</summary>
public sealed class SharedDiamondDaubsLobbyIcon : SharedFeatureIconProgress
{
    const string Reminder = Constants.Tutorial.ProgressStreaks.Dialog1;

    [Field] SceneObject _content;
    [Field] Text _timeLeftText, _streakTextProgress, _streakTextBackHalf;
    [Field] Image _image;
    [Field] Picture _unfilledStreakSprite, _filledStreakSprite;

    VexmorMLNode? _eventReq;

    /// <summary>What the last round has brought is still to be shown.</summary>
    bool _waitingForUpdate;

    static VexmorRowSet Streaks => Game.Me!.getRowSet(DiamondDaubs.RowSet);

    public override string reminderType => "tooltip";

    public override void detectState()
    {
        removeListener();
        _eventReq = ProgressStreaks.ProgressStreaksTRow?.getVXM("req_ml");
        if (_eventReq?.canAfford() == true)
        {
            toState<StateActive>();
            return;
        }
        if (_eventReq != null)
        {
            _eventReq.activateEvents(0);
            _eventReq.onProgress += handleFeatureUnlockProgress;
        }
        toState<StateOff>();
    }

    public override void tapOpenModal() => ModalDiamondDaubs.Make();

    public override string getTutorialKey() => Constants.Tutorial.ProgressStreaks.Key;

    public override int getTrayPriority() => ProgressStreaks.ProgressStreaksTRow?.getInt("tray_priority") ?? 0;

    public override bool isIconLocked() => !ProgressStreaks.checkActiveProgressStreaksEvent();

    public override int getUnlockLevel() => (int)(ProgressStreaks.ProgressStreaksTRow?.getVXM("req_ml").targetHuman() ?? 0);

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
        _progressTextTween?.setValue(before, PolishingTextTween.AnimationMode.Never);
        _endProgressAmount = streak.getInt("progress_streak");
        _unconfirmedPoints = _endProgressAmount - before;
        _reachedFinal = _endProgressAmount == ProgressStreaks.getProgressStreakGoal();
        if (_unconfirmedPoints <= 0)
            return;
        _waitingForUpdate = true;
        openTrayIfAble();
    }

    public override Sequence animateProgressSetUp() => animateProgress(() =>
    {
        _waitingForUpdate = false;
        detectState();
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        Streaks.OnFrameAfterChange += setStateDirty;
        setStateDirty();
        setUpProgressCached();
    }

    protected override void OnDestroy()
    {
        Streaks.OnFrameAfterChange -= setStateDirty;
        removeListener();
        base.OnDestroy();
    }

    void handleFeatureUnlockProgress(VexmorML requirement)
    {
        if (requirement.canAfford())
            setStateDirty();
    }

    void removeListener()
    {
        _eventReq?.dispose();
        _eventReq = null;
    }

    abstract class ParentState : MonoState<SharedDiamondDaubsLobbyIcon>;

    sealed class StateOff : ParentState
    {
        public override void enter(Map? parameters = null)
        {
            _m._layoutElement?.Ignore = true;
            _m._content.Active = false;
        }

        public override void exit()
        {
            base.exit();
            _m._layoutElement?.Ignore = false;
        }
    }

    sealed class StateActive : ParentState
    {
        TickingTimer _timer = null!;

        public override void enter(Map? parameters = null)
        {
            _m._content.Active = true;
            bool on = ProgressStreaks.isBonusActive() && !_m._waitingForUpdate;
            _m._image.Picture = on ? _m._filledStreakSprite : _m._unfilledStreakSprite;
            _m._streakTextProgress.Object.Active = _m._streakTextBackHalf.Object.Active = !on;
            if (!_m._waitingForUpdate)
                _m._streakTextProgress.Value = Values.Text(ProgressStreaks.getProgressStreak());
            _m._streakTextBackHalf.Value = $"/{ProgressStreaks.getProgressStreakGoal()}";
            _timer = new(1, updateTimer);
            updateTimer();
        }

        public override void exit()
        {
            base.exit();
            _timer.dispose();
        }

        void updateTimer()
        {
            if (ProgressStreaks.ProgressStreaksPRow is { } streak)
                _m._timeLeftText.Value = Helpers.TimeToHuman(streak.getInt("end_time") - ServerTime.Now);
            else
                _m.setStateDirty();
        }
    }
}
