/*
 * Shows a message after the results of a round to a player who wears hat 1.
 */
namespace Ridar;

/// <summary>After a round, when its results were seen.</summary>
sealed class TipHat : RoundPart
{
    protected override async void Begins(BingoState.ParentState state)
    {
        if (state is not BingoState.StatePostInterstitial || !Game.Me!.getRowSet("hats").getOrCreate(1).getBool("worn"))
            return;
        // Held until the message has been awaited.
        Action release = state.addThread();
        await ModalMessage.Make(new("Hats off!"));
        release();
    }
}
