namespace Ridar;

/// <summary>The way to the race while one runs. A dot says that a prize waits at its finish.</summary>
public sealed class SharedSkelpinLobbyIcon : SharedFeatureIconBase
{
    [Field] SceneObject _content, _redDot;
    [Field] Countdown _timeLeftText;

    static VexmorMLNode? Requirement => Skelpin.SkelpinTypeRow?.getVXM("req_ml");

    public override SceneObject? alert => _redDot;

    public override void detectState()
    {
        VexmorRow race = Skelpin.SkelpinRow!;
        bool isOn = race.getInt("start_time") <= ServerTime.Now && ServerTime.Now < Skelpin.EndTime;
        Await(isOn ? Requirement : null);
        toState(!isOn || isIconLocked() && Helpers.settingBool("hide_skelpin_while_locked") ? typeof(StateOff) : isIconLocked() ? typeof(StateLocked) : typeof(StateActive));
    }

    /// <summary>The player's racer is at the finish.</summary>
    public static bool canClaimReward => Skelpin.Cup is { } cup && TournamentSync.FindCurrentTournamentWithId(Skelpin.ActiveTournamentId)?.join?.score >= cup.getInt("max_score");

    public override void tapOpenModal() => ModalSkelpin.Make(modal => modal.onClose += setStateDirty);

    public override bool isIconLocked() => Requirement?.canAfford() != true;

    public override int getUnlockLevel() => (int)(Requirement?.targetHuman() ?? 0);

    protected override void OnCreate()
    {
        base.OnCreate();
        Follow(Game.Me!.getRowSet("skelpin"));
        setStateDirty();
    }

    abstract class ParentState : MonoState<SharedSkelpinLobbyIcon>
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
            _m._redDot.Active = canClaimReward;
            _m._timeLeftText.countTo(Skelpin.EndTime, _m.setStateDirty);
        }
    }

    sealed class StateLocked : ParentState;
}
