namespace GameServer;

/// <summary>What a finished round does for a feature, beside what it pays. Each such class hears of every round.</summary>
abstract class RoundEffect : Work
{
    public abstract void Apply(RoundReport report);
}
