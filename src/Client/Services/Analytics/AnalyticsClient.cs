namespace Ridar;

/// <summary>What a game has to say of its own about purchases and payouts. One with something to say derives from it, and the setting "analytics_client_class" names it.</summary>
public class AnalyticsClient
{
    public virtual void LogInGameTransaction(Map purchaseData, VexmorML payout) { }

    /// <summary>Adds to the data of an event what a payout changes.</summary>
    public virtual Map AddVXMDeltas(Map data, VexmorML vxm, bool negativeDeltas) => data;
}
