namespace Ridar;

/// <summary>A feature that the calendar begins and ends. <see cref="LiveOpsSync"/> tells the server, which then sets up the player's rows.</summary>
public abstract class LiveFeature
{
    /// <summary>What it is called in the calendar's data.</summary>
    public abstract string Key { get; }

    public abstract ServerBase.ServerCommand Start(int schedulerId);

    public abstract ServerBase.ServerCommand End(int schedulerId);
}
