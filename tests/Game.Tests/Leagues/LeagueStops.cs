/*
 * Brings the windows of the league into the states that the Stop attributes name. An iterator
 * yields a name when a state is reached and goes on when its caller asks for the next one, while a
 * void method has a single state. League and Results first call Open, because their windows need a
 * joined tournament; the others get by without one.
 */
namespace GameTests;

static class LeagueStops
{
    /// <summary>
    /// The order matters: the sync makes the tournament known, and its id is needed to join and to
    /// set the score. The score and the currency are separate cells, and both get the same number
    /// so that standing and rewards agree.
    /// </summary>
    static void Open(Play play, int tags)
    {
        Give.Cell(play, "feature_unlocks", 4, "claims", 1);
        Give.Cell(play, "personal", "", "offered_profile_change", 1);
        Sync(play);
        TournamentSync.Tournament league = TournamentSync.FindCurrentTournamentByType(1)!;
        play.Ask(done => _ = new ServerBase.TournamentsJoin(league.id, _ => done()));
        Give.Cell(play, "tournament_joins", league.id, "score", tags);
        Give.Cell(play, "currencies", 340001, "amount", tags);
    }

    static void Sync(Play play)
    {
        // The task moves on only while the host runs, so the host is driven until it is complete.
        Task sync = TournamentSync.SyncTournaments();
        play.Host.Until(() => sync.IsCompleted);
    }

    [Stop("modal_vellicorn")]
    static IEnumerable<string> League(Play play)
    {
        Open(play, 160);
        ModalVellicorn.Make();
        play.Host.Run(4);
        yield return "mine";
        // The path leads through StateBronze, so it is found while the window shows that league.
        // The player must not have been moved to another one before.
        play.Host.Tap(MonoModal.OpenModals[^1].Object.Find("panel/paper/leagues/StateBronze/right")!);
        play.Host.Run(1);
        yield return "next";
    }

    [Stop("modal_education_vellicorn")]
    static IEnumerable<string> Rules(Play play)
    {
        // The first panel gets ten seconds to play out before its name is yielded, the one behind
        // the right button four.
        ModalEducationPanels.Make(prefabkey: "modal_education_vellicorn");
        play.Host.Run(10);
        yield return "tags";
        ((ModalEducationPanels)MonoModal.OpenModals[^1]).tapRightButton();
        play.Host.Run(4);
        yield return "leagues";
    }

    [Stop("modal_vellicorn_results")]
    static void Results(Play play)
    {
        Open(play, 700);
        ModalVellicornTournamentResults.Make(TournamentSync.FindCurrentTournamentByType(1)!.id); // looks the same before the end
        play.Host.Run(4);
    }

    /// <summary>
    /// The league windows take design rows, so no standings have to be prepared.
    /// </summary>
    [Stop("modal_vellicorn_promotion")]
    static void Rise(Play play) => ModalVellicornPromotion.Make(Vellicorn.RowOf(Vellicorn.League.Gold)!, Vellicorn.RowOf(Vellicorn.League.Silver)!);

    [Stop("modal_vellicorn_demotion")]
    static void Fall(Play play) => ModalVellicornDemotion.Make(Vellicorn.RowOf(Vellicorn.League.Gold)!, Vellicorn.RowOf(Vellicorn.League.Silver)!);

    [Stop("modal_vellicorn_no_league_change")]
    static void Stay(Play play) => ModalVellicornNoLeagueChange.Make(Vellicorn.RowOf(Vellicorn.League.Diamond)!);
}
