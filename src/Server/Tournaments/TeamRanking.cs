namespace GameServer;

/// <summary>Says how teams stand in the tournaments that are theirs.</summary>
abstract class TeamRanking : Work
{
    public static TeamRanking Of(Call call) => call.World.Features.Each<TeamRanking>(call).First();

    /// <summary>The best first: those of a league with their scores, or all of them where there are none.</summary>
    public abstract IEnumerable<(GameObject Team, long Score)> Board(Tournament tournament, int league);

    /// <summary>What is over gets its places and prizes, once.</summary>
    public abstract void Settle();
}
