namespace GameServer;

/// <summary>A command of the teams' peg board. What the next chips will win is drawn ahead and kept until they fall, so nobody can wish for another one.</summary>
abstract class PegBoardCommand : Command
{
    const string Drops = "drops";

    protected Row Mine => Me["teams_zobrik"][1];

    Row Drawn => Me["zobrik_drops"][1];

    protected List<int> Bets => [.. (Design.Setting("teams_zobrik_bet_amounts")?["value"] as List<object?> ?? []).Select(Values.Int)];

    /// <summary>The next ones, which then are gone.</summary>
    protected List<DesignRow> Take(int count)
    {
        List<object?> drawn = [.. Ahead];
        if (drawn.Count < count)
            Refuse("nobody has begun to play");
        List<DesignRow> taken = drawn[..count].ConvertAll(id => Design["teams_zobrik_payouts"][Values.Int(id)]!);
        Drawn[Drops] = drawn[count..];
        return taken;
    }

    List<object?> Ahead => Drawn[Drops] as List<object?> ?? [];

    /// <summary>Always enough for two plays.</summary>
    protected void DrawAhead()
    {
        List<object?> drawn = [.. Ahead];
        DesignRow[] all = [.. Design["teams_zobrik_payouts"]];
        int missing = Math.Max(0, 2 * Bets.Max() - drawn.Count);
        for (int i = 0; i < missing; i++)
            drawn.Add(DrawByWeight(all).Id);
        Drawn[Drops] = drawn;
        (Reply["cached_zobrik_payouts"], Reply["zobrik_payouts_added"]) = (drawn, missing);
    }
}
