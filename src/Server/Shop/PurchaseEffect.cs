namespace GameServer;

/// <summary>
/// What the purchase of a product does for a feature: gives what was bought, where nothing is claimed for it afterwards, or
/// counts it. Each such class hears of every purchase.
/// </summary>
abstract class PurchaseEffect : Work
{
    public abstract void Apply(Purchase purchase);
}
