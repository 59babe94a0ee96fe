namespace Ridar;

/// <summary>Which feature was the next to open on the player's road, and how far that was.</summary>
public sealed class FeatureBalances : BalancesBefore
{
    public ExchangeNode? availableNode { get; private set; }
    public int availableNodeProgress { get; private set; }

    public override void cacheEndGameBeforeProcess(ExchangeNode room)
    {
        availableNode = Exchanges.GetRootNodes(Constants.ExchangeIds.RaceToPavilo).FirstOrDefault(static node => !node.claimed && !node.isClaimable());
        if (availableNode != null)
            availableNodeProgress = PayoutsMilestones.Get(Constants.PayoutsMilestones.PlayerLevel).progress;
    }
}
