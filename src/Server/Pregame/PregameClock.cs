namespace GameServer;

/// <summary>
/// The time in which the next milestone pays more. It begins with the claim of the one before, or with the round that is played instead of that, and
/// stops when the round begins that reaches the next one, however late that is claimed.
/// </summary>
sealed class PregameClock : RoundEffect
{
    /// <summary>Of the track: when it began; 0 while it waits for that.</summary>
    public const string Since = "last_claim_time";

    public override void After(RoundReport report) => Note(report.Round.Begun, Call);

    /// <summary>Stops it for what was reached since it was called last, and lets it begin for who hasn't claimed what was reached before.</summary>
    /// <param name="begun">When the player has gone on.</param>
    public static void Note(int begun, Call call)
    {
        Row track = call.Me["payouts_milestones"][PregameMilestonesClaim.Track];
        foreach ((_, IDesignRow milestone) in MilestoneClaim.Due(call, PregameMilestonesClaim.Track))
        {
            Map left = new(track[PregameMilestone.Left] as Map ?? []);
            if (left.TryAdd(Values.Text(milestone.Id), PregameMilestone.FastTimeLeft(new RuleWorld(call, begun), milestone, call.Rules.Wrap(track))))
                (track[PregameMilestone.Left], track[Since]) = (left, 0);
            else if (track.Int(Since) == 0)
                track[Since] = begun;
        }
    }
}
