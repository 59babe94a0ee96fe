namespace Ridar;

/// <summary>Who was given a ticket for the prize wheel gets to spin it at once.</summary>
sealed class GyrvaneFollowsRewards : IFollowsRewards
{
    public int order => 80;

    public IMIRDisplay? Follow(ModalItemsReceived modal, VexmorMLNode payout, Action onComplete) =>
        payout.tokens.Any(static token => token is VexmorMLLeafCell { rowSet: "gyrvanes" }) ? new MIRDisplayRedirect(async () =>
        {
            await Interlude.Run<CheckGyrvane>();
            onComplete();
        }) : null;
}
