namespace GameServer;

/// <summary>The climb that a round has led to, from its end until it is paid. There is one at a time.</summary>
sealed class OpenClimb(Row row, RuleWorld rules)
{
    public const string Set = "vantorels";

    /// <summary>Null when there is none.</summary>
    public static OpenClimb? Of(GameObject player, RuleWorld rules) => player[Set].Find(1) is { } row ? new(row, rules) : null;

    public static void Begin(GameObject player, Mountain mountain, int bingos, double price, int first)
    {
        Row row = player[Set][1];
        (row["mountain_id"], row["bingos"], row["price"], row["first"]) = (mountain.id, bingos, price, first);
    }

    Mountain Mountain => new(rules, rules.Row("vantorels_mountains", row.Int("mountain_id")));

    int Bingos => row.Int("bingos");

    /// <summary>Of the first climbs, which one it is; 0 for all others.</summary>
    public int First => row.Int("first");

    /// <summary>Null until they are thrown, which happens once.</summary>
    public List<object?>? Dice { get => row["dice"] as List<object?>; set => row["dice"] = value; }

    /// <summary>The throw that was bought; 0 without one.</summary>
    public int Bought { get => row.Int("bought"); set => row["bought"] = value; }

    public Climb Way => new Climb(Mountain.steps.Count, Bingos).Throw((Dice ?? []).ConvertAll(Values.Int)).Throw(Bought > 0 ? [Bought] : []);

    public IEnumerable<VexmorMLNode> Payouts => Way.landings.Select(step => Mountain.Payout(step, Bingos, Values.Double(row["price"])));
}
