namespace GameServer;

/// <summary>The player was shown how long the streak is by now.</summary>
sealed class BingoStreaksConfirm() : StreakSeen(StreakBonuses.RowSet, "streak_confirmed")
{
    protected override void See(IRuleRow streak) => streak.Set("streak_confirmed", streak.Int("current_streak"));
}
