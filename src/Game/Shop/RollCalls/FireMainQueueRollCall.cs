namespace Ridar;

/// <summary>Offers and news come up in the lobby. When much else came up they wait for the next visit.</summary>
sealed class FireMainQueueRollCall : LobbyStep
{
    const int ManyWindows = 3;

    public override string Name => "fireMainQueueRollCall";

    public override bool IsDue => Context.Get<LobbyMainQueue>() is { windowsSeen: < ManyWindows };

    public override Task Run() => RollCallLocation.Fire(Constants.RollCallLocations.MainQueue);
}
