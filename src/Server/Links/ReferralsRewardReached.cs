namespace GameServer;

/// <summary>The player has come as far as a friend who has brought them gets something for.</summary>
sealed class ReferralsRewardReached : Command
{
    const string Goals = "referral_goals";

    protected override void Run()
    {
        DesignRow reward = Design["referral_rewards"][Int("referralRewardType")] ?? throw new Refusal(ReplyCode.Refused, "there is no such reward");
        List<object?> reached = Json.ParseList(Me.Personal.Text(Goals)) ?? [];
        if (Me.Personal.Int("referred_by") == 0 || reached.Exists(goal => Values.IntOrZero(goal) == reward.Id) || !Rule(reward["req"]).canAfford())
            Refuse("nobody gets anything for that, or not yet, or not again");
        Me.Personal[Goals] = Json.Write((List<object?>)[.. reached, reward.Id]);
        Referrals.Reward(Call, reward.Id);
    }
}
