namespace GameServer;

/// <summary>
/// What a season had for the player, who didn't take it before the end. It is paid then, and kept to be shown on their next arrival.
/// </summary>
static class LateRewards
{
    const string Shown = "late_season_rewards";

    public static void Keep(List<object?> paid, Call call)
    {
        if (paid.Count > 0)
            call.Me.Personal[Shown] = Json.Write((Json.ParseList(call.Me.Personal.Text(Shown)) ?? []).Concat(paid).ToList());
    }

    public static void Seen(Call call)
    {
        if (call.Me.Personal.Text(Shown).Length > 0)
            call.Me.Personal[Shown] = "";
    }

    /// <summary>Claims everything in that table that the player has reached.</summary>
    public static List<object?> ClaimAll(string table, Call call)
    {
        ExchangeTree tree = ExchangeTree.Of(table, call)!;
        return [.. call.Rules.ActiveRows(table).SelectMany(row => tree.Claim(row.Id) ?? [])];
    }
}
