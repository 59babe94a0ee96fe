/*
 * Sends the player on to break piñatas when a payout contains some, by running CheckExtraPinatas
 * as a follow-up to the rewards window.
 */
namespace Ridar;

/// <summary>A piñata that was won is broken at once.</summary>
sealed class PinataFollowsRewards : IFollowsRewards
{
    public int order => 40;

    public RewardPlace PlaceOf(VexmorMLLeaf token, VexmorML payout) => IsPinata(token) ? RewardPlace.Shown : RewardPlace.Flies;

    public IMIRDisplay? Follow(ModalItemsReceived modal, VexmorMLNode payout, Action onComplete) =>
        payout.tokens.Any(IsPinata) ? new MIRDisplayRedirect(async () =>
        {
            await Interlude.Run<CheckExtraPinatas>();
            // Called only after the breaking is over, so whatever waits for it comes later;
            // payouts without piñatas give null.
            onComplete();
        }) : null;

    static bool IsPinata(VexmorML token) => token is VexmorMLLeafCell { rowSet: "pinatas", column: "amount" };
}
