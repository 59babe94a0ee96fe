/*
 * Pays a first mission that is active, unclaimed and fulfilled, marks it as claimed and has
 * FirstMissions give the next one.
 */
namespace GameServer;

/// <summary>Pays one of the first missions.</summary>
sealed class FtueMissionsClaim : Command
{
    protected override void Run()
    {
        IDesignRow mission = Rules.Design(FirstMissions.Table, Int("missionType")) ?? throw new Refusal(ReplyCode.Refused, "there is no such mission");
        if (Me[FirstMissions.Table].Find(mission.Id) is not { } mine || mine.Int("active") != 1 || mine.Int("claims") > 0 || !mission.Rule("req_ml", Rules).canAfford())
            throw new Refusal(ReplyCode.Refused, "the mission is not finished, or was claimed");
        Reply["paid"] = Pay(mission.Rule("payout_ml", Rules));
        mine["claims"] = 1;
        // Comes after the claim is set: Advance passes a claimed mission even if its requirement
        // no longer holds.
        new FirstMissions(Call).Advance();
    }
}
