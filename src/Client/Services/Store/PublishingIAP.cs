using System.Globalization;

namespace Ridar;

/// <summary>
/// The products of the table "iaps": what they cost, and how they are bought. The shop hands a product to <see cref="Purchase"/>
/// with a delegate that hears how it goes; what was paid for is credited once, whenever the game was closed in between.
/// </summary>
public sealed partial class PublishingIAP : StateMachine
{
    public enum PriceType { Charged = 0, Value = 1 }

    static PublishingIAP? _Singleton;

    static PublishingIAP() => Statics.OnReset(static () =>
    {
        _Singleton = null;
        InitCallback = null;
        Store = new TrialStore();
    });

    /// <summary>Called when the store can sell, or has failed to.</summary>
    public static Action? InitCallback { get; set; }

    /// <summary>The store of the platform that the game runs on.</summary>
    public static IStore Store { get; set; } = new TrialStore();

    /// <summary>The game was got from a store that knows its products. Elsewhere the table alone says what they cost.</summary>
    static bool HasCatalogue => Config.DistributionPlatform is not (PublishingEngine.DistributionPlatform.FacebookCanvas or PublishingEngine.DistributionPlatform.Dev);

    public static bool IsStoreMobilePlatform =>
        Config.DistributionPlatform is PublishingEngine.DistributionPlatform.GooglePlay
            or PublishingEngine.DistributionPlatform.AppleAppStore or PublishingEngine.DistributionPlatform.AmazonApps;

    public static PublishingIAP Initialize(Action? callback)
    {
        InitCallback = callback;
        return Instance();
    }

    static PublishingIAP Instance()
    {
        if (_Singleton == null)
        {
            _Singleton = new();
            _Singleton.toState<StateInitializing>();
        }
        return _Singleton;
    }

    /// <summary>What a product costs, or what it is worth, as players read it.</summary>
    public static string FormattedPrice(int typeId, PriceType priceType = PriceType.Charged) =>
        Priced(typeId)?.PriceText ?? Dollars(TypeSelect.Select("iaps", typeId)?.getString(priceType == PriceType.Charged ? "price_usd" : "value_usd") ?? "");

    /// <summary>A worth in dollars, in the currency that the store sells the product for.</summary>
    public static string LocalizedValue(int typeId, float valueUSD)
    {
        float usd = TypeSelect.Select("iaps", typeId)?.getFloat("price_usd") ?? 0;
        if (usd <= 0 || Priced(typeId) is not { } offer)
            return Dollars(valueUSD.ToString("0.00", CultureInfo.InvariantCulture));
        string amount = ((double)offer.Price / usd * valueUSD).ToString("0.00", CultureInfo.CurrentCulture);
        int first = 0, last = offer.PriceText.Length;
        while (first < last && !char.IsNumber(offer.PriceText[first]))
            first++;
        while (last > first && !char.IsNumber(offer.PriceText[last - 1]))
            last--;
        return first == last ? amount : offer.PriceText[..first] + amount + offer.PriceText[last..];
    }

    /// <summary>$4.99, or as the player's language writes it.</summary>
    public static string Dollars(string amount) => new StringLocalized("${0}", amount.Replace(".", Localizations2.Numbers.NumberDecimalSeparator)).value;

    /// <summary>By how many percent a product costs less than it is worth.</summary>
    public static int DiscountPercent(int typeId) =>
        TypeSelect.Select("iaps", typeId) is { } product && product.getFloat("value_usd") is not 0 and var value
            ? Values.Int((1 - product.getFloat("price_usd") / value) * 100)
            : 0;

    public static float LocalCurrencyPrice(int typeId) =>
        IsStoreMobilePlatform && Store.Find(typeId) is { IsAvailable: true } offer ? (float)offer.Price : TypeSelect.Select("iaps", typeId)?.getFloat("price_usd") ?? 0;

    static IStore.Offer? Priced(int typeId) =>
        HasCatalogue && _Singleton?.state is StateReady && Store.Find(typeId) is { IsAvailable: true } offer ? offer : null;

    /// <summary>Lets the player buy a product.</summary>
    /// <param name="purchaseData">What it is bought for: "shopItemId", "salePackageId". The server keeps it with the purchase.</param>
    /// <param name="processData">More of that, as texts.</param>
    public static void Purchase(int typeId, IIAPDelegate purchaseDelegate, Map? purchaseData = null, Dictionary<string, string>? processData = null)
    {
        PublishingIAP store = Instance();
        switch (store.state)
        {
            case StateInitializing: purchaseDelegate.onNotInitialized(); break;
            case StateInitializeFailed: purchaseDelegate.onFailedToInitialize(); break;
            case not StateReady: purchaseDelegate.onTranscationAlreadyInProgress(); break;
            case var _ when HasCatalogue && Store.Find(typeId) == null: purchaseDelegate.onInvalidProduct(); break;
            case var _ when HasCatalogue && Store.Find(typeId) is { IsAvailable: false }: purchaseDelegate.onProductNotAvailable(); break;
            default:
                Map wanted = new(purchaseData ?? []);
                foreach ((string key, string value) in processData ?? [])
                    wanted[key] = value;
                store.toState(new StatePurchasing(typeId, wanted, purchaseDelegate));
                break;
        }
    }
}
