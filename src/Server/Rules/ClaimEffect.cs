namespace GameServer;

/// <summary>What the claim of something does for a feature, beside what it pays. Each such class hears of every claim.</summary>
abstract class ClaimEffect : Work
{
    public abstract void Apply(ExchangeTree tree, ExchangeNode node, int times);
}
