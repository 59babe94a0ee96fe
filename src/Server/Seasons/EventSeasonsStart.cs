/*
 * Begins an event season through SeasonStart, after HyperCollection has begun its own part.
 */
namespace GameServer;

sealed class EventSeasonsStart() : SeasonStart("event_season", "event_seasons", CardAlbum.EventSeason)
{
    protected override IEnumerable<string> Collected => ["event_seasons_shop"];

    protected override void Begin(Occasion occasion)
    {
        HyperCollection.Begin(Call);
        base.Begin(occasion);
        Me.Personal["season_shop_alert"] = 1;
        // Has to follow base.Begin, which writes the new theme.
        Me.Personal["last_active_season_theme"] = Me["event_seasons"][1]["theme"];
    }
}
