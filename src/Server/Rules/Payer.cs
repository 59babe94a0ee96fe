namespace GameServer;

/// <summary>
/// Gives what a payout says. The game shows the tokens that come back: the same amounts, and for what was drawn by chance the
/// result, with the id of the draw.
/// </summary>
static class Payer
{
    const string Drawn = "payouts_random_id";

    public static List<object?> Pay(VexmorMLNode payout, Call call)
    {
        List<object?> paid = [];
        foreach (VexmorML token in payout.tokens)
            switch (token)
            {
                case VexmorMLLeafPayoutsRandom random:
                    for (int left = (int)Math.Round(random.target()); left > 0; left--)
                        paid.AddRange(Draw(random.payoutRandomId, call));
                    break;
                case VexmorMLLeafRow row:
                    Insert(row, call);
                    paid.Add(row.asArray());
                    break;
                case VexmorMLLeaf leaf:
                    double target = leaf.target();
                    leaf.pay();
                    paid.Add(new Map(leaf.data) { ["target"] = target });
                    break;
            }
        return paid;
    }

    /// <summary>One row of the table that the random payout names, by weight, of those that the player can still get.</summary>
    static List<object?> Draw(int id, Call call)
    {
        DesignRow random = call.World.Design["payouts_random"][id] ?? throw new KeyNotFoundException($"'payouts_random' has no row {id}.");
        string table = random.Text("type_table"), weight = random.Text("weight_column") is { Length: > 0 } named ? named : "weight";
        List<DesignRow> open = [.. call.World.Design[table].Where(row =>
            row.Int("max_payouts") is var most && (most == -1 || call.Me[table][row.Key].Int("claims") < most) && new VexmorMLNode(row["req_ml"] ?? new List<object?>(), call.Rules).canAfford())];
        int left = open.Sum(row => row.Int(weight)) is > 0 and var sum ? call.World.Random.Next(1, sum + 1) : 0;
        if (open.Find(row => (left -= row.Int(weight)) < 1) is not { } drawn)
            return [];
        if (drawn.Int("max_payouts") != -1)
            call.Me[table][drawn.Key].Add("claims", 1);
        List<object?> paid = Pay(new(drawn["payout_ml"] ?? new List<object?>(), call.Rules), call);
        return paid.ConvertAll(token => token is Map map && !map.ContainsKey(Drawn) ? new Map(map) { [Drawn] = id } : token);
    }

    /// <summary>Things that the player owns one by one, such as those that run out some time after they were given.</summary>
    static void Insert(VexmorMLLeafRow token, Call call)
    {
        for (int left = (int)token.target(); left > 0; left--)
        {
            Row row = call.Me[Values.Text(token.data["rowSet"])].Add();
            foreach ((string column, object? value) in token.data.GetValueOrDefault("data") as Map ?? [])
                row[column] = value is Map time && Values.Text(time.GetValueOrDefault("type")) == "time" ? call.World.Now + Values.IntOrZero(time.GetValueOrDefault("offset")) : value;
        }
    }
}
