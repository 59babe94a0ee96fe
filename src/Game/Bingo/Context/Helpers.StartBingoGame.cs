namespace Ridar;

public static partial class Helpers
{
    public enum BingoGameTypes { Episodic = 0, Event = 1 }

    static bool starting;

    public static void StartBingoGame(BingoGameTypes gameType, int bingoRoomId, int cardCount, Action? afterContextLoad = null, Action? refused = null) =>
        StartBingoGame(gameType == BingoGameTypes.Event ? Constants.ExchangeIds.EventBingoRooms : Constants.ExchangeIds.BingoRooms, bingoRoomId, cardCount, afterContextLoad, refused);

    /// <summary>
    /// Begins a round: the server decides it, and with its reply the game goes to the room. One start at a time; a refused one
    /// leaves the player where they are, and says so.
    /// </summary>
    public static void StartBingoGame(int exchangeId, int bingoRoomId, int cardCount, Action? afterContextLoad = null, Action? refused = null)
    {
        if (starting || Exchanges.Get(exchangeId).getNode(bingoRoomId) is not { } room)
            return;
        starting = true;
        _ = new Server.BingoGameBegin(exchangeId, bingoRoomId, cardCount, _ => BingoGameInfo.cachePlayerBalance(), reply =>
        {
            if (!reply.wasSuccessful)
            {
                starting = false;
                refused?.Invoke();
                return;
            }
            Game.loadContext(Constants.Contexts.Bingo, new ContextBingo.BingoContextData(room, reply), () => // LATER: behind the room's loading screen, with its sound
            {
                afterContextLoad?.Invoke();
                starting = false;
            });
        });
    }
}
