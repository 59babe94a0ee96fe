namespace Ridar;

/// <summary>It begins for the player and for their team.</summary>
sealed class TeamsCollectionTimes() : LiveFeature("teams_collection_weekly", static id => new Server.TeamsCollectionStart(id), static id => new Server.TeamsCollectionEnd(id))
{
    public override bool HasBegun(int schedulerId) =>
        base.HasBegun(schedulerId) && (Game.Me!.alliance is not { } team || team.getRowSet("scheduler_data").get(schedulerId)?.getInt("started") == 1);
}
