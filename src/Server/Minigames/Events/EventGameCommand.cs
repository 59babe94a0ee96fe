namespace GameServer;

/// <summary>
/// A command of an event's small game. What a play brings is drawn before the player chooses, and kept as <see cref="Drawn"/>
/// until it is paid: nobody gains by leaving, by asking twice or by another choice.
/// </summary>
abstract class EventGameCommand(int group) : Command
{
    /// <summary>What everybody may know of the player's event.</summary>
    protected Row Mine => Me["event_bingo_groups"][group];

    /// <summary>What only the server knows: this set of rows never leaves it.</summary>
    protected Row Drawn => Me["event_games"][group];

    /// <summary>The event's track; 0 when it has none.</summary>
    protected int Track => Values.IntOrZero(Rules.Row("event_bingo_groups", group).Value("payouts_milestones_id"));

    /// <summary>The round that the player is in, from 1 on.</summary>
    protected int Round => Me["payouts_milestones"][Track].Int("claims") + 1;

    protected bool IsPrizeWaiting => MilestoneClaim.Due(Call, Track).Count > 0;

    /// <summary>How much more prizes are worth in the rooms that have led to them.</summary>
    protected float Factor => BingoPlays.Factor(Rules, group);

    /// <summary>Gives what stands in a cell of the design, and tells what it was.</summary>
    protected List<object?> Win(object? payout) => Pay(Rule(payout, Factor));

    /// <summary>Whether all prizes of the track are claimed.</summary>
    protected bool IsTrackDone => Me["payouts_milestones"][Track].Int("last_claim_target") >= End;

    int End => MilestoneTargets.Of(Rules, Track, Me["payouts_milestones"][Track].Int("group_id"))[^1].Target;

    /// <summary>Lets the track begin again once it is done. What the player has beyond its end counts for the next time.</summary>
    protected void Restart()
    {
        if (!IsTrackDone)
            Refuse("the track has prizes left");
        int end = End;
        foreach (VexmorMLLeafCell counted in Rules.Row("payouts_milestones", Track).Rule("progress_ml", Rules).tokens.OfType<VexmorMLLeafCell>())
            Me[counted.rowSet][counted.rowKey].Add(counted.column, -end);
        Mine["amount_confirmed"] = Math.Max(0, Mine.Int("amount_confirmed") - end);
        Row track = Me["payouts_milestones"][Track];
        (track["claims"], track["last_claim_target"]) = (0, 0);
    }
}
