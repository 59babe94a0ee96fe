namespace GameServer;

/// <summary>A step on the road for each round that is won. The first that isn't lets the player fall, who is then out of it.</summary>
sealed class WalkRoad : StreakEffect
{
    protected override void Count(Round round, int boost, bool isWon)
    {
        RuleWorld rules = RulesOf(round);
        if (PrizeRoad.Running(rules, skipCompleted: true) is not { } road || road.Int("start_time") > round.Begun || !PrizeRoad.Counts(rules, road, boost))
            return;
        int steps = road.Int("current_streak");
        if (isWon)
            road.Set("current_streak", steps + 1);
        else if (steps > 0)
        {
            if (road.Int("streak_confirmed") == 0) // would mean that the fall was seen, so the first step is taken for the player
            {
                MirrendoClaim.Pay(road, 1, Call);
                road.Set("streak_confirmed", 1);
            }
            road.Set("previous_streak", steps);
            road.Set("current_streak", 0);
        }
    }
}
