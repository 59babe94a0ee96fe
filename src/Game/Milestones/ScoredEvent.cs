namespace Ridar;

/// <summary>The event whose score fills a ladder of rewards now.</summary>
static class ScoredEvent
{
    public const string Ladders = "reward_milestones";

    /// <summary>Its row in the table "events"; null when none runs, or the player doesn't take part.</summary>
    public static TypeRow? Running => TypeSelect.Select("events")?.rows.Find(static row => LadderOf(row) is > 0 and var ladder && End(ladder) > ServerTime.Now);

    public static int LadderOf(TypeRow type) => type.hasColumn(Ladders) ? type.getInt(Ladders) : 0;

    public static int End(int ladder) => Game.Me!.getRowSet(Ladders).get(ladder)?.getInt("end_time") ?? 0;
}
