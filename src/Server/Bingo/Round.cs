namespace GameServer;

/// <summary>
/// The round that a player is in, as the server decided it: what each card may win, and what the player has used since, which
/// may add to that. It ends by being paid or left, and can be paid once.
/// </summary>
sealed class Round
{
    const int MoreBalls = 4;

    readonly GameObject player;
    readonly Row row;

    Round(GameObject player, Row row) => (this.player, this.row) = (player, row);

    public static Round Of(GameObject player) =>
        player["round"].Find("now") is { } row ? new(player, row) : throw new Refusal(ReplyCode.Refused, "the player is in no round");

    public static void Begin(GameObject player, int exchange, int room, List<int> bingos, Dictionary<int, int> items, List<List<int>> pieces)
    {
        player["round"].Clear();
        Row row = player["round"]["now"];
        (row["exchange"], row["room"], row["shots"], row["extra"]) = (exchange, room, 0, 0);
        row["bingos"] = Listed(bingos);
        row["items"] = Mapped(items);
        row["pieces"] = pieces.ConvertAll(object? (card) => Listed(card));
    }

    public int Exchange => row.Int("exchange");
    public int Room => row.Int("room");

    /// <summary>By card.</summary>
    public List<int> Bingos => Numbers(row["bingos"]);
    public List<List<int>> Pieces => (row["pieces"] as List<object?> ?? []).ConvertAll(Numbers);
    public int Cards => Bingos.Count;

    /// <summary>Lucky shots taken.</summary>
    public int Shots => row.Int("shots");

    /// <summary>Bingos that power-ups can have added to each card.</summary>
    public int Extra => row.Int("extra");
    public bool DoublesXp => row.Int("double_xp") == 1;

    /// <summary>How many items of each kind there were to collect.</summary>
    public Dictionary<int, int> Items => (row["items"] as Map ?? []).ToDictionary(static item => Values.Int(item.Key), static item => Values.Int(item.Value));

    /// <summary>What a card can have won, of the most that the room allows.</summary>
    public int MostBingos(int card, int most) => Shots > 0 || Items.ContainsKey(MoreBalls) ? most : Math.Min(most, Bingos[card] + Extra);

    public void Shot() => row.Add("shots", 1);

    public void Used(IDesignRow powerup)
    {
        row.Add("extra", powerup.Int("extra_bingos"));
        if (powerup.Value("type") is "DoubleXP")
            row["double_xp"] = 1;
        if (powerup.Value("data") is not Map data || !data.TryGetValue("item", out object? given))
            return;
        Dictionary<int, int> items = Items;
        foreach (int item in given is List<object?> several ? several.ConvertAll(Values.Int) : [Values.Int(given)])
            items[item] = items.GetValueOrDefault(item) + Cards * (data.TryGetValue("items_per_card", out object? each) ? Values.Int(each) : 1);
        row["items"] = Mapped(items);
    }

    public void End() => player["round"].Clear();

    static List<int> Numbers(object? list) => (list as List<object?> ?? []).ConvertAll(Values.Int);
    static List<object?> Listed(List<int> numbers) => numbers.ConvertAll(static object? (number) => number);
    static Map Mapped(Dictionary<int, int> items) => items.ToDictionary(static item => Values.Text(item.Key), static item => (object?)item.Value);
}
