namespace Common;

/// <summary>What the player's bingo pass is, to the game and the server alike.</summary>
public static class PassTrack
{
    const int SecondVersionSetting = 242;

    /// <summary>The active premium track; null when none runs.</summary>
    public static IRuleRow? Premium(IRuleOwner player) => player.Rows("payouts_milestones")?.All.FirstOrDefault(static row => Int(row, "premium_active") == 1);

    public static bool IsOwned(IRuleOwner player, int now) => Premium(player) is { } pass && Int(pass, "end_time") >= now;

    /// <summary>Whether passes of the second kind are in use.</summary>
    public static bool HasSecondVersion(IRuleWorld world) => world.Design("settings", SecondVersionSetting)?.Int("value") > 0;

    /// <summary>The larger one that is sold beside it.</summary>
    public static bool IsBundle(IRuleWorld world) => HasSecondVersion(world) && Premium(world.Player) is { } pass && Int(pass, "has_bundle_pass") > 0;

    static int Int(IRuleRow row, string column) => Values.IntOrZero(row.Value(column));
}
