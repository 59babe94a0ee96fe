namespace GameServer;

/// <summary>The player was told of an achievement that waits to be claimed.</summary>
sealed class AchievementsToasted : AchievementCommand
{
    protected override void Run(DesignRow achievement, Row mine) => mine["toasted"] = 1;
}
