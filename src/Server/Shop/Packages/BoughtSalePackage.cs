namespace GameServer;

/// <summary>A package that was paid for is given, also when it has ended meanwhile.</summary>
sealed class BoughtSalePackage : PurchaseEffect
{
    public override void Apply(Purchase purchase)
    {
        if (Values.IntOrZero(purchase.For.GetValueOrDefault("salePackageId")) is > 0 and var id && SalePackage.Find(Design, id) is { } package &&
            package.Type.Text("pricing") == "IAP" && Values.IntOrZero(package.Type["cost"]) == purchase.Product.Id && purchase.Use())
            purchase.Payout.AddRange(package.Give(Call));
    }
}
