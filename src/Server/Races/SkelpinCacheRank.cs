namespace GameServer;

/// <summary>The player has seen how far they are.</summary>
sealed class SkelpinCacheRank : Command
{
    protected override void Run()
    {
        Row mine = Race.Of(Me);
        mine["previous_rank"] = Int("currentRank");
        mine["previous_score"] = Me["tournament_joins"].Find(mine.Int("active_tournament_id"))?.Long("score") ?? 0;
    }
}
