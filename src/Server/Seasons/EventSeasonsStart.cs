namespace GameServer;

sealed class EventSeasonsStart() : SeasonStart("event_season", "event_seasons", CardAlbum.EventSeason)
{
    protected override IEnumerable<string> Collected => ["event_hyper_collectables", "event_hyper_collections", "event_hyper_collections_rewards", "event_seasons_shop"];

    protected override void Begin(Occasion occasion)
    {
        base.Begin(occasion);
        Me["event_hyper_shop_items"][EventSeasonsEnd.FinalReward]["claims"] = 0;
        Me.Personal["season_shop_alert"] = 1;
        Me.Personal["last_active_season_theme"] = Me["event_seasons"][1]["theme"];
    }
}
