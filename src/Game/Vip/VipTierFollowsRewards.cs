namespace Ridar;

/// <summary>Whose VIP points are enough now, rises at once.</summary>
sealed class VipTierFollowsRewards : IFollowsRewards
{
    public int order => 70;

    public IMIRDisplay? Follow(ModalItemsReceived modal, VexmorMLNode payout, Action onComplete) =>
        payout.tokens.Any(ModalItemsReceived.IsVipPoints) ? new MIRDisplayRedirect(async () =>
        {
            await ModalVIPTierUp.CelebrateAll();
            onComplete();
        }) : null;
}
