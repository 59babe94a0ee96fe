namespace Ridar;

/// <summary>
/// A feature that the calendar begins and ends. <see cref="LiveOpsSync"/> tells the server, which then sets up the player's rows:
/// <code>
/// sealed class SeasonTimes() : LiveFeature("season", static id => new Server.SeasonsStart(id), static id => new Server.SeasonsEnd(id));
/// </code>
/// </summary>
/// <param name="key">What it is called in the calendar's data.</param>
public abstract class LiveFeature(string key, Func<int, ServerBase.ServerCommand>? start, Func<int, ServerBase.ServerCommand> end)
{
    /// <summary>Null for a feature that begins by itself.</summary>
    internal Func<int, ServerBase.ServerCommand>? Start => start;
    internal Func<int, ServerBase.ServerCommand> End => end;

    public virtual bool IsOf(Map data) => data.ContainsKey(key);

    /// <summary>The server has been told that it has begun.</summary>
    public virtual bool HasBegun(int schedulerId) => Game.Me!.getRowSet("scheduler_data").get(schedulerId)?.getInt("started") == 1;

    /// <summary>The server is being told that it begins.</summary>
    public virtual void Begins() { }

    /// <summary>The server has answered to that.</summary>
    public virtual void Began(Scheduler.ScheduledItem item, ServerRequest reply) { }
}
