namespace Common;

/// <summary>The ladder of tiers that players climb with their VIP points.</summary>
public static class VipTiers
{
    const string Table = "vip_tiers";

    /// <summary>The player's tier; null without one.</summary>
    public static IDesignRow? Mine(IRuleWorld world) =>
        Values.IntOrZero(world.Player.Row("users", "").Value("vip_tier_id")) is > 0 and var id ? world.Design(Table, id) : null;

    /// <summary>Where it stands on the ladder, from 1 on; 0 without one.</summary>
    public static int Place(IRuleWorld world) => Mine(world)?.Int("sort_order") ?? 0;

    public static IDesignRow? At(IRuleWorld world, int place) => world.Table(Table)?.FirstOrDefault(row => row.Int("sort_order") == place);

    /// <summary>The next tier, when the player has what it takes.</summary>
    public static IDesignRow? Due(IRuleWorld world) => At(world, Place(world) + 1) is { } next && next.Rule("req_ml", world).canAfford() ? next : null;
}
