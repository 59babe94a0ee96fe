namespace Ridar;

/// <summary>
/// What the player has won in the last round, on this machine from its last ball until the server has paid for it: whoever loses the program in
/// between has won it all the same.
/// </summary>
public static class UnpaidRound
{
    static string Preference => $"unpaid_round_{Game.Me!.id}";

    public static bool IsKept => Preferences.Has(Preference);

    internal static void Keep(BingoGameInfo round) => Preferences.Set(Preference, Json.Write(new Map
    {
        ["exchange"] = round.bingoRoomExchange.exchange.exchangesId,
        ["room"] = round.bingoRoomExchange.typeId,
        ["cards"] = round.bingoCardResults.Select(static card => (object?)card.Serialize()).ToList(),
        ["daubs"] = round.daubsEarned,
        ["double_xp"] = round.doubleXPClaimed,
        ["shots"] = round.luckyShotsUsed,
    }));

    internal static void Forget() => Preferences.Remove(Preference);

    /// <summary>Reports it once more, and gives what the server has paid: nothing when it knows of no such round.</summary>
    public static async Task<VexmorMLNode> Report()
    {
        Map round = Json.ParseMap(Preferences.Get(Preference, "")) ?? [];
        ServerRequest reply = await new Server.BingoGameEnd(Number("exchange"), Number("room"), [.. List(round, "cards").OfType<Map>()], Number("daubs"), 0,
            round.GetValueOrDefault("double_xp") is true, false, false, false, 0, Number("shots"), 0, -1, -1, -1, 0, 0);
        Forget();
        VexmorMLNode won = VexmorML.Make("[]");
        if (reply.wasSuccessful)
            foreach (object? paid in List(reply.parsed!, "bingos_per_ball_payout").Select(static card => ((Map)card!)["paid"])
                         .Concat((reply.parsed!.GetValueOrDefault("items") as Map ?? []).Values).Append(reply.parsed!.GetValueOrDefault("items_doubled")))
                won.merge(VexmorML.Make(paid));
        return won;

        int Number(string name) => Values.IntOrZero(round.GetValueOrDefault(name));
    }

    static List<object?> List(Map of, string name) => of.GetValueOrDefault(name) as List<object?> ?? [];
}
