/*
 * Credits a round to the tournaments that ran when it began; both steps go by that time, so they
 * look at the same ones. Before enters the player where playing is enough, and keeps the counted
 * total as "seen". After raises the total by what the round brought, and adds the difference from
 * "seen" to the score of the join.
 */
namespace GameServer;

/// <summary>Adds what a round has brought to the tournaments that ran when it began.</summary>
sealed class CountTournaments : RoundEffect
{
    /// <summary>What the last round has brought, which an advertisement doubles.</summary>
    public const string LastTags = "last_tags";

    const string Seen = "seen";

    IEnumerable<Tournament> Running(RoundReport report) => Tournament.Begun(Design, report.Round.Begun, report.Round.Begun);

    Row Mine(Tournament tournament) => Me["tournament_counts"][tournament.Id];

    public override void Before(RoundReport report)
    {
        // With 100 seen and 130 counted, the mark stays and After credits the 30 as well. With 40
        // counted it drops to 40, or the next gain would come out too small.
        foreach (Tournament tournament in Running(report))
            if ((tournament.Join(Call) ?? Enter(tournament)) != null && tournament.Counted(Me) is var counted &&
                (Mine(tournament)[Seen] == null || Mine(tournament).Long(Seen) > counted))
                Mine(tournament)[Seen] = counted; // who came to the team later begins here; and what was used up since has counted
    }

    public override void After(RoundReport report)
    {
        foreach (Tournament tournament in Running(report))
        {
            if (tournament.Join(Call) is not { } join)
                continue;
            long before = join.Long("score");
            if (tournament.CountsPlay)
                tournament.SetCounted(Me, tournament.Counted(Me) +
                    report.Daubs * tournament.Type.Int("points_a_daub") + report.Bingos.Sum() * tournament.Type.Int("points_a_bingo"));
            else if (TournamentKind.Of(tournament, Call) is { } kind)
                tournament.SetCounted(Me, tournament.Counted(Me) + kind.Gain(tournament, join, report));
            long counted = tournament.Counted(Me), gained = counted - Mine(tournament).Long(Seen);
            Mine(tournament)[Seen] = counted;
            if (gained > 0)
            {
                // A tournament without a kind is treated as one with rivals. They are noted while
                // the join still has its old score.
                if (TournamentKind.Of(tournament, Call)?.HasRivals != false)
                    new Rivals(tournament, Call).Note();
                join.Add("score", gained);
                join["score_time"] = Now;
            }
            if (!tournament.CountsPlay)
                continue;
            // This is written even when nothing was gained, because League.Last finds the player's
            // week by it.
            join[LastTags] = gained;
            join.Add(League.Played, 1);
            Count("league_tags", (int)gained);
            (Reply["vellicorn_score_before"], Reply["vellicorn_info"]) = (before, new Standings(tournament, Call).Shown());
        }
    }

    Row? Enter(Tournament tournament) => tournament.Type.Int("enters_by_playing") == 1 && tournament.MayEnter(Call) ? tournament.Enter(Call) : null;
}
