using static Common.Constants;

namespace Ridar;

/// <summary>Leaves the room after the round: for the lobby when something waits there, otherwise for the choice of rooms.</summary>
public sealed class BingoExiter : Component
{
    protected override void OnCreate()
    {
        Get<BingoState>()!.onSetStateThreads += Follow;
        Device.Closing += Ask;
        Device.Quitting += Close;
    }

    protected override void OnDestroy()
    {
        Device.Closing -= Ask;
        Device.Quitting -= Close;
        if (Get<BingoState>() is { } round)
            round.onSetStateThreads -= Follow;
    }

    /// <summary>It is paid for, and its last ball hasn't come.</summary>
    internal static bool IsLeavable(BingoState round) => round.state is null or BingoState.StateWaitingForBingoBegin or BingoState.StatePregame or BingoState.StateGame;

    ExchangeNode Room => ((ContextBingo.BingoContextData)Get<ContextBingo>()!.contextData!).bingoRoomExchange;

    bool Ask() => IsLeavable(Get<BingoState>()!) && LeaveQuestion.AskToQuit(Room);

    /// <summary>After the last ball the round is over, and paid. Before that, who hasn't said that they leave was cut off, as when the computer shuts down.</summary>
    void Close()
    {
        var round = Get<BingoState>()!;
        if (IsLeavable(round))
            return;
        foreach (BingoCard card in Get<BingoCards>()!.bingoCards)
            card.requestClaimBingos();
        round.endShots();
    }

    void Follow()
    {
        if (!IsLeavable(Get<BingoState>()!))
            LeaveQuestion.Close();
        switch (Get<BingoState>()!.state)
        {
            case BingoState.StateAfterPostGame state:
                state.addThread();
                SessionExpireController.onSessionExpire(() => Exit(quit: false));
                break;
            case BingoState.StateQuit state:
                state.addThread();
                _ = new Server.BingoGameQuit(Room.typeId);
                SessionExpireController.onSessionExpire(() => Exit(quit: true));
                break;
        }
    }

    void Exit(bool quit)
    {
        AbstractInterOpenAdController.Instance?.releaseDisableInterAdThread();
        ExchangeNode room = Room, group = room.parent!;
        if (LobbyWaits(group))
        {
            Helpers.loadLobbyContext(LoadingScreens.PanelLoadingScreen, loadingScreenInit: Prepare);
            return;
        }
        Task inTime = LiveOpsSync.syncAll(); // an event may have ended meanwhile
        var data = new ContextPregame.PregameContextData(group, quit ? null : BingoGameInfo.playerBalancesBeforeGameEnd);
        SharedLoadingScreenController.ShowLoadingScreenPrefab(LoadingScreens.PanelLoadingScreen, false, screen =>
        {
            Prepare(screen);
            ZEMBAddressablesMonitor.loadToBingo(screen, room.exchange.exchangesId, room.typeId);
        }, loadComplete: async () =>
        {
            await inTime;
            Game.loadContext(Contexts.Pregame, data);
        });

        void Prepare(SharedLoadingScreen screen) => (screen as LoadingScreenPanels)?.initializePanels(playMascot: !quit);
    }

    /// <summary>An episode can be finished there, or the first event rooms open with a level that the player has reached.</summary>
    static bool LobbyWaits(ExchangeNode group) => group.exchange.exchangesId == ExchangeIds.Episodes && group.isExchangeable() ||
        Exchanges.Get(ExchangeIds.FeatureUnlocks).getNode(ExchangeNodeIds.FeatureUnlocks.EventRooms) is { claimed: false } rooms &&
        PayoutsMilestones.Get(Constants.PayoutsMilestones.PlayerLevel).milestones.Any(level => level.claimable && level.number + 1 == (int)rooms.getReq().target());
}
