namespace GameServer;

/// <summary>What the commands of a round share.</summary>
abstract class RoundCommand : Command
{
    public const int EventRooms = RoundCost.EventRoomSet;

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
    /// is worth the same. The game keeps to it.
    /// </summary>
    /// <param name="odds">The column with the ball's weights for 0, 1, 2… bingos.</param>
    /// <param name="everywhere">All such cards win.</param>
    protected void Shoot(Round round, string odds = "shot_bingos", bool everywhere = false)
    {
        IDesignRow room = Room(round);
        int most = MostBingos(room);
        object? weights = Of(room, "bingo_room_odds").Value(odds);
        List<int> bingos = round.Decided;
        int[] open = [.. Enumerable.Range(0, round.Cards).Where(card => bingos[card] == 0)];
        foreach (int card in everywhere || open.Length == 0 ? open : [open[Random.Next(open.Length)]])
            bingos[card] = Math.Min(most, Weighted(weights));
        round.Shot(bingos, everywhere ? Round.Cells : Math.Max(Most("additional_daub_range"), Most("magnet_daub_range")));
        CountPaid(round, "lucky_shot_used");
        if (Me["payouts_milestones"][LuckyShotMilestoneStart.Track].Int("end_time") > round.Begun)
            round.Count("payouts_milestones", LuckyShotMilestoneStart.Track, "shots");
        Reply["bingos"] = bingos.ConvertAll(static object? (number) => number);

        int Most(string range) => Of(room, "bingo_room_rules").Value(range) is List<object?> { Count: > 0 } daubs ? Values.Int(daubs[^1]) : 0;
    }
}
