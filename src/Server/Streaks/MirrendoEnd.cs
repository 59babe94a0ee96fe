namespace GameServer;

/// <summary>Who didn't look at the road again has the prizes of the last steps all the same.</summary>
sealed class MirrendoEnd() : OccasionEnd(PrizeRoad.RowSet)
{
    protected override void Settle(Occasion occasion)
    {
        if (Me[PrizeRoad.RowSet].Find(occasion.Int(PrizeRoad.RowSet)) is not { } mine || mine.Int("scheduler_id") != occasion.Id ||
            Rules.Wrap(mine) is var road && PrizeRoad.IsLost(road))
            return;
        List<object?> paid = [];
        for (int step = road.Int("streak_confirmed") + 1; step <= PrizeRoad.Reached(road); step++)
            paid.AddRange(MirrendoClaim.Pay(road, step, Call));
        road.Set("streak_confirmed", PrizeRoad.Reached(road));
        Tell(occasion, paid);
    }
}
