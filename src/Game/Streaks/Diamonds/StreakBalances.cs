namespace Ridar;

/// <summary>How long the player's progress streak was.</summary>
public sealed class StreakBalances : BalancesBefore
{
    public int progressStreaksProgressBefore { get; private set; }

    public override void cacheStartGame() => progressStreaksProgressBefore = ProgressStreaks.getProgressStreak();
}
