/*
 * Prepares the pregame windows in chosen states for whatever gathers methods by their Stop
 * attribute. A stop that returns names pauses at each yield, so what it changes afterwards shows
 * only in the names that follow. Cards and Event bring up their window through Open, while the two
 * boost stops make theirs directly.
 */
namespace GameTests;

static class PregameStops
{
    /// <summary>
    /// Looked up anew at each use, so a claim made in between moves it on; First throws once no
    /// episode is left unclaimed.
    /// </summary>
    static ExchangeNode Episode => Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes).First(static episode => !episode.claimed);

    [Stop("modal_pregame_episodes")]
    static IEnumerable<string> Cards(Play play)
    {
        Give.Cell(play, "currencies", Constants.Currencies.DaubHighlighter, "amount", ServerTime.Now + 7200);
        Open(play, Episode);
        yield return "classic";
        Give.Cell(play, "bingo_episodes", 2, "claims", 1);
        ModalPregame1 choice = Assert.IsType<ModalPregame1>(MonoModal.OpenModals[^1]);
        // The open window itself is switched to the last room of the same parent, so this look
        // needs no second window.
        choice.updateBingoRoom(choice.bingoRoomParent.children[^1]);
        play.Host.Run(2);
        yield return "mythic";
        Give.Cell(play, "bingo_episodes", 1, "claims", 1);
        Open(play, Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[2]);
        yield return "joker";
    }

    [Stop("modal_pregame_events")]
    static void Event(Play play)
    {
        Give.Cell(play, "event_bingo_groups", 5, "end_time", ServerTime.Now + 100000);
        Give.Cell(play, "event_bingo_groups", 5, "theme", 5);
        Open(play, Exchanges.Get(Constants.ExchangeIds.EventBingoGroups).getNode(5)!);
    }

    static void Open(Play play, ExchangeNode rooms)
    {
        ModalPregame1.Make(rooms);
        // One covering window is closed per turn, so up to six can be cleared.
        for (int i = 0; i < 6; i++)
        {
            play.Host.Run(1);
            if (MonoModal.OpenModals[^1] is not ModalPregame1 and var before)
                before.close(); // it has something to say first
        }
    }

    [Stop("modal_boost_unlock")]
    static void Boost() => ModalBoostUnlock.Make(static boost => boost.initBoostLevel(2));

    [Stop("modal_education_boost")]
    static IEnumerable<string> Boosts(Play play)
    {
        ModalEducationPanels.Make(static pages => pages.setPanelData(Constants.EducationPanelKeys.BingoEpisode, Episode), "modal_education_boost");
        return EducationStops.Pages(play);
    }
}
