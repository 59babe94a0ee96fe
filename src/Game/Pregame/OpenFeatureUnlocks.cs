namespace Ridar;

/// <summary>Opens the next feature that the player's level allows.</summary>
sealed class OpenFeatureUnlocks : PregameStep
{
    public override string Name => "openQueueFeatureUnlocks";

    static ExchangeNode? Next => Exchanges.GetRootNodes(Constants.ExchangeIds.FeatureUnlocks).FirstOrDefault(static feature => feature.isExchangeable());

    public override bool IsDue => Next != null;

    public override async Task Run()
    {
        ExchangeNode feature = Next!;
        if (!(await feature.claim()).wasSuccessful)
            return; // the next visit tries again
        foreach (IFeatureOpened opened in Features.Of<IFeatureOpened>())
            await opened.Opened(feature.typeId);
        Pregame.postUnlockFlow();
    }
}
