/*
 * Brings the player into the state a team screen needs and opens it, one method for each Stop
 * name. Methods that yield names go in steps: at a yield the screen stands as named, and the code
 * behind it clears up or moves on when the caller asks for the next. Join, Leave, Unlock and Stock
 * do the shared preparation. Join and Leave look at the present team first, so they can be called
 * whatever state the player is in.
 */
namespace GameTests;

static class TeamStops
{
    /// <summary>
    /// Feature and PegBoard are keys in feature_unlocks; Foxes is the id of the team that Join
    /// enters without a passcode.
    /// </summary>
    const int Feature = 16, PegBoard = 3, Foxes = 1_000_006;

    [Stop("modal_alliance_info")]
    static void Info(Play play)
    {
        Join(play);
        Give.Cell(play, "name_tags", 1, "amount", 1);
        ModalAllianceInfo.Make();
    }

    [Stop("modal_teams_search_and_create")]
    static IEnumerable<string> Search(Play play)
    {
        Unlock(play);
        Leave(play); // it would close by itself
        foreach (bool create in (bool[])[false, true])
        {
            ModalTeamsSearchAndCreate.Make(create);
            play.Host.Run(2);
            yield return create ? "create" : "join";
            // Runs when the caller asks for the next name, so the modal stays up while this one is
            // looked at.
            MonoModal.OpenModals[^1].Object.Destroy();
        }
    }

    [Stop("modal_alliance_logo_select")]
    static void Logos(Play play) => ModalAllianceLogoSelect.MakeNewAlliance();

    [Stop("modal_teams")]
    static IEnumerable<string> Teams(Play play)
    {
        // From locked to complete: "before" has no teams yet, "lesson" has them with ftue_teams
        // unseen and the peg board locked, "alone" has both unlocked, "team" joins as well. That
        // one must come last, because nothing here leaves the team again.
        foreach (string who in (string[])["before", "lesson", "alone", "team"])
        {
            Give.Cell(play, "feature_unlocks", Feature, "claims", who == "before" ? 0 : 1);
            Give.Cell(play, "tutorials", "ftue_teams", "seen", who == "lesson" ? 0 : 1);
            Give.Cell(play, "feature_unlocks", PegBoard, "claims", who is "before" or "lesson" ? 0 : 1);
            Give.Cell(play, "tutorials", "ftue_zobrik", "seen", 1);
            Give.Cell(play, "currencies", 37, "amount", 12);
            if (who == "team")
                Join(play);
            Stock(play);
            ModalTeams.Make();
            play.Host.Run(4);
            yield return who;
            MonoModal.OpenModals[^1].Object.Destroy();
        }
    }

    [Stop("modal_teams_leaderboards")]
    static IEnumerable<string> Leaderboards(Play play)
    {
        Join(play);
        ModalTeamsLeaderboards.Make();
        play.Host.Run(3);
        yield return "week";
        play.Host.Tap(MonoModal.OpenModals[^1].Object.Find("panel/paper/tabs/all")!);
        play.Host.Run(2);
        yield return "all";
    }

    /// <summary>
    /// Shows the news of a team the player founded. Join comes first so that there is a team whose
    /// name can be compared; one with another name has to be left before founding.
    /// </summary>
    [Stop("modal_team_news")]
    static void News(Play play)
    {
        const string own = "Night Shift";
        Join(play);
        if (Game.Me!.alliance!.name != own)
        {
            Leave(play);
            Give.Cell(play, "currencies", 1, "amount", 5000);
            Give.Cell(play, "personal", "", "alliance_last_created", 0); // they may have founded another one
            play.Ask(static done => _ = new ServerBase.AlliancesCreate(own, 0, "Let's get the next booster today!", "", 3, 1, _ => done(), false));
        }
        ModalTeamNews.Make();
    }

    [Stop("modal_teams_send_symbol")]
    static void Send(Play play)
    {
        Join(play);
        ModalTeamSendItem.Make(3, 1);
    }

    [Stop("modal_teams_weekly_collection")]
    static void Week(Play play)
    {
        Join(play);
        // The task is waited for by running the host, not by blocking, so that work which needs
        // frames can finish.
        Await(LiveOpsSync.syncAll());
        ModalTeamsWeeklyCollection.Make();

        void Await(Task task) => play.Host.Until(() => task.IsCompleted);
    }

    /// <summary>Enough symbols for two reveals.</summary>
    public static void Stock(Play play)
    {
        // Amounts are set to 2, not raised by 2, so repeated calls don't pile up.
        for (int symbol = 1; symbol <= 5; symbol++)
            Give.Cell(play, "teams_collection_symbols", symbol, "amount", 2);
    }

    public static void Unlock(Play play) => Give.Cell(play, "feature_unlocks", Feature, "claims", 1);

    static void Leave(Play play)
    {
        if (Game.Me!.alliance != null)
            Give.Ask(play, static done => _ = new ServerBase.AlliancesLeave(_ => done()));
    }

    /// <summary>
    /// Keeps a team the player already has, so afterwards they are in some team but not necessarily
    /// in Foxes.
    /// </summary>
    public static void Join(Play play)
    {
        Unlock(play);
        if (Game.Me!.alliance == null)
            play.Ask(done => _ = new ServerBase.AlliancesJoin(Foxes, "", _ => done()));
    }
}
