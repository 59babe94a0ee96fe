/*
 * Passes events and attributes to the messages service only if the settings list their names; the
 * lists are read once, at construction. Purchases come in through logEvent or logTransactionEvent,
 * and both paths meet in Purchase, which gives them one shape.
 */
namespace Ridar;

/// <summary>For the service that sends messages which suit the player: purchases, and what the player is like.</summary>
sealed class BrazeAnalyticsProvider : AnalyticsProvider
{
    readonly HashSet<string> _events = Names("braze_events"), _attributes = Names("braze_attributes");

    public override void logEvent(string eventName, Map? metaData)
    {
        if (!_events.Contains(eventName))
            return;
        // Purchase data that lacks the product, currency or price sends nothing at all.
        if (metaData == null || eventName != "purchase")
            MeasuringServices.Messages.Event(eventName, metaData);
        else if (metaData.TryGetValue("iap_id", out object? product) && metaData.TryGetValue("currencyCode", out object? currency) &&
                 metaData.TryGetValue("price", out object? price))
            Purchase(product, currency, price);
    }

    public override void logTransactionEvent(string eventName, Map? purchaseData, VexmorML? payout)
    {
        // The event's own name only decides whether it passes; it is sent as "purchase". A product
        // number of zero or less sends nothing.
        if (_events.Contains(eventName) && Values.IntOrZero(purchaseData?.GetValueOrDefault("iapTypeID")) is > 0 and var product)
            Purchase(product, "USD", purchaseData!.GetValueOrDefault("usd_cost"), purchaseData);
    }

    /// <summary>
    /// These three keys are set after the properties, so they replace entries of the same name. A
    /// price that can't be read counts as 0.
    /// </summary>
    static void Purchase(object? product, object? currency, object? price, Map? properties = null) => MeasuringServices.Messages.Event("purchase", new(properties ?? [])
    {
        ["product"] = Values.Text(product),
        ["currency"] = Values.Text(currency),
        ["price"] = Values.TryDouble(price, out double amount) ? amount : 0,
    });

    public override void logAttribute(string attributeName, object value)
    {
        if (!_attributes.Contains(attributeName))
            return;
        // A date of unspecified kind is taken as local time. Null matches no type here, so it is
        // logged as an error and not sent.
        object? known = value switch
        {
            float or double or int or string or bool => value,
            long number => number is >= int.MinValue and <= int.MaxValue ? (int)number : (double)number, // as rows keep their numbers
            DateTime time => new DateTimeOffset(time).ToUnixTimeSeconds(),
            IEnumerable<string> texts => texts.ToList(),
            _ => null,
        };
        if (known == null)
            Log.Error($"[Braze]: Passed Attribute {attributeName} is of unsupported attribute type: {value?.GetType().Name}");
        else
            MeasuringServices.Messages.Attribute(attributeName, known);
    }

    public override void setAnalyticsOptOut(bool optedOut) => MeasuringServices.Messages.IsEnabled = !optedOut;
}
