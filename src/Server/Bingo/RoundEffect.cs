namespace GameServer;

/// <summary>What a finished round does for a feature, beside what it pays. Each such class hears of every round.</summary>
abstract class RoundEffect : Work
{
    public abstract void Apply(RoundReport report);

    /// <summary>The player has left a round, which pays nothing.</summary>
    public virtual void Left(Round round) { }
}
