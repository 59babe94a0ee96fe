namespace GameServer;

/// <summary>
/// Rounds that are won lead to diamond daubs, with a small prize here and there, which the reply names. Only who has them can lose
/// them, and then begins anew.
/// </summary>
sealed class CollectDiamonds : StreakEffect
{
    protected override void Count(Round round, int boost, bool isWon)
    {
        RuleWorld rules = RulesOf(round);
        if (rules.Running(DiamondDaubs.RowSet) is not { } streak || !DiamondDaubs.Counts(rules, boost) ||
            DiamondDaubs.Timeline(rules, streak) is not { } timeline || isWon == (streak.Int("bonus_active") == 1))
            return;
        int step = isWon ? streak.Int("progress_streak") + 1 : 0;
        streak.Set("progress_streak", step);
        if (!isWon)
            streak.Set("boost_animation_played", 0);
        streak.Set("bonus_active", isWon && step >= timeline.Int("progress_streak_length") ? 1 : 0);
        if (isWon && DiamondDaubs.Prize(rules, timeline, step) is { } prize)
            Reply["progress_streak_paid"] = Pay(prize.Rule("payout_ml", Rules));
    }
}
