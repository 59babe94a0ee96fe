namespace Ridar;

/// <summary>Offers and news come up in the lobby.</summary>
sealed class FireMainQueueRollCall : LobbyStep
{
    public override string Name => "fireMainQueueRollCall";
    public override bool CanWait => true;

    public override Task Run() => RollCallLocation.Fire(Constants.RollCallLocations.MainQueue);
}
