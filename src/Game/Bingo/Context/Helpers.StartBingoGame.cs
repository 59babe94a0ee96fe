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
        ServerRequest? begun = null;
        var both = new Threader(2, () => Game.WaitTillEndOfFrame(() => Enter(room, begun!, afterContextLoad, refused)));
        _ = new Server.BingoGameBegin(exchangeId, bingoRoomId, cardCount, _ => BingoGameInfo.cachePlayerBalance(), reply =>
        {
            begun = reply;
            both.release();
        });
        // LATER: the sound of the way to the room
        SharedLoadingScreenController.ShowLoadingScreenPrefab(GetCurrentLogoScreen(GetBingoRoomExchangeNode(room)),
            loadingInit: screen => ZEMBAddressablesMonitor.loadToBingo(screen, exchangeId, bingoRoomId), openComplete: () => both.release());
    }

    static void Enter(ExchangeNode room, ServerRequest begun, Action? afterContextLoad, Action? refused)
    {
        if (!begun.wasSuccessful)
        {
            SharedLoadingScreenController.CloseLoadingScreen(() =>
            {
                starting = false;
                refused?.Invoke();
            });
            return;
        }
        Game.loadContext(Constants.Contexts.Bingo, new ContextBingo.BingoContextData(room, begun), () =>
        {
            afterContextLoad?.Invoke();
            starting = false;
        });
    }
}
