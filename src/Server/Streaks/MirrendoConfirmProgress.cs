/*
 * Parts the others on the road into those who still walk, who stay in the row, and those who have
 * fallen, whom the reply names.
 */
namespace GameServer;

/// <summary>The player looks at the road: who has fallen from it meanwhile?</summary>
sealed class MirrendoConfirmProgress : RoadCommand
{
    protected override void Run(IRuleRow road)
    {
        bool hasEnded = PrizeRoad.HasEnded(road);
        // When the road has ended, the others must pass one step more than the player reached: 4
        // after 3.
        int step = PrizeRoad.Reached(road) + (hasEnded ? 1 : 0);
        // HasFallen draws from a seed made of road and walker, so the answer for a step is the
        // same each time, and who has fallen stays fallen at later steps.
        ILookup<bool, object?> walkers = (road.Value("cached_avatar_ids") as List<object?> ?? [])
            .ToLookup(id => Walkers.HasFallen(Design, road.Int("scheduler_id"), Values.Text(id), step));
        road.Set("cached_avatar_ids", walkers[false].ToList());
        Reply["removed_avatars"] = walkers[true].ToList();
        if (hasEnded && road.Int("streak_confirmed") >= PrizeRoad.Reached(road))
            road.Set("streak_confirmed", 0);
    }
}
