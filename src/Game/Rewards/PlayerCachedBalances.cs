namespace Ridar;

/// <summary>What the player had before a round was paid, so that screens can show how it grew.</summary>
public sealed class PlayerCachedBalances
{
    public int progressStreaksProgressBefore { get; private set; }
    public int tokenBalance { get; private set; }
    public int xpBalance { get; private set; }
    public int powerupBalance { get; private set; }
    public int playerLevel { get; private set; }

    /// <summary>The share of the way to the next level.</summary>
    public float playerLevelProgress { get; private set; }

    public void cacheStartGame() => progressStreaksProgressBefore = ProgressStreaks.getProgressStreak();

    public void cacheEndGameBeforeProcess()
    {
        User me = Game.Me!;
        tokenBalance = me.getRowSet("currencies").getOrCreate(Constants.Currencies.BingoToken).getInt("amount");
        xpBalance = me.getRowSet("currencies").getOrCreate(Constants.Currencies.PlayerXP).getInt("amount");
        powerupBalance = me.getRowSet("power_ups").Sum(static row => row.getInt("amount"));
        PayoutsMilestones levels = PayoutsMilestones.Get(Constants.PayoutsMilestones.PlayerLevel);
        levels.updateMilestoneTargets();
        (playerLevel, playerLevelProgress) = levels.nextApproachingMilestone is { } next ? (next.number, next.progressPercent) : (levels.lastClaimedMilestone?.number ?? 0, 1);
    }
}
