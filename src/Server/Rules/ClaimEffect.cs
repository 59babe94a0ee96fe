namespace GameServer;

/// <summary>What the claim of something does for a feature. Each such class hears of every claim.</summary>
abstract class ClaimEffect : Work
{
    /// <summary>What it pays, where that isn't just what stands in its row.</summary>
    /// <param name="said">What the game said beside the node, such as what the player has chosen.</param>
    public virtual VexmorMLNode? Payout(ExchangeTree tree, ExchangeNode node, Map said) => null;

    public virtual void Apply(ExchangeTree tree, ExchangeNode node, int times) { }
}
