namespace Ridar;

/// <summary>The way to the road of prizes, as long as one runs that the player can still walk.</summary>
public sealed class MirrendoLobbyIcon : SharedFeatureIconBase
{
    [Field] SceneObject _content;
    [Field] Text _timerText;

    VexmorMLNode? _eventReq;
    TypeRow? _mirrendoTypeRow;

    static VexmorRowSet Roads => Game.Me!.getRowSet(PrizeRoad.RowSet);

    public override string reminderType => "dialog";

    public override void detectState()
    {
        removeListener();
        if (Mirrendo.ActiveShopTypeRow is not { } road || !Helpers.settingBool("enable_mirrendo"))
        {
            toState<StateOff>();
            return;
        }
        _eventReq = road.getVXM("req_ml");
        toState(_eventReq.canAfford() ? typeof(StateActive) : typeof(StateLocked));
    }

    public override void tapOpenModal() => ModalMirrendo.Make();

    public override string getTutorialKey() => Constants.Tutorial.Mirrendo.Key;

    public override int getTrayPriority() => _mirrendoTypeRow?.getInt("tray_priority") ?? 0;

    public override bool isIconLocked() => _mirrendoTypeRow?.getVXM("req_ml").canAfford() != true;

    public override int getUnlockLevel() => (int)(_mirrendoTypeRow?.getVXM("req_ml").targetHuman() ?? 0);

    public override bool isIconTutorialAvailable() => (Mirrendo.GetActiveMirrendo(skipCompleted: true) != null || Mirrendo.MirrendoStarting) && base.isIconTutorialAvailable();

    public override string getUnlockDialog() => new StringLocalized(Constants.Tutorial.Mirrendo.Dialog1).value;

    public override string getUnlockTooltipText() => getUnlockDialog();

    protected override void OnCreate()
    {
        base.OnCreate();
        _mirrendoTypeRow = TypeSelect.Select(PrizeRoad.RowSet, 1);
        Roads.OnFrameAfterChange += setStateDirty;
        setStateDirty();
    }

    protected override void OnDestroy()
    {
        Roads.OnFrameAfterChange -= setStateDirty;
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

    abstract class ParentState : MonoState<MirrendoLobbyIcon>
    {
        public override void enter(Map? parameters = null) => _m._content.Active = true;
    }

    sealed class StateOff : ParentState
    {
        public override void enter(Map? parameters = null)
        {
            _m._content.Active = false;
            _m._layoutElement?.Ignore = true;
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
            base.enter(parameters);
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
            if (Mirrendo.GetActiveMirrendo(skipCompleted: true) is { } road)
                _m._timerText.Value = Helpers.TimeToHuman(road.getInt("end_time") - ServerTime.Now);
            else
                _m.setStateDirty();
        }
    }

    sealed class StateLocked : ParentState
    {
        public override void enter(Map? parameters = null)
        {
            base.enter(parameters);
            _m._eventReq!.activateEvents(0);
            _m._eventReq.onProgress += _m.handleFeatureUnlockProgress;
        }
    }
}
