namespace Ridar;

/// <summary>What the items of this week are.</summary>
static class CollectionTheme
{
    /// <summary>Its "sprite" and "name"; null when the theme has nothing for that day.</summary>
    public static Map? Item(int day) =>
        TypeSelect.Select("teams_collection_themes", Math.Max(1, Game.Me!.getRowSet("teams_collection_weekly").getOrCreate(1).getInt("theme")))?
            .getJsonDictionary("data")?.GetValueOrDefault(Values.Text(day)) as Map;

    public static string DayName(int day) => new StringLocalized(Helpers.settingListString("teams_weekly_collection_day_order").ElementAtOrDefault(day - 1)).value;
}
