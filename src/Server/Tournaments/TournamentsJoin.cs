/*
 * Checks that the tournament runs, isn't joined yet and is open to the player, then charges the
 * price and replies with the new join.
 */
namespace GameServer;

/// <summary>Lets the player, or their team, into a tournament, for its price.</summary>
sealed class TournamentsJoin : Command
{
    const int AlreadyJoined = -4;

    protected override void Run()
    {
        Tournament tournament = Tournament.Find(Design, Int("tournament_id"), Now);
        if (tournament.End < Now)
            Refuse("it is over");
        if (tournament.Join(Call) is { } before)
            throw new Refusal(AlreadyJoined, "the player takes part already", new() { ["joined"] = 1, ["join"] = Shown(before) });
        // Without a kind of its own the tournament gives null here, which isn't false, so MayEnter
        // alone decides.
        if (!tournament.MayEnter(Call) || TournamentKind.Of(tournament, Call)?.IsOpen(tournament) == false)
            Refuse("the player may not take part");
        Charge(Rule(tournament.Type["join_cost"]));
        (Reply["joined"], Reply["join"]) = (1, Shown(tournament.Enter(Call)));
    }

    public static Map Shown(Row join) => new(join.Columns);
}
