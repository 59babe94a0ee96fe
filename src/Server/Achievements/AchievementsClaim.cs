/*
 * Pays an achievement's "payout_ml" rule after the base class has checked the requirement;
 * "claimed" in the player's row makes a second claim refuse.
 */
namespace GameServer;

/// <summary>Pays for an achievement, once.</summary>
sealed class AchievementsClaim : AchievementCommand
{
    protected override void Run(DesignRow achievement, Row mine)
    {
        if (mine.Int("claimed") == 1)
            Refuse("it was claimed before");
        mine["claimed"] = 1;
        Reply["paid"] = Pay(Rule(achievement["payout_ml"]));
    }
}
