namespace GameServer;

/// <summary>A step on the road for each round that is won. The first that isn't lets the player fall, who is then out of it.</summary>
sealed class WalkRoad : StreakEffect
{
    protected override void Count(Round round, int boost, bool isWon)
    {
        if (PrizeRoad.Running(Rules, skipCompleted: true) is not { } road || road.Int("start_time") > round.Begun || !PrizeRoad.Counts(Rules, road, boost))
            return;
        int steps = road.Int("current_streak");
        if (isWon)
            road.Set("current_streak", steps + 1);
        else if (road.Int("streak_confirmed") > 0) // nobody falls who was never seen on the road
        {
            road.Set("previous_streak", steps);
            road.Set("current_streak", 0);
        }
    }
}
