namespace Ridar;

/// <summary>The root of the choice of rooms.</summary>
public sealed class ContextPregame : ZEMBContext
{
    /// <param name="loadedBingoNode">Whose rooms there are to choose from.</param>
    /// <param name="playerBalances">None after a round that the player left.</param>
    public sealed class PregameContextData(ExchangeNode loadedBingoNode, PlayerCachedBalances? playerBalances = null) : IPostBingoContextData
    {
        public ExchangeNode? bingoGameNode { get; set; } = loadedBingoNode;
        public PlayerCachedBalances? playerBalance { get; set; } = playerBalances;

        public void clearCachedPlayerBalance() => playerBalance = null;
    }
}
