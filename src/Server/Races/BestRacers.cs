namespace GameServer;

/// <summary>The board of all time. Whom the player has raced against is on it, with what they have run there.</summary>
sealed class BestRacers : TournamentKind
{
    protected override bool IsFor(DesignRow type) => type.Text("score_rowset") == "skelpin";

    public override bool IsOpen(Tournament tournament) => true;

    public override int Start(Tournament tournament) => tournament.Start;

    public override void Enter(Tournament tournament, Row join)
    {
    }

    /// <summary>Cups count what is run.</summary>
    public override long Gain(Tournament tournament, Row join, RoundReport report) => 0;

    public override bool HasRivals => true;

    /// <summary>Those of the last races come first, then who is usually there.</summary>
    public override IEnumerable<(DesignRow Resident, long Score, int Time)> Others(Tournament tournament) =>
        Me["tournament_joins"].Where(static join => join.Int(Race.Finish) > 0).OrderByDescending(static join => join.Int(League.Joined))
            .Select(join => Tournament.Known(Design, join.Int("tournament_id"))).OfType<Tournament>()
            .SelectMany(cup => Of(cup, Call)!.Others(cup)).Where(static one => one.Score > 0)
            .Concat(new Rivals(tournament, Call).In(league: 0))
            .GroupBy(static one => one.Resident).Take(tournament.Type.Int("room_size") - 1)
            .Select(static one => (one.Key, one.Sum(static race => race.Score), one.Max(static race => race.Time)));
}
