namespace GameServer;

/// <summary>Lets the player, or their team, into a tournament, for its price.</summary>
sealed class TournamentsJoin : Command
{
    const int AlreadyJoined = -4;

    protected override void Run()
    {
        Tournament tournament = Tournament.Find(Design, Int("tournament_id"), Now);
        if (tournament.End < Now || tournament.Participant(Call) is not { } who || !Rule(tournament.Type["join_req"]).canAfford())
            throw new Refusal(ReplyCode.Refused, "the player may not take part");
        if (who["tournament_joins"].Find(tournament.Id) is { } before)
            throw new Refusal(AlreadyJoined, "the player takes part already", new() { ["joined"] = 1, ["join"] = Shown(before) });
        Charge(Rule(tournament.Type["join_cost"]));
        Row join = who["tournament_joins"][tournament.Id];
        (join["tournament_id"], join["object_id"], join["score"], join["room"]) = (tournament.Id, who.Id, 0, 1);
        join["league"] = Math.Max(1, who.Main.Int($"tournament_{tournament.Type.Id}_league"));
        Me["tournament_counts"][tournament.Id]["seen"] = tournament.Counted(Me);
        (Reply["joined"], Reply["join"]) = (1, Shown(join));
    }

    public static Map Shown(Row join) => new(join.Columns);
}
