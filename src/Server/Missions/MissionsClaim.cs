/*
 * Pays a mission only when the player's row and then its requires rule allow it, and marks it
 * claimed afterwards, so that a second claim is refused.
 */
namespace GameServer;

/// <summary>Pays a finished mission of a group.</summary>
sealed class MissionsClaim : Command
{
    protected override void Run()
    {
        IDesignRow mission = Rules.Design("missions", Int("missionType")) ?? throw new Refusal(ReplyCode.Refused, "there is no such mission");
        // An expiration_time of 0 means no end, and one equal to Now still passes.
        if (Me["missions"].Find(mission.Id) is not { } mine || mine.Int("active") != 1 || mine.Int("claimed") == 1 || mine.Int("expiration_time") is > 0 and var end && end < Now)
            throw new Refusal(ReplyCode.Refused, "the player doesn't have the mission, or has claimed it");
        if (!mission.Rule("requires", Rules).canAfford())
            Refuse("the mission is not finished");
        Reply["paid"] = Pay(mission.Rule("payout", Rules));
        mine["claimed"] = 1;
    }
}
