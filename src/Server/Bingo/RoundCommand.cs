namespace GameServer;

/// <summary>What the commands of a round share.</summary>
abstract class RoundCommand : Command
{
    public const int EventRooms = RoundCost.EventRoomSet;

    protected IDesignRow Room(Round round) => Exchange(round.Exchange)[round.Room].Row;

    /// <summary>The row that a room names for one of its aspects, in the column called like the table.</summary>
    protected IDesignRow Of(IDesignRow room, string table) => Rules.Row(table, room.Int(table));

    /// <summary>An index by its weight.</summary>
    protected int Weighted(object? weights)
    {
        List<int> all = (weights as List<object?> ?? []).ConvertAll(Values.Int);
        int left = Random.Next(Math.Max(1, all.Sum()));
        return Math.Max(0, all.FindIndex(weight => (left -= weight) < 0));
    }

    /// <summary>Decides how many bingos a lucky shot may bring each card that has none yet. The game keeps to it.</summary>
    /// <param name="everything">The shot daubs all cells of all cards.</param>
    protected void Shoot(Round round, bool everything = false)
    {
        IDesignRow room = Room(round);
        int most = Of(room, "bingo_room_rules").Int("max_bingos_per_card");
        object? weights = Of(room, "bingo_room_odds").Value("shot_bingos");
        List<int> bingos = [];
        for (int card = 0; card < round.Cards; card++)
            bingos.Add(everything ? most : Math.Min(most, 1 + Weighted(weights)));
        round.Shot(bingos);
        Count("lucky_shot_used");
        if (Me["payouts_milestones"][LuckyShotMilestoneStart.Track] is var track && track.Int("end_time") > Now)
            track.Add("shots", 1);
        Reply["bingos"] = bingos.ConvertAll(static object? (number) => number);
    }
}
