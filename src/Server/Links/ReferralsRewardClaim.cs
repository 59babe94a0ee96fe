namespace GameServer;

/// <summary>Pays what a friend whom the player has brought has earned for them.</summary>
sealed class ReferralsRewardClaim : Command
{
    protected override void Run()
    {
        int reward = Int("referralRewardType");
        if (!Referrals.Take(Me, Text("referredUserId"), reward))
            Refuse("there is no such reward to take");
        Reply["paid"] = Pay(Rule(Design["referral_rewards"][reward]!["payout"]));
    }
}
