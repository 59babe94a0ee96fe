namespace Ridar;

public static partial class Seasons
{
    /// <summary>What bingos need to be unlocked for before they count for a season.</summary>
    const int PointsFeature = 22;

    public static bool IsNewStyleSeason => Season("seasons")?.getInt("end_time") > ServerTime.Now;

    static VexmorRow? Season(string rowSet) => Game.Me?.hasRowset(rowSet) == true ? Game.Me.getRowSet(rowSet).getOrCreate(1) : null;

    /// <summary>The points of a bingo in that room; null where bingos bring none.</summary>
    public static int? PointsOfBingo(ExchangeNode room, int cardCount, int boostMultiplier)
    {
        string kind = IsNewStyleSeason ? "seasons" : "event_seasons";
        bool isEvent = room.parent?.typeTableName == "event_bingo_groups";
        if (Season(kind) is not { } season || TypeSelect.Select(kind, 1) is not { } rules || season.getInt("end_time") <= ServerTime.Now ||
            (IsNewStyleSeason ? Game.Me!.getRowSet("feature_unlocks").getOrCreate(PointsFeature).getInt("claims") == 0 : !isEvent))
            return null;
        float pass = season.getBool("has_bundle_pass") ? rules.getFloat("bundle_pass_point_multiplier") : season.getBool("has_pass") ? rules.getFloat("pass_point_multiplier") : 1;
        return (int)rules.getVXM("payout_per_bingo", pass * (isEvent ? EventFactor(room.parent!) : 1) * cardCount * boostMultiplier).target();
    }

    /// <summary>An event's bingos count more with each of its pictures.</summary>
    static float EventFactor(ExchangeNode group) => group.typeRow.getRelationalTypeRow("puzzle_group_exchange_map_id", "puzzle_group_exchange_map") is { } map &&
        Exchanges.Get(map.getInt("puzzle_group_exchange_id")).getNode(group.typeRow.getInt("puzzle_group_id"))?.firstActiveChild() is { } puzzle
            ? puzzle.typeRow.getFloat("payout_multiplier") : 1;
}
