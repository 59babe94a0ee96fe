namespace GameTests;

static class PregameStops
{
    static ExchangeNode Episode => Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes).First(static episode => !episode.claimed);

    [Stop("modal_pregame_episodes")]
    static void Cards() => ModalPregame1.Make(Episode);

    [Stop("modal_pregame_events")]
    static void Event()
    {
        Game.Me!.getRowSet("event_bingo_groups").getOrCreate(1)["end_time"] = ServerTime.Now + 100000;
        ModalPregame1.Make(Exchanges.Get(Constants.ExchangeIds.EventBingoGroups).getNode(1)!);
    }

    [Stop("modal_education_boost")]
    static void Boosts() => ModalEducationPanels.Make(static pages => pages.setPanelData(Constants.EducationPanelKeys.BingoEpisode, Episode), "modal_education_boost");
}
