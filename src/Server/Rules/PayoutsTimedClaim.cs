/*
 * Pays one timed reward. It checks the wait and the requirement, picks the next row, scales its
 * payout and lets the features with the same id change it. Only then does it pay and store the
 * claim.
 */
namespace GameServer;

/// <summary>Pays the next of the rewards that come back after a while.</summary>
sealed class PayoutsTimedClaim : Command
{
    protected override void Run()
    {
        int id = Int("payoutTimedId");
        IDesignRow timed = Rules.Design("payouts_timed", id) ?? throw new Refusal(ReplyCode.Refused, "there is no such reward");
        Row mine = Me["payouts_timed"][id];
        // With a last claim at 1000 and a rollover of 600, 1599 is still refused and 1600 passes.
        if (Now < mine.Int("last_claim_time") + timed.Int("time_rollover") || !timed.Rule("req_ml", Rules).canAfford())
            Refuse("it is not ready yet");
        IDesignRow next = TimedPayout.Next(Rules, timed, Rules.Wrap(mine)) ?? throw new Refusal(ReplyCode.Refused, "there are no rewards for the player");
        float level = timed.Value("economy_payout_func_column") is string factor ? EconomyLevel.Factor(Rules, factor) : 1;
        VexmorMLNode payout = next.Rule("payout_ml", Rules, level);
        // Prepare gets the very payout that is paid below, so it has to run before Pay.
        foreach (TimedReward feature in World.Features.Each<TimedReward>(Call))
            if (feature.Id == id)
                feature.Prepare(payout);
        Reply["paid"] = Pay(payout);
        mine["last_claim_time"] = TimedPayout.ClaimTime(timed, Now);
        // Holds the sort order of the row that was paid, not its id.
        mine["last_claim_index"] = next.Int("sort_order");
        mine.Add("claims", 1);
        mine.Add("claims_lifetime", 1);
    }
}
