namespace Ridar;

/// <summary>Which prize of the level road the player was on the way to, and with how much experience.</summary>
public sealed class TrackBalances : BalancesBefore
{
    public ExchangeNode? availableNode { get; private set; }
    public int availableNodeProgress { get; private set; }

    public override void cacheEndGameBeforeProcess(ExchangeNode room)
    {
        availableNode = LevelRoad.Prizes.FirstOrDefault(static prize => !prize.claimed && !prize.isClaimable());
        availableNodeProgress = LevelRoad.Experience;
    }
}
