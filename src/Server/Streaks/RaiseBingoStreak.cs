namespace GameServer;

/// <summary>Each round that is won brings the next bonus, up to the last; the first that isn't ends the streak.</summary>
sealed class RaiseBingoStreak : StreakEffect
{
    protected override void Count(Round round, int boost, bool isWon)
    {
        RuleWorld rules = RulesOf(round);
        if (rules.Running(StreakBonuses.RowSet) is { } streak && StreakBonuses.Counts(rules, boost))
            streak.Set("current_streak", isWon ? Math.Min(streak.Int("current_streak") + 1, StreakBonuses.Order(streak).Count) : 0);
    }
}
