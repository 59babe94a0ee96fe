/*
 * Finds the achievement by "typeId" and tests its "requires" rule before calling the subclass's
 * Run. The parameterless Run is sealed, so subclasses can't skip these checks and start with an
 * achievement whose rule holds.
 */
namespace GameServer;

/// <summary>About something that the player has achieved.</summary>
abstract class AchievementCommand : Command
{
    protected abstract void Run(DesignRow achievement, Row mine);

    protected sealed override void Run()
    {
        DesignRow achievement = Design["achievements"][Int("typeId")] ?? throw new Refusal(ReplyCode.Refused, "there is no such achievement");
        if (!Rule(achievement["requires"]).canAfford())
            Refuse("the player has not achieved it");
        Run(achievement, Me["achievements"][achievement.Id]);
    }
}
