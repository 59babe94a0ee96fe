namespace Ridar;

/// <summary>The root of the lobby.</summary>
public sealed class ContextLobby : ZEMBContext
{
    /// <param name="popPregameNode">Whose rooms open on arrival.</param>
    public sealed class LobbyContextData(ExchangeNode? popPregameNode = null, PlayerCachedBalances? playerBalance = null) : IPostBingoContextData
    {
        public ExchangeNode? bingoGameNode { get; set; } = popPregameNode;
        public PlayerCachedBalances? playerBalance { get; set; } = playerBalance;

        public void clearCachedPlayerBalance() => playerBalance = null;
    }
}
