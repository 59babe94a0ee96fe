namespace GameServer;

/// <summary>Counts what is rare in a round, for the achievements that ask for it.</summary>
sealed class CountFeats : RoundEffect
{
    const int MostCards = 4, FewestCards = 3;

    public override void Apply(RoundReport report)
    {
        IDesignRow room = Exchange(report.Round.Exchange)[report.Round.Room].Row;
        int most = Rules.Row("bingo_room_rules", room.Int("bingo_room_rules")).Int("max_bingos_per_card");
        if (report.Bingos.Count == MostCards)
            Count("four_cards");
        if (report.Bingos.Count >= FewestCards && report.Bingos.All(static bingos => bingos > 0))
            Count("bingo_on_every_card");
        if (most > 1 && report.Bingos.Count(bingos => bingos == most) is > 0 and var full)
            Count("full_cards", full);
        CountWins(report.Bingos.Any(static bingos => bingos > 0));
    }

    public override void Left(Round round) => CountWins(isWon: false);

    /// <summary>The best row counts. One that goes on, and is shorter, stands beside it.</summary>
    void CountWins(bool isWon)
    {
        Row wins = Me["stats"]["wins_in_a_row"];
        int row = isWon ? Values.IntOrZero(wins["now"] ?? wins["c"]) + 1 : 0;
        wins.Remove("now");
        wins[row < wins.Int("c") ? "now" : "c"] = row;
    }
}
