namespace Ridar;

/// <summary>What a context learns about the round that was just played.</summary>
public interface IPostBingoContextData : Context.IContextData
{
    ExchangeNode? bingoGameNode { get; }
    PlayerCachedBalances? playerBalance { get; }
    void clearCachedPlayerBalance();
}
