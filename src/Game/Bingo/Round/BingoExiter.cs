using static Ridar.Constants;

namespace Ridar;

/// <summary>Leaves the room after the round.</summary>
public sealed class BingoExiter : Component
{
    protected override void OnCreate() => Get<BingoState>()!.onSetStateThreads += Follow;

    protected override void OnDestroy()
    {
        if (Get<BingoState>() is { } round)
            round.onSetStateThreads -= Follow;
    }

    void Follow()
    {
        switch (Get<BingoState>()!.state)
        {
            case BingoState.StateAfterPostGame state:
                state.addThread();
                SessionExpireController.onSessionExpire(() => Exit(quit: false));
                break;
            case BingoState.StateQuit state:
                state.addThread();
                _ = new Server.BingoGameQuit(Get<BingoGameInfo>()!.bingoRoomExchange.typeId);
                SessionExpireController.onSessionExpire(() => Exit(quit: true));
                break;
        }
    }

    static void Exit(bool quit)
    {
        AbstractInterOpenAdController.Instance?.releaseDisableInterAdThread();
        Helpers.loadLobbyContext(LoadingScreens.PanelLoadingScreen, new(null, quit ? null : BingoGameInfo.playerBalancesBeforeGameEnd),
            screen => (screen as LoadingScreenPanels)?.initializePanels(playMascot: !quit));
    }
}
