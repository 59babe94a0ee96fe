namespace GameServer;

/// <summary>What a new day does for a feature. It comes with the first that is heard of a player on that day.</summary>
abstract class NewDay : Work
{
    /// <param name="day">Days since 1970.</param>
    public abstract void Begin(int day);
}
