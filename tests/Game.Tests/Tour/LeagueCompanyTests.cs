/*
 * Plays the league week by week, each time with a score worked out from what the others have.
 * EndWeek joins the week, goes to two minutes before its end, sets the score, and reads the lobby
 * icon, the window, the results and what follows them. The weeks share one player, so the league
 * and the pass that one week leaves behind hold for the next. With a pass, TakeSteps also collects
 * from the reward tracks.
 */
using GameServer;

namespace GameTests;

/// <summary>Reads how weeks of the league end for the second, the first and the last, and for somebody who stays.</summary>
public sealed class LeagueCompanyTests : CompanyReader
{
    const int Tags = 340001;

    [Fact]
    public void The_weeks_of_the_league_say_what_is_written_down() => Tell("company-league", days: 2, () =>
    {
        Luck.Fix(play);
        Give.Cell(play, "feature_unlocks", 4, "claims", 1);
        Give.Cell(play, "personal", "", "offered_profile_change", 1);
        EndWeek("second", static board => board[0] - 1);
        EndWeek("first", static board => board[0] + 1);
        EndWeek("last", static _ => 0);
        EndWeek("middle", static board => board[board.Length / 2] + 1);
        // From here on the player has the pass, so EndWeek takes the steps of the tracks too.
        foreach ((string column, int value) in new[] { ("premium_active", 1), ("end_time", ServerTime.Now + 60 * 86400) })
            Give.Cell(play, "payouts_milestones", Constants.PayoutsMilestones.BingoPassPremium, column, value);
        // Places below the first come from one less than the score just above: place 4 takes
        // board[2] - 1, which three others beat.
        foreach ((int place, Vellicorn.League league) in new[] { (4, Vellicorn.League.Platinum), (3, Vellicorn.League.Diamond), (1, Vellicorn.League.Master) })
        {
            Give.Cell(play, "users", "", "tournament_1_league", (int)league);
            EndWeek($"{league}, with a pass", board => place == 1 ? board[0] + 1 : board[place - 2] - 1);
        }
        EndWeek("Master once more", static board => board[0] - 1); // its steps begin anew
    }, static options => Design.Dye(Tour.Trick(Give.Allow(Design.With())(options))));

    /// <param name="score">What it takes, by what the others have.</param>
    void EndWeek(string name, Func<int[], int> score)
    {
        // The week can only be found once the sync is over, and only a joined one has a row whose
        // cells can be set below.
        Wait(TournamentSync.SyncTournaments());
        TournamentSync.Tournament week = TournamentSync.FindCurrentTournamentByType(Vellicorn.TournamentType)!;
        Wait(week.joinTournament());
        Give.Cell(play, "tournament_joins", week.id, "joined_time", ServerTime.Now / 3600 * 3600); // how well others do hangs on that second
        // Leaves 120 seconds, enough to read the window while the week still runs.
        play.Time.Advance(TimeSpan.FromSeconds(week.endTime - ServerTime.Now - 120));
        int[] board = [];
        // The player's own score is left out, so that the board holds only those to be beaten or
        // let past.
        play.Ask(done => _ = new ServerBase.TournamentsInfo(week.id, Vellicorn.TournamentType, false, false, reply =>
        {
            board = [.. TournamentInfoData.Make(reply.parsed!).leaders.Where(static one => !one.isMe).Select(static one => one.score)];
            done();
        }));
        int tags = score(board);
        // The score stands in two places, the joined week and the currency of the tags, and both
        // get the same number.
        Give.Cell(play, "tournament_joins", week.id, "score", tags);
        Give.Cell(play, "currencies", Tags, "amount", tags);
        ReadIcon($"{name} in the lobby", "leagues/SharedVellicornLobbyIcon");
        ModalVellicorn.Make();
        Read($"{name} before the end");
        if (Game.Me!.hasPass)
            TakeSteps(name);
        if (name == "last")
        {
            // One more than the lowest of the others lifts the player off the last place. The
            // score goes back to tags afterwards, so that the week still ends as last.
            Give.Cell(play, "tournament_joins", week.id, "score", board[^1] + 1);
            play.Host.Run(61);
            ReadOn("last, and past the next one a minute later");
            Give.Cell(play, "tournament_joins", week.id, "score", tags);
        }
        Close();
        // Three minutes are more than the two that were left, so the week is over when the results
        // are asked for.
        play.Time.Advance(TimeSpan.FromMinutes(3));
        Wait(Vellicorn.Refresh());
        // Kept rather than waited for at once, because the results have to be read and claimed
        // first. EndWeek waits for it at the end.
        Task told = Vellicorn.checkTournamentResults();
        play.Host.Run(1);
        Read($"{name}: results");
        Count(name, () =>
        {
            ((ModalVellicornTournamentResults)MonoModal.OpenModals[^1]).handleClaimButtonTapped();
            play.Host.Run(1);
            if (MonoModal.OpenModals[^1] is ModalItemsReceived)
                play.Take();
            play.Host.Run(1);
        });
        if (MonoModal.OpenModals.Count > 0)
        {
            Read($"{name}: the next league");
            Close();
        }
        Wait(told);
    }

    /// <summary>The second step of each track, and with it the first.</summary>
    void TakeSteps(string name)
    {
        foreach (string track in (string[])["free", "pass"])
        {
            // Steps are counted from the end here, so [^2] is the second one. A track needs at
            // least two.
            SceneObject second = Window.GetAllBelow<VellicornTrackReward>().ConvertAll(static step => step.Object).FindAll(step => step.Name == track)[^2];
            ScrollTo(second);
            Count($"{name}: {track} steps", () =>
            {
                play.Host.Tap(second);
                play.Take();
            });
        }
        ReadOn($"{name}: steps taken");
    }

    /// <summary>
    /// Keeps the game running until the task is over, instead of blocking the thread that has to
    /// move it on.
    /// </summary>
    void Wait(Task task) => play.Host.Until(() => task.IsCompleted);
}
