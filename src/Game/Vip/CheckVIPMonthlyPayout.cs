namespace Ridar;

/// <summary>Gives VIPs their gift of the month.</summary>
sealed class CheckVIPMonthlyPayout : LobbyStep
{
    public override string Name => "checkVIPMonthlyPayout";
    public override bool IsDue => VipGift.IsDue(RuleWorld.Instance);

    public override async Task Run() => await ModalItemsReceived.Make(await new Server.VipMonthlyPay(), new("Your VIP gift!"));
}
