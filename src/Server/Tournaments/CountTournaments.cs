namespace GameServer;

/// <summary>Adds what a round has brought to the tournaments that ran when it began.</summary>
sealed class CountTournaments : RoundEffect
{
    /// <summary>What the last round has brought, which an advertisement doubles.</summary>
    public const string LastTags = "last_tags";

    public override void Apply(RoundReport report)
    {
        foreach (Tournament tournament in Tournament.Begun(Design, report.Round.Begun, report.Round.Begun))
        {
            if ((tournament.Join(Call) ?? Enter(tournament)) is not { } join)
                continue;
            long before = join.Long("score");
            if (tournament.CountsPlay)
                tournament.SetCounted(Me, tournament.Counted(Me) + report.Daubs * tournament.Type.Int("points_a_daub") + report.Bingos.Sum() * tournament.Type.Int("points_a_bingo"));
            else if (Race.Cup(tournament.Type, Design) is { } cup)
            {
                long gain = Race.Gain(tournament, cup, join, report, Call);
                tournament.SetCounted(Me, tournament.Counted(Me) + gain);
                Race.Of(Me).Add("amount", gain); // all that the player's racers have ever run
            }
            Row mine = Me["tournament_counts"][tournament.Id];
            long counted = tournament.Counted(Me), gained = counted - (mine["seen"] == null ? counted : mine.Long("seen")); // who came to the team later begins here
            mine["seen"] = counted;
            if (gained > 0)
            {
                join.Add("score", gained);
                join["score_time"] = Now;
            }
            if (!tournament.CountsPlay)
                continue;
            join[LastTags] = gained;
            (Reply["vellicorn_score_before"], Reply["vellicorn_info"]) = (before, new Standings(tournament, Call).Shown());
        }
    }

    Row? Enter(Tournament tournament) => tournament.Type.Int("enters_by_playing") == 1 && tournament.MayEnter(Call) ? tournament.Enter(Call) : null;
}
