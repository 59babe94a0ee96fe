namespace Common;

/// <summary>
/// The bingo pass, to the game and the server alike: a track of rewards for everybody, and a premium one for who buys the pass. There
/// are three kinds, of which one runs for the player at a time: their first, the one of three passes in a row, and the classic one.
/// </summary>
public static class PassTrack
{
    const string Tracks = "payouts_milestones";
    const int ThreeInARow = 45, SecondVersionSetting = 242;

    /// <summary>All pairs of tracks, the first that runs goes before the others.</summary>
    public static readonly IReadOnlyList<(int Premium, int Basic)> Pairs = [(47, 46), (ThreeInARow, 44), (3, 2)];

    /// <summary>The tracks that points count for now; zeros when no pass runs.</summary>
    public static (int Premium, int Basic) Running(IRuleWorld world)
    {
        foreach ((int premium, int basic) in Pairs)
            if (world.Now < Int(Row(world, premium), "end_time") && (premium != ThreeInARow || HasSecondVersion(world)))
                return (premium, basic);
        return default;
    }

    public static bool IsOwned(IRuleOwner player, int now) =>
        player.Rows(Tracks)?.All.Any(row => Int(row, "premium_active") == 1 && Int(row, "end_time") >= now) == true;

    /// <summary>Whether passes of the second kind are in use.</summary>
    public static bool HasSecondVersion(IRuleWorld world) => world.Design("settings", SecondVersionSetting)?.Int("value") > 0;

    /// <summary>All three of them, which are sold together.</summary>
    public static bool IsBundle(IRuleWorld world) => Running(world).Premium == ThreeInARow && Int(Row(world, ThreeInARow), "has_bundle_pass") > 0;

    /// <summary>Which of the three it is time for, when that is another one than the player has; 0 when it isn't.</summary>
    public static int NextInARow(IRuleWorld world)
    {
        IRuleRow mine = Row(world, ThreeInARow);
        if (world.Now >= Int(mine, "end_time"))
            return 0;
        int current = Int(mine, "current_pass"), next = current;
        while (next is 1 or 2 && world.Now >= Int(mine, $"pass_{next}_end_time") && world.Now >= Int(mine, $"pass_{next + 1}_start_time"))
            next++;
        return next > current ? next : 0;
    }

    /// <summary>When the pass ends that a premium track's row is about; of three in a row, the one that runs.</summary>
    public static int EndTime(IRuleRow track, int now) =>
        Int(track, "current_pass") is >= 1 and <= 3 and var pass && Int(track, $"pass_{pass}_end_time") is var end && now < end ? end : Int(track, "end_time");

    /// <summary>The same of the one that runs; 0 when none does.</summary>
    public static int EndTime(IRuleWorld world) => Running(world).Premium is > 0 and var track ? EndTime(Row(world, track), world.Now) : 0;

    static IRuleRow Row(IRuleWorld world, int track) => world.Player.Row(Tracks, Values.Text(track));

    static int Int(IRuleRow row, string column) => Values.IntOrZero(row.Value(column));
}
