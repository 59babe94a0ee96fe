/*
 * Shows the first-time missions beside the track of rewards they fill. make lists the missions,
 * hooks each up with Listen and enters StateActive, which fills the track. checkFinalMission runs
 * on opening and after each payout of the track; when nothing is left to claim, it has the server
 * end these missions and hands over to ModalPlayerMissions.
 */
namespace Ridar;

/// <summary>A new player's first missions, and what they bring. When all are done, the daily ones take over.</summary>
public sealed class ModalFTUEMissions : MissionWindow
{
    const string FTUEMissionsEducationPrefabKey = "modal_education_ftue_missions", TutorialKey = "ftue_missions";

    [Field] FTUEMissionsDisplay _missionsDisplay;
    [Field] SceneObject _info;

    public static Task Make(Action<ModalFTUEMissions>? initialization = null, string prefabKey = "modal_ftue_missions") => Make<ModalFTUEMissions>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        _info.Active = Helpers.GetPrefabRow(FTUEMissionsEducationPrefabKey) != null;
        _missionsDisplay.clearMissionsDisplay();
        _missionsDisplay.fillWithFTUEMissions();
        foreach (VuzavoviPlayerMissions mission in _missionsDisplay.getAllVuzavovis())
            Listen(mission);
        toState<StateActive>();
        onClose += static () => ZEMBTutorials.TutorialEnd(TutorialKey, TutorialEnding.Known);
        checkFinalMission(); // the server may have been away at the end
    }

    public void tapEducation() => ModalEducationPanels.Make(prefabkey: FTUEMissionsEducationPrefabKey);

    /// <summary>
    /// The pause that BeforeClaim set ends here, once the track shows the claim. The other missions
    /// then look at their state anew.
    /// </summary>
    protected override void ShowClaim(VuzavoviPlayerMissions mission, Action toBottom) => _ = new Sequence().Owner(this).Append(mission.animateClaim()).Append(() =>
    {
        UpdateMilestones();
        toBottom();
        Resume();
        foreach (VuzavoviPlayerMissions other in _missionsDisplay.getAllVuzavovis())
            if (other != mission)
                other.forceDetectState();
    });

    protected override void AfterPayout() => checkFinalMission();

    /// <summary>Nothing takes the place of rewards that wait here.</summary>
    async void checkFinalMission()
    {
        // One row without a claim is enough to stay: claims of 1, 1 and 0 end here, 1, 1 and 1 go
        // on.
        if (PlayerMissions.FTUEMissionPayoutMilestone.claimable || Game.Me!.getRowSet(PlayerMissions.FTUEMissionsTableName).Any(static row => row.getInt("claims") < 1))
            return;
        Action release = interactabilityPause(0);
        // The window may close during the wait. After a success the pause is kept, so that nothing
        // can be tapped until Ridar has spoken and the window closes.
        if (ModalMessage.TellsRefusal(await new Server.FTUEMissionsEnd()) || IsClosed)
        {
            release();
            return;
        }
        Say("ftue_missions_end_dialogue_1", () =>
        {
            // Set through the initialization, because make reads the flag.
            _ = ModalPlayerMissions.Make(static daily => daily.playFTUEMascot());
            close();
        });
    }

    abstract class ParentState : MonoState<ModalFTUEMissions>;

    sealed class StateLoading : ParentState;

    sealed class StateActive : ParentState
    {
        public override void enter(Map? parameters = null) => _m.FillMilestones(PlayerMissions.FTUEMissionPayoutMilestone);
    }
}
