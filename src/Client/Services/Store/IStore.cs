namespace Ridar;

/// <summary>
/// Where products are bought for real money. The game asks for no more than this, so that the shop of a phone can stand in the
/// place of the <see cref="TrialStore"/> without a change to any feature.
/// </summary>
public interface IStore
{
    /// <summary>What the store says of a product that it sells.</summary>
    /// <param name="PriceText">As the store writes it, in the player's currency.</param>
    public sealed record Offer(string PriceText, decimal Price, bool IsAvailable);

    /// <summary>A product of the game, with the names that it has in the stores of phones.</summary>
    public sealed record Product(int TypeId, IReadOnlyDictionary<PublishingEngine.DistributionPlatform, string> StoreIds);

    /// <summary>How a purchase has ended: with a receipt for the game server, later, or not at all.</summary>
    /// <param name="WhyNot">Why the store couldn't sell; empty when the player has cancelled.</param>
    public sealed record Sale(string? Receipt, bool IsPending = false, string WhyNot = "");

    /// <summary>Tells the store what the game sells. The answer is why it can't sell now, or null.</summary>
    Task<string?> Open(IReadOnlyList<Product> products);

    Offer? Find(int typeId);

    /// <summary>Lets the player buy it. The order is the game server's number of this purchase, which the receipt carries.</summary>
    Task<Sale> Buy(int typeId, int order);

    /// <summary>Receipts of what was paid for and never finished, because the game was closed in between or the payment came later.</summary>
    Task<IReadOnlyList<string>> Unfinished();

    /// <summary>The game server has credited the purchase. Until it hears this, the store keeps the receipt.</summary>
    void Finish(string receipt);
}
