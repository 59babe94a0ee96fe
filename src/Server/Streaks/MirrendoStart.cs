/*
 * Sets the player at the beginning of a road when its occasion starts, with fresh counters and the
 * others who walk along.
 */
namespace GameServer;

/// <summary>Everybody sets out together.</summary>
sealed class MirrendoStart() : OccasionStart(PrizeRoad.RowSet)
{
    protected override void Begin(Occasion occasion)
    {
        // The key is the road's number and not the occasion's id, so a later occasion can meet the
        // old row. "scheduler_id" tells MirrendoEnd whose row it is.
        Row road = Me[PrizeRoad.RowSet][occasion.Int(PrizeRoad.RowSet)];
        (road["type"], road["current_timeline_id"], road["scheduler_id"]) = (occasion.Int(PrizeRoad.RowSet), Math.Max(1, occasion.Int("timeline")), occasion.Id);
        (road["start_time"], road["end_time"]) = (occasion.Start, occasion.End);
        // The row may still hold the steps of an earlier road.
        foreach (string column in (ReadOnlySpan<string>)["current_streak", "streak_confirmed", "previous_streak", "launch_seen"])
            road[column] = 0;
        // The occasion's id is the seed of the draw, so all players of one design meet the same
        // others.
        road["cached_avatar_ids"] = Walkers.All(Design, occasion.Id);
    }
}
