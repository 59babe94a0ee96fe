/*
 * Queues the squares to daub as balls are called, and hands out one per call of Next, or null when
 * none waits.
 */
namespace AppTests;

/// <summary>Finds the squares of the balls that are called, one after the other.</summary>
sealed class Dauber
{
    readonly Queue<SceneObject> called = [];
    BingoBallCaller? caller;

    public SceneObject? Next()
    {
        if (Context.Get<BingoBallCaller>() is { } now && now != caller)
        {
            // Squares still waiting belong to the round before.
            called.Clear();
            caller = now;
            caller.onAfterBallCalled += Find;
            for (int ball = 1; ball <= 75; ball++)
                if (caller.wasBallCalled(ball))
                    Find(ball); // while they looked elsewhere
        }
        return called.TryDequeue(out SceneObject? square) ? square : null;
    }

    /// <summary>
    /// One ball may add a square for each card that has its number. Single throws unless exactly
    /// one bingo window is open.
    /// </summary>
    void Find(int ball)
    {
        foreach ((BingoCard card, AnimatedBingoCard view) in MonoModal.OpenModals.OfType<ModalBingo>().Single().animatedBingoCardMap)
            if (card.cellToNumberMap.TryGetValue(ball, out BingoCardCell? cell))
                called.Enqueue(view.getAnimatedCellTransform(cell));
    }
}
