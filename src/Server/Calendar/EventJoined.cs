namespace GameServer;

/// <summary>What a feature does when a player takes part in an event from now on.</summary>
abstract class EventJoined : Work
{
    public abstract void Apply(LiveEvent joined);
}
