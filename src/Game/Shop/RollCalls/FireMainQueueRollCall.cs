namespace Ridar;

/// <summary>Offers and news come up in the lobby, a moment after the player has seen it.</summary>
sealed class FireMainQueueRollCall : LobbyStep
{
    const float Pause = 0.5f;

    public override string Name => "fireMainQueueRollCall";

    public override async Task Run()
    {
        await Await.Callback(static done => Game.DelayedCallback(done, Pause));
        if (Context.Get<LobbyMainQueue>() != null)
            await RollCallLocation.Fire(Constants.RollCallLocations.MainQueue);
    }
}
