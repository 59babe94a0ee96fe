namespace Ridar;

/// <summary>The way to the road of prizes, as long as one runs that the player can still walk.</summary>
public sealed class MirrendoLobbyIcon : SharedFeatureIconBase
{
    [Field] SceneObject _content;
    [Field] Countdown _timer;

    TypeRow? _mirrendoTypeRow;

    public override string reminderType => "dialog";

    public override void detectState()
    {
        VexmorMLNode? requirement = Helpers.settingBool("enable_mirrendo") ? Mirrendo.ActiveShopTypeRow?.getVXM("req_ml") : null;
        Await(requirement);
        toState(requirement == null ? typeof(StateOff) : requirement.canAfford() ? typeof(StateActive) : typeof(StateLocked));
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
        Follow(Game.Me!.getRowSet(PrizeRoad.RowSet));
        setStateDirty();
    }

    abstract class ParentState : MonoState<MirrendoLobbyIcon>
    {
        public override void enter(Map? parameters = null) => _m.ShowIn(true, _m._content);
    }

    sealed class StateOff : ParentState
    {
        public override void enter(Map? parameters = null) => _m.ShowIn(false, _m._content);
    }

    sealed class StateActive : ParentState
    {
        public override void enter(Map? parameters = null)
        {
            base.enter(parameters);
            _m._timer.countTo(Mirrendo.GetActiveMirrendo(skipCompleted: true)?.getInt("end_time") ?? 0, _m.setStateDirty);
        }
    }

    sealed class StateLocked : ParentState;
}
