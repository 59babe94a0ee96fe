namespace Ridar;

/// <summary>What a context learns about the round that was just played.</summary>
public interface IPostBingoContextData : Context.IContextData
{
    ExchangeNode? bingoGameNode { get; }
    PlayerCachedBalances? playerBalance { get; }
    void clearCachedPlayerBalance();
}

/// <summary>The root of the choice of rooms.</summary>
public sealed class ContextPregame : ZEMBContext
{
    public sealed class PregameContextData(ExchangeNode loadedBingoNode, PlayerCachedBalances? playerBalances) : IPostBingoContextData
    {
        public ExchangeNode? bingoGameNode { get; set; } = loadedBingoNode;
        public PlayerCachedBalances? playerBalance { get; set; } = playerBalances;

        public void clearCachedPlayerBalance() => playerBalance = null;
    }
}
