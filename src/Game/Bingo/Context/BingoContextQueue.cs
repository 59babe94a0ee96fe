/*
 * Runs two steps in order: the round is set up from the context's data and the server's reply,
 * then the loading screen is waited for. Each step calls `completion` when it is done.
 */
namespace Ridar;

/// <summary>Prepares the round, behind the loading screen.</summary>
public sealed class BingoContextQueue : ContextQueue
{
    protected override void addSteps()
    {
        addStep(new("Initialize Game State", initializeGameState));
        addStep(new("Wait For Load", waitForLoadComplete));
    }

    void initializeGameState(Action completion)
    {
        if (Get<Context>()?.contextData is not ContextBingo.BingoContextData round)
        {
            Log.Error("Bingo Game Data is null.");
            return;
        }
        // A game named in the reply is handed to the generator before `initialize` sets up the
        // round.
        if (round.bingoGameStartResponse.parsed?.TryGetValue("rigged_game_type_id", out object? rigged) == true)
            Get<BingoGameGenerator>()!.overrideRiggedGameData(BingoGameInfo.Row("bingo_rigged_games", Values.Int(rigged)));
        RoundPart.Join(Object);
        AbstractInterOpenAdController.Instance?.claimDisableInterAdThread(); // until the exit
        Get<BingoGameInfo>()!.initialize(round.bingoRoomExchange, round.bingoGameStartResponse);
        completion();
    }

    static void waitForLoadComplete(Action completion)
    {
        // No screen, or one that has finished, means there is no event left to wait for.
        if (SharedLoadingScreenController.liveLoadingScreen is not { loadCompleted: false } screen)
        {
            completion();
            return;
        }
        screen.OnLoadComplete += Loaded;

        void Loaded(SharedLoadingScreen loaded)
        {
            // Unsubscribes itself, so `completion` runs once.
            loaded.OnLoadComplete -= Loaded;
            completion();
        }
    }
}
