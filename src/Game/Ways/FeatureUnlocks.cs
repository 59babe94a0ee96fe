namespace Ridar;

/// <summary>The features that the player's level opens, one after another.</summary>
public static class FeatureUnlocks
{
    /// <summary>The next that can be opened; null when there is none.</summary>
    public static ExchangeNode? Next => Exchanges.GetRootNodes(Constants.ExchangeIds.FeatureUnlocks).FirstOrDefault(static feature => feature.isExchangeable());

    /// <summary>False when the server has refused, or nothing was left to open. The next visit tries again.</summary>
    public static async Task<bool> OpenNext()
    {
        if (Next is not { } feature)
            return false;
        ServerRequest reply = await feature.claim();
        if (!reply.wasSuccessful)
        {
            Log.Error($"Failed to claim feature unlock {feature.typeId}: {reply.code}");
            return false;
        }
        foreach (IFeatureOpened opened in Features.Of<IFeatureOpened>())
            await opened.Opened(feature.typeId);
        return true;
    }
}
