/*
 * Settles leagues and teams, then lists the tournaments that haven't been over for more than a
 * week, with the joins found for them.
 */
namespace GameServer;

/// <summary>The tournaments that are open or ended lately, and what the player has to do with them.</summary>
sealed class TournamentsSync : Command
{
    const int Lately = Seconds.Week;

    protected override void Run()
    {
        // Both settlings come before joins are read, so whatever they change in one is already in
        // the reply.
        League.SettleAll(Call);
        TeamRanking.Of(Call).Settle();
        List<object?> tournaments = [], joins = [];
        foreach (Tournament tournament in Tournament.Begun(Design, Now - Lately, Now))
        {
            // A kind may give the player a start of their own; the created and started times keep
            // the tournament's. The ended time stays 0 until the end has passed.
            tournaments.Add(new Map
            {
                ["id"] = tournament.Id, ["type"] = tournament.Type.Id,
                ["start_time"] = TournamentKind.Of(tournament, Call)?.Start(tournament) ?? tournament.Start, ["end_time"] = tournament.End,
                ["created_time"] = tournament.Start,
                ["started_time"] = tournament.Start, ["ended_time"] = tournament.End < Now ? tournament.End : 0, ["paid_time"] = 0,
            });
            if (tournament.Join(Call) is { } join)
                joins.Add(TournamentsJoin.Shown(join));
        }
        (Reply["tournaments"], Reply["joins"]) = (tournaments, joins);
    }
}
