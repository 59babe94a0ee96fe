namespace GameServer;

/// <summary>One event as it is now.</summary>
sealed class EventsSingleUpdate : Command
{
    protected override void Run() => Reply["event"] = LiveEvent.Find(Design, Int("eventID")).Shown(Now);
}
