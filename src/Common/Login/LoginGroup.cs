namespace Common;

/// <summary>Rewards that come due at certain times, such as each week, for the game that offers them and the server that pays them.</summary>
public static class LoginGroup
{
    /// <summary>The player's rows. Each names its kind as "type_id".</summary>
    public const string RowSet = "login_reward_groups_2";
    const int Endless = -1;

    public static IDesignRow? Kind(IRuleWorld world, int typeId) => world.Design("login_reward_groups", typeId);

    /// <summary>Whether a kind, or a player's row of it, runs at that time.</summary>
    public static bool IsOpen(int start, int end, int now) => start <= now && (end == Endless || now < end);

    public static bool IsActive(IRuleWorld world, int typeId) =>
        Kind(world, typeId) is { } kind && IsOpen(kind.Int("start_time"), Values.IntOrZero(kind.Value("end_time")), world.Now);

    public static bool IsDue(IRuleWorld world, IRuleRow mine) =>
        Values.IntOrZero(mine.Value("type_id")) is var typeId && IsActive(world, typeId) && world.Now >= Values.IntOrZero(mine.Value("next_claim_time")) &&
        Kind(world, typeId)!.Rule("req_ml", world).canAfford();

    /// <summary>What a kind pays, one after the other.</summary>
    public static IEnumerable<IDesignRow> Rewards(IRuleWorld world, IDesignRow kind) =>
        (world.Table("login_rewards") ?? []).Where(reward => reward.Int("group_id") == kind.Int("payout_group"));
}
