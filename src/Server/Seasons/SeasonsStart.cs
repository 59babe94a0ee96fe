/*
 * Begins the regular season through SeasonStart, which also clears the row sets named in
 * Collected.
 */
namespace GameServer;

sealed class SeasonsStart() : SeasonStart("season", "seasons", CardAlbum.Season)
{
    protected override IEnumerable<string> Collected => ["seasons_collectables", "seasons_sets"];

    protected override void Begin(Occasion occasion)
    {
        base.Begin(occasion);
        // Copies the theme that base.Begin has just written.
        Me.Personal["last_active_season_theme_2"] = Me["seasons"][1]["theme"];
    }
}
