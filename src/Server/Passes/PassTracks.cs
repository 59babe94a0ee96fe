namespace GameServer;

/// <summary>A premium track and the one for everybody, which the same points lead along.</summary>
sealed class PassTracks(Call call, int premium, int basic, int points)
{
    static readonly string[] _progress = ["last_claim_target", "claims", "final_reward_claims"];

    /// <summary>Pays all that was reached and not taken, and lets both begin anew. Gives what was paid, for the player to see later.</summary>
    public List<object?> End()
    {
        List<object?> paid = [];
        foreach (int track in (ReadOnlySpan<int>)[basic, premium])
        {
            if (call.Rules.Row("payouts_milestones", track).Rule("req_ml", call.Rules).canAfford())
                while (MilestoneClaim.PayDue(call, track) is { Claimed.Count: > 0 } due) // the last reward comes again
                    paid.AddRange(due.Paid);
            foreach (string column in _progress)
                call.Me["payouts_milestones"][track][column] = 0;
        }
        foreach (string column in (ReadOnlySpan<string>)["amount", "amount_confirmed"])
            call.Me["currencies"][points][column] = 0;
        return paid;
    }
}
