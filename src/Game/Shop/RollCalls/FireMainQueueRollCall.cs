namespace Ridar;

/// <summary>Offers and news come up in the lobby, a moment after the player has seen it. When much else came up they wait for the next visit.</summary>
sealed class FireMainQueueRollCall : LobbyStep
{
    const float Pause = 0.5f;
    const int ManyWindows = 3;

    public override string Name => "fireMainQueueRollCall";

    public override async Task Run()
    {
        await Await.Callback(static done => Game.DelayedCallback(done, Pause));
        if (Context.Get<LobbyMainQueue>() is { windowsSeen: < ManyWindows })
            await RollCallLocation.Fire(Constants.RollCallLocations.MainQueue);
    }
}
