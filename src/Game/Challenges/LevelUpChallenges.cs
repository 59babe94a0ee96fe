namespace Ridar;

/// <summary>The player's races to their next levels, of which one runs at a time.</summary>
public static class LevelUpChallenges
{
    /// <summary>Those that the player has had, the one that runs included.</summary>
    static IEnumerable<VexmorRow> All => (TypeSelect.Select("level_up_challenges")?.rows ?? [])
        .Select(static challenge => Game.Me!.getRowSet("payouts_milestones").get(challenge.getInt("payouts_milestone_id"))).OfType<VexmorRow>();

    public static IEnumerable<VexmorRow> Running => All.Where(static challenge => challenge.getInt("end_time") > ServerTime.Now);

    static IEnumerable<VexmorRow> Ended => All.Except(Running);

    /// <summary>The track of prizes for completed races.</summary>
    public static PayoutsMilestones Completed => PayoutsMilestones.Get(Constants.PayoutsMilestones.LevelUpChallengeMilestone);

    public static bool IsClaimable(VexmorRow challenge) => IsClaimable(PayoutsMilestones.Get(challenge.type!.id));

    static bool IsClaimable(PayoutsMilestones track)
    {
        track.updateMilestoneTargets();
        return track.claimable;
    }

    /// <summary>Something was reached in a race whose time ran out before the player could claim it, or the game has ended before a completed one was paid.</summary>
    public static bool HasLeft => Ended.Any(IsClaimable) || IsClaimable(Completed);

    /// <summary>Pays that.</summary>
    public static Task PayEnded() => PayReached(Ended);

    /// <summary>Gives what the player has left in a race that they have seen: its boost, and what they have reached.</summary>
    public static async Task PayLeft(VexmorRow challenge)
    {
        if (Running.Contains(challenge) && challenge.getInt("seen") == 0)
            await new Server.LevelUpChallengeSeen(challenge.type!.id);
        await PayReached();
    }

    /// <summary>Pays what was reached in any race.</summary>
    public static Task PayReached() => PayReached(All);

    /// <summary>All in one window, with what completed races pay.</summary>
    static async Task PayReached(IEnumerable<VexmorRow> challenges)
    {
        VexmorMLNode paid = VexmorML.Make("[]");
        foreach (VexmorRow challenge in challenges.Where(IsClaimable).ToArray())
            await Take(PayoutsMilestones.Get(challenge.type!.id));
        if (IsClaimable(Completed))
            await Take(Completed);
        if (paid.tokens.Count > 0)
            await ModalItemsReceived.Make(paid, static modal => modal.setTitleText(new("Reached in time!")));

        async Task Take(PayoutsMilestones track)
        {
            if (await track.claim() is { wasSuccessful: true } reply)
                paid.merge(Helpers.ServerRequestPayout(reply));
        }
    }

    /// <summary>Pays for completed races. Ends when the player has seen it.</summary>
    public static Task PayCompleted() =>
        IsClaimable(Completed) ? Pay(Completed.claim(), new("Races completed: {0}", Completed.progress)) : Task.CompletedTask;

    /// <summary>Shows what a claim has paid, until the player has seen it. False when the server has refused.</summary>
    public static async Task<bool> Pay(ServerBase.ServerCommand claim, StringLocalized title)
    {
        ServerRequest reply = await claim;
        await ModalItemsReceived.Make(reply, title);
        return reply.wasSuccessful;
    }
}
