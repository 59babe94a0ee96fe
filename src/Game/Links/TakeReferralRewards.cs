namespace Ridar;

/// <summary>Gives players what the friends have earned for them whom they have brought along.</summary>
sealed class TakeReferralRewards : LobbyStep
{
    public override string Name => "referralRewards";
    public override string After => "checkVIPMonthlyPayout";
    public override bool IsDue => Context.Get<ReferralAttribution>() is { pendingPrizeCount: > 0 };

    public override async Task Run()
    {
        foreach ((int friend, int reward) in ReferralAttribution.Pending.ToArray())
            await ModalItemsReceived.Make(await new ServerBase.ReferralsRewardClaim(friend, reward), new("Thank you for bringing a friend!"));
    }
}
