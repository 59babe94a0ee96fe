namespace Common;

/// <summary>When the rooms of an event let players in: those with a pass at once, the others a little later.</summary>
public static class EventDoors
{
    /// <summary>When everybody may go in.</summary>
    public static int PublicFrom(IDesignRow group, IRuleRow mine) => Number(mine, "start_time") + group.Int("pass_preview_duration");

    public static bool AreOpen(IRuleWorld world, IDesignRow group, IRuleRow mine) =>
        Number(mine, "start_time") <= world.Now && world.Now < Number(mine, "end_time") && (PublicFrom(group, mine) <= world.Now || PassTrack.IsOwned(world.Player, world.Now));

    static int Number(IRuleRow row, string column) => Values.IntOrZero(row.Value(column));
}
