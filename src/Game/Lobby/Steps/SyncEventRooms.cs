namespace Ridar;

/// <summary>What runs by the calendar is there when the lobby is made.</summary>
sealed class SyncEventRooms : LobbyStep
{
    public override string Name => "liveOpsSync";

    public override Task Run() => LiveOpsSync.syncAll();
}
