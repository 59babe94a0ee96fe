namespace Ridar;

/// <summary>The season that is running for the player.</summary>
public static partial class Seasons
{
    /// <summary>The look of the season.</summary>
    public static TypeRow? SeasonsTheme => Game.Me!.getRowSet("seasons").getOrCreate(1) is var season && season.getInt("end_time") > ServerTime.Now
        ? TypeSelect.Select("seasons_themes", Math.Max(1, season.getInt("theme")))
        : TypeSelect.Select("event_seasons_themes", Math.Max(1, Game.Me!.getRowSet("event_seasons").getOrCreate(1).getInt("theme")));
}
