namespace GameServer;

/// <summary>Counts what is rare in a round, for the achievements that ask for it.</summary>
sealed class CountFeats : RoundEffect
{
    const int MostCards = 4, FewestCards = 3;

    Row WinsInARow => Me["stats"]["wins_in_a_row"];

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
        WinsInARow["c"] = report.Bingos.Any(static bingos => bingos > 0) ? WinsInARow.Int("c") + 1 : 0;
    }

    public override void Left(Round round) => WinsInARow["c"] = 0;
}
