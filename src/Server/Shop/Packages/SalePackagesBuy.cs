/*
 * Sells an open package whose pricing isn't "IAP": it charges the cost, books the purchase and
 * pays.
 */
namespace GameServer;

/// <summary>Sells a package for things of the game.</summary>
sealed class SalePackagesBuy : Command
{
    protected override void Run()
    {
        if (SalePackage.Find(Design, Int("salePackageId")) is not { } package || package.Type.Text("pricing") == "IAP" || !package.IsOpen(Call))
            throw new Refusal(ReplyCode.Refused, "it isn't sold to the player now, or not for this");
        Charge(Rule(package.Type["cost"]));
        package.Begin(Call);
        // Begin has counted this share as claimed; SalePackagesClaim pays later ones.
        Reply["payout"] = package.Pay(Call);
    }
}
