namespace GameServer;

/// <summary>
/// What a finished round does for a feature, beside what it pays. Each such class hears of every round: all of them before it is paid, then all
/// when they add what it has brought, and all once more when the player stands as they are after it.
/// </summary>
abstract class RoundEffect : Work
{
    public virtual void Before(RoundReport report) { }

    public virtual void Apply(RoundReport report) { }

    public virtual void After(RoundReport report) { }

    /// <summary>The player has left a round, which pays nothing.</summary>
    public virtual void Left(Round round) { }

    /// <summary>The rules as they were when the round began: it counts for what ran then, also when that has ended meanwhile.</summary>
    private protected RuleWorld RulesOf(Round round) => new(Call, round.Begun);
}
