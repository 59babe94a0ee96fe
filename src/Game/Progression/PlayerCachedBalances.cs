namespace Ridar;

/// <summary>What the player had before a round, so that screens can show how it grew.</summary>
public sealed class PlayerCachedBalances // LATER
{
    public void cacheStartGame() { }

    public void cacheEndGameBeforeProcess(BingoGameInfo info) { }

    public void cacheEndGameAfterProcess(BingoGameInfo info) { }
}
