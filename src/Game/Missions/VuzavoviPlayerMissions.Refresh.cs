/*
 * Swaps a claimed daily mission for another within the same entry. Refresh is reached in two ways:
 * from tapRefresh, where the player pays and the cost is checked, and from the countdown of
 * StateClaimed, where it is free. Both get the id of the next mission from the server and hand its
 * row to setMission, which chooses the state anew.
 */
namespace Ridar;

// Another daily mission takes the place of a claimed one: after a while, or at once for a price.
public sealed partial class VuzavoviPlayerMissions
{
    /// <summary>
    /// The number of the setting that holds the wait, not the wait itself.
    /// </summary>
    const int WaitSetting = 208;
    const float TurnTime = 0.25f;

    [Field] MLDisplay? _refreshCostDisplay;
    [Field] Countdown? _cooldownText;

    public void tapRefresh()
    {
        if (!_isBusy)
            IHelpsToPay.For(missionTypeRow.getVXM("refresh_ml"), () => Refresh(checkCost: true), null);
    }

    async void Refresh(bool checkCost)
    {
        SetBusy(true);
        ServerRequest reply = await new Server.MissionsDailyRefresh(missionTypeRow.id, checkCost);
        if (!Exists(this))
            return;
        SetBusy(false);
        if (!reply.wasSuccessful)
        {
            // Only a player who wanted to pay is told. The free refresh was started by the
            // countdown, so its failure stays silent.
            if (checkCost)
                _ = ModalMessage.Refuse(new("No other missions today. New ones come tomorrow!"));
            return;
        }
        VexmorRow next = Game.Me!.getRowSet(PlayerMissions.DailyMissionsTableName).getOrCreate(Values.Int(reply.parsed!["new_mission_id"]));
        // The entry folds to no height, takes the new mission while nothing of it can be seen, and
        // unfolds again.
        _ = new Sequence().Owner(this)
            .Append(_content.ScaleTo(new System.Numerics.Vector3(0, 1, 1), TurnTime).Ease(Ease.InQuad))
            .Append(() => setMission(next))
            .Append(_content.ScaleTo(1, TurnTime).Ease(Ease.OutBack));
    }

    /// <summary>A claimed daily mission, until the next one comes.</summary>
    sealed class StateClaimed : ParentState
    {
        public override void enter(Map? parameters = null)
        {
            // A claim at 1000 with a wait of 600 is due at 1601. If the day ends at 5000, the
            // countdown runs to 1601 and then refreshes. If it ends at 1500, the countdown runs to
            // 1500 and asks for nothing, as the new day comes before the mission is due.
            int due = _m.missionRow.getInt("last_claim_time") + Helpers.settingInt(WaitSetting) + 1, newDay = PlayerMissions.getNextDailyExpiryDate();
            _m._cooldownText?.countTo(Math.Min(due, newDay), due < newDay ? () => _m.Refresh(checkCost: false) : null);
            if (_m.missionTypeRow.hasColumn("refresh_ml"))
                _m._refreshCostDisplay?.fillDisplay(_m.missionTypeRow.getVXM("refresh_ml"));
        }
    }
}
