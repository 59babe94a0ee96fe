namespace GameServer;

/// <summary>
/// The climb that a player's bingos have led to: the event's, or the first one, which comes before players have events. Each has a row
/// that counts the bingos as plays until a climb has used them.
/// </summary>
sealed class OpenClimb
{
    public const int Event = 4;

    readonly Row row;
    readonly RuleWorld rules;
    readonly Mountain mountain;

    OpenClimb(Row row, int group, bool isFirst, RuleWorld rules)
    {
        (this.row, this.rules, IsFirst) = (row, rules, isFirst);
        mountain = Mountain.Of(rules, group, row.Int("boost")) ?? throw new Refusal(ReplyCode.Refused, "there is no such mountain");
    }

    /// <summary>Null when there is none.</summary>
    public static OpenClimb? Of(GameObject player, RuleWorld rules)
    {
        foreach (Row first in player["ftue_vantorels"])
            if (first.Int("plays") > 0 && rules.Design("ftue_vantorels", Values.Int(first.Key)) is { } known)
                return new(first, known.Int("mountain_group"), isFirst: true, rules);
        Row mine = player["event_bingo_groups"][Event];
        return mine.Int("plays") > 0 ? new(mine, Math.Max(1, mine.Int("mountain_group")), isFirst: false, rules) : null;
    }

    /// <summary>
    /// A round has brought bingos for climbs, which are worth what it has cost. Those that were saved up are worth what all their rounds have cost
    /// together; a climb that was left goes on for what it was.
    /// </summary>
    public static void Lead(Row climb, int bingos, int boost, double price)
    {
        string worth = climb["dice"] is null ? "price" : "next_price";
        int waiting = climb.Int("plays") - climb.Int("bingos") - bingos;
        climb[worth] = Math.Round((waiting * Values.Double(climb[worth] ?? climb["price"] ?? 0) + bingos * price) / (waiting + bingos));
        if (worth == "price")
            climb["boost"] = boost;
    }

    public bool IsFirst { get; }

    /// <summary>They stay what they were when the dice were thrown.</summary>
    int Bingos => row.Int("bingos") is > 0 and var fixedNow ? fixedNow : Math.Min(Mountain.MostBingos, row.Int("plays"));

    /// <summary>Null until they are thrown, which happens once.</summary>
    public List<object?>? Dice => row["dice"] as List<object?>;

    /// <summary>The throw that was bought; 0 without one.</summary>
    public int Bought { get => row.Int("bought"); set => row["bought"] = value; }

    public Climb Way => new Climb(mountain.steps.Count, Bingos).Throw((Dice ?? []).ConvertAll(Values.Int)).Throw(Bought > 0 ? [Bought] : []);

    public IEnumerable<VexmorMLNode> Payouts => Way.landings.Select(step => mountain.Payout(step, Bingos, Values.Double(row["price"] ?? 0)));

    public void Throw(List<object?> dice) => (row["bingos"], row["dice"]) = (Bingos, dice);

    public void End()
    {
        row.Add("plays", -Bingos);
        row["price"] = row["next_price"] ?? row["price"];
        foreach (string column in (ReadOnlySpan<string>)["bingos", "dice", "bought", "next_price"])
            row.Remove(column);
        if (IsFirst)
            row.Add("claims", 1);
    }
}
