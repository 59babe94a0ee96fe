namespace GameServer;

/// <summary>
/// The round that a player is in, as the server decided it: what each card may win, and what the player has used since, which
/// may add to that. It ends by being paid or left, and can be paid once.
/// </summary>
sealed class Round
{
    const int MoreBalls = 4, DoubleXp = 5, Car = 18;

    /// <summary>Balls that come after the last one with that item.</summary>
    const int BallsOfItem = 5;

    /// <summary>Daubs in a shell at most, and those that somebody helps with on each card of an event: a boat with four, and another one with the last.</summary>
    const int InShell = 4, OfHelper = 5;

    /// <summary>Of a card.</summary>
    public const int Cells = 25;

    /// <summary>Of the player's own: what the round has cost, until it ends. It can come back when the round was cut off.</summary>
    public const string PriceColumn = "game_reimbursement_ml";

    readonly GameObject _player;
    readonly Row _row;

    Round(GameObject player, Row row) => (_player, _row) = (player, row);

    public static bool IsOn(GameObject player) => player["round"].Find("now") != null;

    public static Round Of(GameObject player) =>
        player["round"].Find("now") is { } row ? new(player, row) : throw new Refusal(ReplyCode.Refused, "the player is in no round");

    /// <param name="daubs">That the balls bring to all cards at most; null where a plan says how the round goes.</param>
    /// <param name="fireCard">The one that pays more; -1 when there is none.</param>
    public static void Begin(GameObject player, int now, int exchange, int room, List<int> bonuses, List<int> bingos, Dictionary<int, int> items,
        List<List<int>> pieces, int? daubs, int fireCard)
    {
        player["round"].Clear();
        Row row = player["round"]["now"];
        (row["exchange"], row["room"], row["shots"], row["extra"]) = (exchange, room, 0, 0);
        (row["begun"], row["daubs"], row["fire_card"]) = (now, daubs, fireCard);
        row["bonuses"] = Listed(bonuses);
        row["bingos"] = Listed(bingos);
        row["items"] = Mapped(items);
        row["pieces"] = pieces.ConvertAll(object? (card) => Listed(card));
    }

    public int Exchange => _row.Int("exchange");
    public int Room => _row.Int("room");
    public bool IsEvent => Exchange == RoundCost.EventRoomSet;

    /// <summary>When it was paid for.</summary>
    public int Begun => _row.Int("begun");

    /// <summary>Whether the player's streak had that bonus when the round began.</summary>
    public bool Has(int bonus) => Numbers(_row["bonuses"]).Contains(bonus);

    /// <summary>By card.</summary>
    public List<int> Bingos => Numbers(_row["bingos"]);
    public List<List<int>> Pieces => (_row["pieces"] as List<object?> ?? []).ConvertAll(Numbers);
    public int Cards => Bingos.Count;

    /// <summary>Lucky shots taken.</summary>
    public int Shots => _row.Int("shots");

    /// <summary>By its place; -1 when there is none.</summary>
    public int FireCard => _row["fire_card"] == null ? -1 : _row.Int("fire_card");

    /// <summary>Bingos that power-ups can have added to what was decided.</summary>
    public int Extra => _row.Int("extra");
    public bool DoublesXp => _row.Int("double_xp") == 1 || Items.ContainsKey(DoubleXp);

    /// <summary>Balls after the first one that a bingo takes at least: a car does it alone, and power-ups leave little to do.</summary>
    public int FewestBalls => Items.ContainsKey(Car) ? 0 : _row["uses"] is Map { Count: > 0 } ? 1 : 4;

    /// <summary>How many items of each kind there were to collect.</summary>
    public Dictionary<int, int> Items => (_row["items"] as Map ?? []).ToDictionary(static item => Values.Int(item.Key), static item => Values.Int(item.Value));

    /// <summary>By card, with what lucky shots have added.</summary>
    public List<int> Decided => Shots > 0 ? Numbers(_row["shot_bingos"]) : Bingos;

    /// <summary>What each card can have won of what the game reports. What power-ups add may be on any card.</summary>
    /// <param name="most">That a card may have in the room.</param>
    public List<int> Believed(IEnumerable<int> reported, int most)
    {
        List<int> all = Decided;
        int extra = Extra;
        return [.. reported.Select((bingos, card) =>
        {
            int decided = Math.Min(most, all[card]), added = Math.Clamp(Math.Min(bingos, most) - decided, 0, extra);
            extra -= added;
            return Math.Clamp(bingos, 0, decided + added);
        })];
    }

    /// <summary>The same when the game was closed before it had shown all shots: they bring what they were to bring.</summary>
    public IEnumerable<int> WithShots(IEnumerable<int> reported) => reported.Select((bingos, card) => Decided[card] > Bingos[card] ? Math.Max(bingos, Decided[card]) : bingos);

    /// <summary>Daubs that there can have been on all cards: as many as were drawn, and those that power-ups, items and lucky shots bring.</summary>
    /// <param name="balls">That can have been called.</param>
    /// <param name="isFree">Developers choose when a round ends.</param>
    public int MostDaubs(int balls, IRuleWorld design, bool isFree)
    {
        int ofBalls = isFree || _row["daubs"] == null ? balls * Cards : Math.Min(balls * Cards, _row.Int("daubs") + (Items.ContainsKey(MoreBalls) ? BallsOfItem * Cards : 0));
        int ofItems = Items.Sum(item => item.Value * DaubsOf(design.Design("bingo_card_items", item.Key)));
        return Math.Min(Cells * Cards, ofBalls + _row.Int("free_daubs") + ofItems + (IsEvent ? OfHelper * Cards : 0));
    }

    /// <summary>An item says how many squares it daubs at most; only what is in a shell is left to luck.</summary>
    static int DaubsOf(IDesignRow? item) =>
        (item?.Value("data") as Map)?.GetValueOrDefault("free_daubs") is { } known ? Values.Int(known) : item?.Value("item_type") is "Blocker" ? InShell : 0;

    /// <param name="bingos">What each card may have from now on.</param>
    /// <param name="daubs">That it can bring to a card.</param>
    public void Shot(List<int> bingos, int daubs)
    {
        _row["shot_bingos"] = Listed(bingos);
        _row.Add("shots", 1);
        _row.Add("free_daubs", daubs * Cards);
    }

    /// <summary>Counts a power-up; false when the round has had as many of it as there may be.</summary>
    /// <param name="most">Bingos that a card may have in the room.</param>
    public bool Use(IDesignRow powerup, int most)
    {
        Map uses = new(_row["uses"] as Map ?? []);
        string id = Values.Text(powerup.Id);
        int used = Values.IntOrZero(uses.GetValueOrDefault(id)), limit = powerup.Int("max_per_game");
        if (limit != -1 && used >= limit)
            return false;
        uses[id] = used + 1;
        _row["uses"] = uses;
        _row.Add("extra", powerup.Value("type") switch
        {
            "WildDaub" => most, // several lines cross in a cell that the player chooses
            "GenerateInstantBingos" or "GenerateStreakBomb" => Cards,
            _ => 0, // free daubs keep to what was decided
        });
        if (powerup.Value("type") is "DoubleXP")
            _row["double_xp"] = 1;
        var data = powerup.Value("data") as Map;
        if (powerup.Value("type") is "FreeDaub")
            _row.Add("free_daubs", Cards * (Values.IntOrZero(data?.GetValueOrDefault("daubs")) + 1)); // diamonds daub one more
        if (powerup.Value("type") is "WildDaub")
            _row.Add("free_daubs", 1);
        if (data == null || !data.TryGetValue("item", out object? given))
            return true;
        Dictionary<int, int> items = Items;
        foreach (int item in given is List<object?> several ? several.ConvertAll(Values.Int) : [Values.Int(given)])
            items[item] = items.GetValueOrDefault(item) + Cards * (data.TryGetValue("items_per_card", out object? each) ? Values.Int(each) : 1);
        _row["items"] = Mapped(items);
        return true;
    }

    /// <summary>Adds to something that the player has done, unless the round is cut off and its price comes back.</summary>
    public void Count(string rowSet, object key, string column)
    {
        _player[rowSet][key].Add(column, 1);
        _row["counted"] = (_row["counted"] as List<object?> ?? []).Append(new List<object?> { rowSet, key, column }).ToList();
    }

    /// <summary>What has cost nothing in the end was never done. A new day may have begun to count anew meanwhile.</summary>
    public void Uncount()
    {
        foreach (List<object?> counted in (_row["counted"] as List<object?> ?? []).Cast<List<object?>>())
            if (_player[Values.Text(counted[0])][counted[1]!] is var row && Values.Text(counted[2]) is var column && row.Long(column) > 0)
                row.Add(column, -1);
    }

    public void End()
    {
        _player["round"].Clear();
        _player.Personal[PriceColumn] = new List<object?>();
    }

    static List<int> Numbers(object? list) => (list as List<object?> ?? []).ConvertAll(Values.Int);
    static List<object?> Listed(List<int> numbers) => numbers.ConvertAll(static object? (number) => number);
    static Map Mapped(Dictionary<int, int> items) => items.ToDictionary(static item => Values.Text(item.Key), static item => (object?)item.Value);
}
