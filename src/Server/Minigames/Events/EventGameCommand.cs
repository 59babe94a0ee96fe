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

    /// <summary>Lets the track begin again once all its prizes are claimed. What the player has beyond its end counts for the next time.</summary>
    protected void Restart()
    {
        Row track = Me["payouts_milestones"][Track];
        int last = MilestoneTargets.Of(Rules, Track, track.Int("group_id"))[^1].Target;
        if (track.Int("last_claim_target") < last)
            Refuse("the track has prizes left");
        foreach (VexmorMLLeafCell counted in Rules.Row("payouts_milestones", Track).Rule("progress_ml", Rules).tokens.OfType<VexmorMLLeafCell>())
            Me[counted.rowSet][counted.rowKey].Add(counted.column, -last);
        Mine["amount_confirmed"] = Math.Max(0, Mine.Int("amount_confirmed") - last);
        (track["claims"], track["last_claim_target"]) = (0, 0);
    }
}
