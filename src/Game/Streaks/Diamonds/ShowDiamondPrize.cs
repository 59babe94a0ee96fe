namespace Ridar;

/// <summary>After a round that has brought the player to a prize on the way to diamond daubs.</summary>
sealed class ShowDiamondPrize : RoundPart
{
    protected override async void Begins(BingoState.ParentState state)
    {
        if (state is not BingoState.StatePostInterstitial || Info.bingoGameEndResult is not { wasSuccessful: true } reply || Helpers.ServerRequestPayout(reply, "progress_streak_paid") is not { tokens.Count: > 0 } prize)
            return;
        Action release = state.addThread();
        do
            await Await.Callback(static done => Game.WaitOneFrame(done));
        while (AdPlayer.IsPlayingAd); // one prize is not to be hidden behind it
        await ModalItemsReceived.Make(prize);
        release();
    }
}
