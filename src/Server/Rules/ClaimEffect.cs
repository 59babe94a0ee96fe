namespace GameServer;

/// <summary>What the claim of something does for a feature. Each such class hears of every claim.</summary>
abstract class ClaimEffect : Work
{
    /// <summary>What it pays, where that isn't just what stands in its row.</summary>
    public virtual VexmorMLNode? Payout(ExchangeTree tree, ExchangeNode node) => null;

    /// <summary>What comes on top of that.</summary>
    public virtual VexmorMLNode? Bonus(ExchangeNode node) => null;

    public virtual void Apply(ExchangeTree tree, ExchangeNode node, int times) { }
}
