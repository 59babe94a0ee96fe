using static Ridar.Constants;

namespace Ridar;

/// <summary>Leaves the room after the round, for the lobby when something waits there, otherwise for the choice of rooms.</summary>
public sealed class BingoExiter : Component
{
    /// <summary>The level at which the lobby shows the first event rooms.</summary>
    const int EventRoomsMilestone = 19;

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
                Exit(quit: false);
                break;
            case BingoState.StateQuit state:
                state.addThread();
                _ = new Server.BingoGameQuit(Get<BingoGameInfo>()!.bingoRoomExchange.typeId);
                Exit(quit: true);
                break;
        }
    }

    void Exit(bool quit)
    {
        if (Game.sessionExpired)
            return; // the message about it leads back to the start
        ExchangeNode group = Get<BingoGameInfo>()!.bingoRoomExchange.parent!;
        if (LobbyWaits(group))
            Game.loadContext(Contexts.Lobby);
        else // LATER: behind a loading screen, with the events brought up to date
        {
            Get<BingoAnimator>()?.modal?.close();
            Game.loadContext(Contexts.Pregame, new ContextPregame.PregameContextData(group, quit ? null : BingoGameInfo.playerBalancesBeforeGameEnd));
        }
    }

    static bool LobbyWaits(ExchangeNode group) => group.exchange.exchangesId == ExchangeIds.Episodes && group.isExchangeable() ||
        PayoutsMilestones.Get(Constants.PayoutsMilestones.PlayerLevel).nextUnclaimedMilestone is { claimable: true } next && next.typeRow.id == EventRoomsMilestone &&
        Exchanges.Get(ExchangeIds.FeatureUnlocks).getNode(ExchangeNodeIds.FeatureUnlocks.EventRooms)?.claimed == false;
}
