namespace Ridar;

public static class StartHelpers
{
    static bool _starting;

    /// <summary>The player closes the window on the way to a round.</summary>
    static Func<bool>? _asks;

    static StartHelpers() => Statics.OnReset(static () => _starting = false);

    extension(Helpers)
    {
        public static void StartBingoGame(BingoGameTypes gameType, int bingoRoomId, int cardCount, Action? afterContextLoad = null, Action? refused = null) =>
            StartBingoGame(gameType == BingoGameTypes.Event ? Constants.ExchangeIds.EventBingoRooms : Constants.ExchangeIds.BingoRooms,
                bingoRoomId, cardCount, afterContextLoad, refused);

        /// <summary>
        /// Begins a round: the server decides it, and with its reply the game goes to the room. One start at a time; a refused one
        /// leaves the player where they are, and says so.
        /// </summary>
        public static void StartBingoGame(int exchangeId, int bingoRoomId, int cardCount, Action? afterContextLoad = null, Action? refused = null)
        {
            if (_starting || Exchanges.Get(exchangeId).getNode(bingoRoomId) is not { } room)
            {
                refused?.Invoke();
                return;
            }
            _starting = true;
            _asks = () => LeaveQuestion.AskToQuit(room);
            Device.Closing += _asks;
            ServerRequest? begun = null;
            SoundSource? sound = null;
            if (!MusicPlayer.Mute)
            {
                MusicPlayer.Singleton.stopMusic();
                sound = Helpers.playSound(TransitionSound(room)); // it is the music of the way
            }
            var both = new Threader(2, () => Game.WaitTillEndOfFrame(() => Enter(new(room, begun!, sound), afterContextLoad, refused)));
            _ = new Server.BingoGameBegin(exchangeId, bingoRoomId, cardCount, _ => BingoGameInfo.cachePlayerBalance(), reply =>
            {
                begun = reply;
                both.release();
            });
            SharedLoadingScreenController.ShowLoadingScreenPrefab(Helpers.GetCurrentLogoScreen(Helpers.GetBingoRoomExchangeNode(room)),
                loadingInit: screen => ZEMBAddressablesMonitor.loadToBingo(screen, exchangeId, bingoRoomId), openComplete: () => both.release());
        }

        /// <summary>Events may have a sound of their own for the way to their rooms.</summary>
        static string TransitionSound(ExchangeNode room) =>
            Helpers.GetBingoRoomExchangeNode(room) is { typeTableName: "event_bingo_groups" } group && group.typeRow.hasColumn("theme_table") &&
            TypeSelect.Select(group.typeRow.getString("theme_table"), Math.Max(1, group.vexmorRow.getInt("theme"))) is { } theme && theme.hasColumn("transition_audio") &&
            theme.getString("transition_audio") is { Length: > 0 } own ? own : "to_bingo_transition";

        static void Enter(ContextBingo.BingoContextData round, Action? afterContextLoad, Action? refused)
        {
            Device.Closing -= _asks; // the round has its own question
            if (!round.bingoGameStartResponse.wasSuccessful)
            {
                LeaveQuestion.Close();
                round.endTransitionAudio(0.3f);
                Helpers.MusicRestartMain();
                SharedLoadingScreenController.CloseLoadingScreen(() =>
                {
                    _starting = false;
                    refused?.Invoke();
                    ModalMessage.Refuse(new("That didn't work. Please try again."));
                });
                return;
            }
            RoundRecords.Tell("started", round.bingoRoomExchange);
            Game.loadContext(Constants.Contexts.Bingo, round, () =>
            {
                afterContextLoad?.Invoke();
                _starting = false;
            });
        }
    }
}
