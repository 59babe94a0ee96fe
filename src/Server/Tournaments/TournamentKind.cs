namespace GameServer;

/// <summary>What a feature does otherwise in tournaments of its own: how they begin, who else takes part, and what rounds bring.</summary>
abstract class TournamentKind : Work
{
    /// <summary>Null for those that are like all others.</summary>
    public static TournamentKind? Of(Tournament tournament, Call call) => call.World.Features.Each<TournamentKind>(call).FirstOrDefault(kind => kind.IsFor(tournament.Type));

    protected abstract bool IsFor(DesignRow type);

    /// <summary>Whether the player may join it now.</summary>
    public abstract bool IsOpen(Tournament tournament);

    /// <summary>When it begins for the player, or would if they joined it now.</summary>
    public abstract int Start(Tournament tournament);

    /// <summary>The player has joined it.</summary>
    public abstract void Enter(Tournament tournament, Row join);

    /// <summary>What a round brings in it.</summary>
    public abstract long Gain(Tournament tournament, Row join, RoundReport report);

    /// <summary>Whether the usual rivals are among the others. They keep up with the player from day to day.</summary>
    public virtual bool HasRivals => false;

    /// <summary>The residents who take part beside the player, with their score and since when they have had it.</summary>
    public abstract IEnumerable<(DesignRow Resident, long Score, int Time)> Others(Tournament tournament);
}
