namespace Common;

/// <summary>When a group of missions begins anew, for the game that asks for it and the server that does it.</summary>
public static class MissionRollover
{
    const int Never = -1;

    /// <summary>The time that the group begins anew from, when that is due; otherwise null.</summary>
    public static int? Due(IRuleWorld world, IDesignRow group, int lastReset)
    {
        int interval = group.Int("sync_interval");
        if (interval == Never || !group.Rule("req_ml", world).canAfford())
            return null;
        switch (Values.Text(group.Value("rollover_behaviour")))
        {
            case "Relative":
                return world.Now > lastReset + interval ? world.Now : null;
            case "Calendar":
                int boundary = world.Now / Seconds.Day * Seconds.Day + (int)Math.Round(Values.Double(group.Value("reset_offset") ?? 0));
                while (boundary > world.Now)
                    boundary -= Seconds.Day;
                return lastReset + interval <= boundary ? boundary : null;
            default:
                return null;
        }
    }
}
