namespace GameServer;

/// <summary>Pays the next of the rewards that come back after a while.</summary>
sealed class PayoutsTimedClaim : Command
{
    protected override void Run()
    {
        int id = Int("payoutTimedId");
        DesignRow timed = Design["payouts_timed"][id] ?? throw new Refusal(ReplyCode.Refused, "there is no such reward");
        Row mine = Me["payouts_timed"][id];
        int last = mine.Int("last_claim_time"), reset = timed.Int("time_reset");
        if (Now < last + timed.Int("time_rollover") || !Rule(timed["req_ml"]).canAfford())
            Refuse("it is not ready yet");
        List<DesignRow> rewards = [.. Design[timed.Text("type_table")].Where(row => row["group"] is null || row.Int("group") == mine.Int("group"))];
        bool again = reset > 0 && Now > last + reset;
        DesignRow next = (again ? null : rewards.Find(row => row.Int("sort_order") > mine.Int("last_claim_index"))) ?? rewards[0];
        Reply["paid"] = Pay(Rule(next["payout_ml"]));
        mine["last_claim_time"] = Now;
        mine["last_claim_index"] = next.Int("sort_order");
        mine.Add("claims", 1);
        mine.Add("claims_lifetime", 1);
    }
}
