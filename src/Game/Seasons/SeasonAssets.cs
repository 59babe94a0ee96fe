/*
 * Names the asset labels that the seasons need, for two threads of the schedule. For each,
 * Seasonal gathers the labels of planned themes, of the current one and of the one the player had
 * last, and leaves out themes that aren't active. A label can come up more than once.
 */
namespace Ridar;

sealed class SeasonAssets : AssetNeeds
{
    /// <summary>Threads of the schedule.</summary>
    const int EventSeasonThread = 14, SeasonThread = 22;

    /// <summary>
    /// The list is filled before it is returned, so the player must be there at the call.
    /// </summary>
    public override IEnumerable<string> Groups() =>
        [.. Seasonal(EventSeasonThread, "event_seasons_themes", "event_seasons", "last_active_season_theme"),
         .. Seasonal(SeasonThread, "seasons_themes", "seasons", "last_active_season_theme_2")];

    static IEnumerable<string> Seasonal(int thread, string themes, string rowSet, string lastTheme)
    {
        foreach (Map planned in Scheduler.Planned(thread))
            foreach (string label in OfActive(Row(themes, planned, "theme")))
                yield return label;
        if (Rows(rowSet).Any(static row => row.storedKey == "1"))
            foreach (string label in OfActive(Seasons.SeasonsTheme))
                yield return label;
        if (Game.Me!.personal.getInt(lastTheme) is > 0 and var last)
            foreach (string label in OfActive(TypeSelect.Select(themes, last)))
                yield return label;

        static IEnumerable<string> OfActive(TypeRow? theme) => IsActive(theme) ? AddressableLoader.Labels(theme, "season_addressables") : [];
    }
}
