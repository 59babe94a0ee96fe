namespace GameServer;

/// <summary>What the commands of a round share.</summary>
abstract class RoundCommand : Command
{
    public const int EventRooms = RoundCost.EventRoomSet;

    /// <summary>The odds of shots that cost coins.</summary>
    const string Bought = "shot_bingos";

    protected IDesignRow Room(Round round) => Exchange(round.Exchange)[round.Room].Row;

    /// <summary>The row that a room names for one of its aspects, in the column called like the table.</summary>
    protected IDesignRow Of(IDesignRow room, string table) => Rules.Row(table, room.Int(table));

    /// <summary>On a card of the room.</summary>
    protected int MostBingos(IDesignRow room) => Of(room, "bingo_room_rules").Int("max_bingos_per_card");

    /// <summary>Takes the price of the round or of something in it.</summary>
    protected void ChargeInRound(VexmorMLNode cost)
    {
        Charge(cost);
        Return(cost);
    }

    /// <summary>Counts something that was paid for in the round, until that comes back.</summary>
    protected void CountPaid(Round round, string what)
    {
        foreach (string span in CountedBy)
            round.Count("stats", what, span);
    }

    /// <summary>Keeps what the player has given for something in the round, in case that it is cut off.</summary>
    protected void Return(VexmorMLNode cost)
    {
        VexmorMLNode price = Rule(Me.Personal[Round.PriceColumn]);
        price.merge(Rule(Payer.Fixed(cost)));
        Me.Personal[Round.PriceColumn] = Payer.Fixed(price);
    }

    /// <summary>An index by its weight.</summary>
    protected int Weighted(object? weights)
    {
        List<object?> all = weights as List<object?> ?? [];
        return Random.ByWeight([.. Enumerable.Range(0, all.Count)], i => Values.Int(all[i]));
    }

    /// <summary>
    /// Decides what a lucky shot brings: bingos for one of the cards that were to have none, or nothing. However many such cards there are, it
    /// is worth the same. The game tells which cards are near a bingo, and keeps to what is decided.
    /// Where each square that is left wins, one does: no shot hits nothing. With a special ball more may.
    /// </summary>
    /// <param name="odds">The column with the ball's weights for 0, 1, 2… bingos.</param>
    /// <param name="everywhere">Bingos that each card has after it in any case.</param>
    protected void Shoot(Round round, string odds = Bought, int everywhere = 0)
    {
        IDesignRow room = Room(round), rules = Of(room, "bingo_room_rules");
        List<int> bingos = round.Decided.ConvertAll(decided => Math.Max(decided, everywhere));
        int[] inReach = [.. List("inReach").Take(round.Cards * MostBingos(room)).Select(Values.IntOrZero)
            .Where(card => card >= 0 && card < round.Cards && bingos[card] == 0)];
        if (inReach.Length > 0)
        {
            bool isSure = MustWin(round);
            int won = isSure && odds == Bought ? 1 : Math.Max(Weighted(Of(room, "bingo_room_odds").Value(odds)), isSure ? 1 : 0);
            int card = inReach.MaxBy(Reached); // of equal ones the nearest
            bingos[card] = Reached(card);

            int Reached(int card) => Math.Min(won, inReach.Count(other => other == card));
        }
        round.Shot(bingos, everywhere > 0 ? Round.Cells : Math.Max(Most("additional_daub_range"), Most("magnet_daub_range")));
        CountPaid(round, "lucky_shot_used");
        if (Me["payouts_milestones"][LuckyShotMilestoneStart.Track].Int("end_time") > round.Begun)
            round.Count("payouts_milestones", LuckyShotMilestoneStart.Track, "shots");
        Reply["bingos"] = bingos.ConvertAll(static object? (number) => number);

        int Most(string range) => rules.Value(range) is List<object?> { Count: > 0 } daubs ? Values.Int(daubs[^1]) : 0;
    }

    /// <summary>
    /// Only the game knows whether a shot can hit nothing but squares that win. After other shots that is often so, but hardly ever at a round's first
    /// one: a game that says it there more often isn't believed.
    /// </summary>
    bool MustWin(Round round)
    {
        const int rare = 10;
        if (!Flag("mustWin") || round.Shots > 0)
            return Flag("mustWin");
        bool isBelieved = rare * Me.Personal.Int("sure_shots") <= Me["stats"]["lucky_shot_used"].Int("c") + rare;
        if (isBelieved)
            Me.Personal.Add("sure_shots", 1);
        return isBelieved;
    }
}
