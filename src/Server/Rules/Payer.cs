namespace GameServer;

/// <summary>
/// Gives what a payout says. The game shows the tokens that come back: the same amounts, and for what was drawn by chance the
/// result, with the id of the draw.
/// </summary>
static class Payer
{
    const string Drawn = "payouts_random_id", DrawnRows = "payout_row_ids";

    public static List<object?> Pay(VexmorMLNode payout, Call call)
    {
        List<object?> paid = [];
        foreach (VexmorML token in payout.tokens)
            switch (token)
            {
                case VexmorMLLeafPayoutsRandom random:
                    for (int left = (int)VexmorMLLeaf.Whole(random.target()); left > 0; left--)
                        paid.AddRange(Draw(random.payoutRandomId, payout.funcLevel, call));
                    break;
                case VexmorMLLeafRow row:
                    Insert(row, call);
                    paid.Add(Met(row));
                    break;
                case VexmorMLLeafAbstract { MLAbstractInterface: null } unknown:
                    throw new InvalidOperationException($"Nobody can pay '{Values.Text(unknown.data.GetValueOrDefault("class"))}'.");
                case VexmorMLExpression choice:
                    if (choice.mls is [var first, ..])
                        paid.AddRange(Pay(first, call));
                    break;
                case VexmorMLLeaf leaf:
                    VexmorMLLeaf drawn = leaf.Drawn();
                    drawn.pay();
                    paid.Add(Met(drawn));
                    break;
            }
        return paid;
    }

    /// <summary>A rule as it stands now, with its amounts worked out.</summary>
    public static List<object?> Fixed(VexmorMLNode rule) => rule.tokens.OfType<VexmorMLLeaf>().Select(static token =>
    {
        Map now = Met(token);
        if (now.GetValueOrDefault("operator") is not "=") // may say "a week from now", whenever that is
            now["target"] = VexmorMLLeaf.Whole(token.target());
        return (object?)now;
    }).ToList();

    /// <summary>Without what it asks for: that is met, and might not be a second time, such as that the player doesn't have it.</summary>
    static Map Met(VexmorMLLeaf token)
    {
        Map met = new(token.data);
        met.Remove("req");
        return met;
    }

    /// <summary>One row of the table that the random payout names, by weight, of those that the player can still get.</summary>
    /// <param name="level">Of the payout that draws; what is drawn can depend on it.</param>
    static List<object?> Draw(int id, float level, Call call)
    {
        IDesignRow random = call.Rules.Row("payouts_random", id);
        string table = RandomPayout.Table(random), weight = RandomPayout.Weight(random);
        List<IDesignRow> open = [.. (call.Rules.Table(table) ?? []).Where(row => RandomPayout.IsOpen(call.Rules, row, call.Rules.Player.Row(table, Values.Text(row.Id))))];
        if (call.World.Random.ByWeight(open, row => row.Int(weight)) is not { } drawn)
            return [];
        if (drawn.Int("max_payouts") != -1)
            call.Me[table][drawn.Id].Add("claims", 1);
        List<object?> paid = Pay(drawn.Rule("payout_ml", call.Rules, level * EconomyLevel.Factor(call.Rules, Values.Text(random.Value("economy_column")))), call);
        return paid.ConvertAll(token =>
        {
            if (token is not Map map || map.ContainsKey(Drawn))
                return token;
            map = new(map) { [Drawn] = id, [DrawnRows] = new List<object?> { drawn.Id } };
            if (drawn.Int("is_super_jackpot") == 1)
                map["is_jackpot"] = 1;
            return map;
        });
    }

    /// <summary>Things that the player owns one by one, such as those that run out some time after they were given.</summary>
    static void Insert(VexmorMLLeafRow token, Call call)
    {
        for (int left = (int)token.target(); left > 0; left--)
        {
            Row row = call.Me[Values.Text(token.data["rowSet"])].Add();
            foreach ((string column, object? value) in token.data.GetValueOrDefault("data") as Map ?? [])
                row[column] = value is Map time && Values.Text(time.GetValueOrDefault("type")) == "time"
                    ? call.World.Now + Values.IntOrZero(time.GetValueOrDefault("offset")) : value;
        }
    }
}
