namespace GameServer;

/// <summary>Takes the price of a round and decides what comes of it. The game plays it out.</summary>
sealed class BingoGameBegin : RoundCommand
{
    const int MostCards = 4, MoreBalls = 4;

    protected override void Run()
    {
        int exchange = Int("bingoRoomsExchange"), cards = Int("cardCount");
        if (cards is < 1 or > MostCards || !Rules.Row("bingo_card_counts", cards).Rule("req_ml", Rules).canAfford())
            Refuse("the player has no so many cards yet");
        bool isEvent = exchange == RoundCost.EventRoomSet;
        ExchangeNode node = Exchange(exchange)[Int("bingoRoomsType")];
        if (node.Table is not ("bingo_rooms" or RoundCost.EventRooms))
            Refuse("no rounds are played there");
        if (!node.IsOpen || !RoundBoost.IsOpen(Rules, node.Row) || isEvent && !Runs(node.parent!))
            Refuse("the room is not open to the player");
        IDesignRow room = node.Row, payouts = Of(room, "bingo_room_payouts"), odds = Of(room, "bingo_room_odds");
        VexmorMLNode price = RoundCost.Of(Rules, isEvent ? RoundCost.EventRooms : "bingo_rooms", room.Id, cards, RoundBoost.Of(room));

        // Rounds that teach something are planned ahead; the game reads the rest of the plan itself.
        IDesignRow? plan = odds.Int("rigged_game") is > 0 and var planId ? Rules.Row("bingo_rigged_games", planId) : null;
        List<object?> planned = plan?.Value("game_bingos_per_card") as List<object?> ?? [];
        List<int> bingos = [];
        Dictionary<int, int> items = [];
        List<object?> data = [];
        int daubs = 0;
        double share = Math.Min(1, (double)RoundBoost.Of(room) / Math.Max(1, Me.Personal.Int("economy_level")));
        for (int card = 0; card < cards; card++)
        {
            int wins = card < planned.Count ? Values.Int(planned[card]) : Weighted(odds.Value("bingos"));
            Map onCard = Items(odds, payouts, share);
            if (items.ContainsKey(MoreBalls))
                onCard.Remove(Values.Text(MoreBalls)); // they come to all cards, once
            wins = Math.Max(wins, onCard.Values.Select(static item => Values.IntOrZero(((Map)item!).GetValueOrDefault("bingos"))).DefaultIfEmpty().Max());
            foreach ((string id, object? item) in onCard)
                items[Values.Int(id)] = items.GetValueOrDefault(Values.Int(id)) + Values.Int(((Map)item!)["amount"]);
            bingos.Add(wins);
            daubs += odds.Value("daubs") is List<object?> and [var least, var most] ? Random.Next(Values.Int(least), Values.Int(most) + 1) : 0;
            data.Add(new Map { ["bingos"] = wins, ["items"] = onCard });
        }
        if (isEvent && node.parent!.Row.Int("helper_item") is > 0 and var helper)
            items[helper] = items.GetValueOrDefault(helper) + cards; // the game has one in the middle of each
        if (items.ContainsKey(MoreBalls))
            DecideMoreBalls(odds, MostBingos(room), bingos, data);
        RoomPuzzle? puzzle = RoomPuzzle.Of(node, Call);
        List<List<int>> pieces = puzzle?.Deal(payouts, bingos) ?? bingos.ConvertAll(static List<int> (_) => []);
        for (int card = 0; card < cards; card++)
            ((Map)data[card]!)[isEvent ? "puzzle_pieces" : "episode_items"] = pieces[card];
        if (Round.IsOn(Me))
            BingoGameQuit.Leave(Round.Of(Me), Call);
        List<int> bonuses = StreakBonuses.Earned(Rules, RoundBoost.Of(room));
        int grade = Grade(), fireCard = bonuses.Contains(StreakBonuses.FireCard) ? FireCard(Rules.Row("bingo_game_grades", grade), bingos) : -1;
        Round.Begin(Me, Now, exchange, room.Id, bonuses, bingos, items, pieces, plan == null ? Math.Max(daubs, Needed(room, bingos)) : null, fireCard);
        ChargeInRound(price);
        foreach (IDesignRow powerup in StreakBonuses.Powerups(Rules, bonuses))
            Round.Of(Me).Use(powerup, MostBingos(room));
        Me.Personal["last_card_amount_played"] = cards;
        (Me.Personal["bingo_boost_played_before"], Me.Personal["last_bingo_boost_played"]) = (Me.Personal["last_bingo_boost_played"], RoundBoost.Of(room));
        Me.Personal["round_stake"] = RoundBoost.Of(room) * cards; // what is bought in the round costs by it
        (Reply["begun"], Reply["grade"], Reply["daubs"], Reply["data"], Reply["player_ids"]) = (Now, grade, daubs, Json.Write(data), Residents.InRoom(Design, Random));
        if (fireCard >= 0)
            Reply["fire_card"] = fireCard;
        if (isEvent && puzzle != null)
            (Reply["puzzle_exchange"], Reply["puzzle_id"]) = (puzzle.Picture.Set, puzzle.Picture.Row.Id);
        if (plan != null)
            Reply["rigged_game_type_id"] = plan.Id;
    }

    /// <summary>Daubs without which the cards can't have these bingos, or lie one short of them.</summary>
    int Needed(IDesignRow room, List<int> bingos)
    {
        const int line = 5, twoPaths = 14;
        return Of(room, "bingo_room_rules").Value("bingos_allowed") switch
        {
            "Blackout" => Round.Cells * bingos.Count,
            "Wendrake" => twoPaths * bingos.Count,
            _ => line * bingos.Sum(),
        };
    }

    /// <summary>How kind the round is, by the player's own plan.</summary>
    int Grade()
    {
        const int usual = 1;
        int plan = Me.Personal.Int("states_grade_groups_id"), played = (int)Me.Personal.Add("games_played_in_state_group", 1);
        return plan > 0 && Rules.Row("states_grade_groups", plan).Value("game_grades_timeline") is List<object?> { Count: > 0 } grades
            ? Values.Int(grades[Math.Min(played, grades.Count) - 1]) : usual;
    }

    /// <summary>One that is to have a bingo, or one that isn't, if there is such a card.</summary>
    int FireCard(IDesignRow grade, List<int> bingos)
    {
        bool wins = Random.NextDouble() < Values.Double(grade.Value("fire_card_bingo_chance"));
        int[] cards = [.. Enumerable.Range(0, bingos.Count).Where(card => bingos[card] > 0 == wins)];
        return cards.Length > 0 ? cards[Random.Next(cards.Length)] : Random.Next(bingos.Count);
    }

    /// <summary>
    /// What the balls win that come after the last one, when the player has collected them. Where they win something, they lie on a field that can
    /// be daubed.
    /// </summary>
    void DecideMoreBalls(IDesignRow odds, int most, List<int> bingos, List<object?> data)
    {
        int all = 0;
        for (int card = 0; card < bingos.Count; card++)
        {
            int more = Math.Clamp(Weighted(odds.Value("more_bingos")), 0, Math.Max(0, most - bingos[card]));
            ((Map)data[card]!)["more_bingos"] = more;
            bingos[card] += more;
            all += more;
        }
        foreach (Map card in data.Cast<Map>())
            if (((Map)card["items"]!).GetValueOrDefault(Values.Text(MoreBalls)) is Map item && all > 0)
                item["forced"] = 1;
    }

    /// <summary>An event has its time, and may ask for something itself.</summary>
    bool Runs(ExchangeNode group) => group.IsOpen && EventDoors.AreOpen(Rules, group.Row, Rules.Wrap(group.Player));

    /// <summary>What lies on a card, of the items that the room has and the player is ready for.</summary>
    /// <param name="share">
    /// What events are played and paid with wins more, the better the boosts are that the player has opened. In cheaper rooms it is as much rarer.
    /// </param>
    Map Items(IDesignRow odds, IDesignRow payouts, double share)
    {
        Map items = [];
        foreach ((string id, object? value) in odds.Value("items") as Map ?? [])
            if (value is Map item && (payouts.Value("bingo_card_items") as List<object?> ?? []).Exists(known => Values.Int(known) == Values.Int(id)) &&
                Rules.Row("bingo_card_items", Values.Int(id)) is var kind && kind.Rule("req_ml", Rules).canAfford() &&
                Random.NextDouble() < Values.Double(item.GetValueOrDefault("chance") ?? 1) * (kind.Value("item_type") is "Event" ? share : 1))
                items[id] = new Map(item.Where(static part => part.Key != "chance")) { ["amount"] = Values.IntOrZero(item.GetValueOrDefault("amount") ?? 1) };
        return items;
    }
}
