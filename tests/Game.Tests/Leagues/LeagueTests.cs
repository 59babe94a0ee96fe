/*
 * Plays weeks of the league from joining to the prize, through the windows that a player would
 * see. Join syncs, joins and sets the score, and End moves the clock past the end and refreshes.
 * Tests then start tasks such as checkTournamentResults and drive the host and the windows by hand
 * until the tasks complete. The open windows are read from MonoModal.OpenModals, whose last entry
 * is the top one.
 */
namespace GameTests;

public sealed class LeagueTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class per test, so tests share no Play through this field.
    /// </summary>
    readonly Play play = new(Give.Allow());

    public LeagueTests()
    {
        play.MakeLayers();
        Give.Cell(play, "feature_unlocks", 4, "claims", 1);
        Give.Cell(play, "personal", "", "offered_profile_change", 1);
    }

    public void Dispose() => play.Dispose();

    /// <summary>
    /// Assert.IsType wants exactly this type, so a derived window on top fails too.
    /// </summary>
    static T Top<T>() where T : MonoModal => Assert.IsType<T>(MonoModal.OpenModals[^1]);

    void Wait(Task task) => play.Host.Until(() => task.IsCompleted);

    /// <summary>
    /// Syncs first, so that after End the current tournament is that of the new week. Score and
    /// currency get the same number; tests that need them apart change one afterwards.
    /// </summary>
    TournamentSync.Tournament Join(int tags)
    {
        Wait(TournamentSync.SyncTournaments());
        TournamentSync.Tournament league = TournamentSync.FindCurrentTournamentByType(1)!;
        Wait(league.joinTournament());
        Give.Cell(play, "tournament_joins", league.id, "score", tags);
        Give.Cell(play, "currencies", 340001, "amount", tags);
        return league;
    }

    void End(TournamentSync.Tournament league)
    {
        // Lands five seconds behind the end, wherever in the week the clock stands now.
        play.Time.Advance(TimeSpan.FromSeconds(league.endTime - ServerTime.Now + 5));
        Wait(Vellicorn.Refresh());
    }

    /// <summary>For the second place, whose prize is neither that of the first nor that of the third.</summary>
    [Fact]
    public void A_result_is_told_and_paid_once_and_leads_to_the_next_league()
    {
        TournamentSync.Tournament league = Join(0);
        // Five seconds before the end the standings have little time left to change once the best
        // score is read. The window below uses three of them and still shows the running week.
        play.Time.Advance(TimeSpan.FromSeconds(league.endTime - ServerTime.Now - 5));
        int best = 0;
        play.Ask(done => _ = new ServerBase.TournamentsInfo(league.id, 1, false, false, reply =>
        {
            best = TournamentInfoData.Make(reply.parsed!).leaders[0].score;
            done();
        }));
        // One tag less than the leader makes the second place, which the rank below confirms.
        Give.Cell(play, "tournament_joins", league.id, "score", best - 1);
        ModalVellicorn.Make();
        play.Host.Run(3);
        SceneObject window = Top<ModalVellicorn>().Object;
        VuzavoviVellicorn mine = window.GetBelow<TournamentLeaderboardDisplay>()!.mine!;
        Assert.Equal(2, mine.leaderInfo.absoluteRank);
        VuzavoviVellicorn first = window.GetAllBelow<VuzavoviVellicorn>().Find(static row => row.leaderInfo.absoluteRank == 1)!;
        // What the window promises as the next prize must be what the row of the first place
        // shows.
        Assert.Equal(Promise.Things(first.Object), Promise.Things(window.Find("panel/paper/StateReady/next")!));
        // The prize is noted while the window still stands, to be compared with what arrives after
        // the week.
        Promise prize = Promise.Of(mine.Object);
        MonoModal.CloseAll();
        End(league);
        // Not waited for here: the task ends after its windows are closed, and the test has to
        // close them itself.
        Task told = Vellicorn.checkTournamentResults();
        // The window opens before its data is there, so the wait is also for tournamentInfo.
        play.Host.Until(static () => MonoModal.OpenModals is [.., ModalVellicornTournamentResults { tournamentInfo: not null }]);
        play.Host.Run(2);
        ModalVellicornTournamentResults result = Top<ModalVellicornTournamentResults>();
        Assert.Equal(2, Promise.NumberAt(result.Object.Find("panel/paper/mine/place")!));
        result.processBackInput(); // also who hurries away gets the prize
        result.handleClaimButtonTapped();
        play.Take();
        play.Host.Until(static () => MonoModal.OpenModals is [.., ModalVellicornPromotion]);
        Top<ModalVellicornPromotion>().close();
        Wait(told);
        prize.AssertKept();
        // Second place in the first week leads up from bronze to silver.
        Assert.Equal(Vellicorn.League.Silver, Vellicorn.MyLeague);

        // A fresh look at the server must not bring the told result back, and the second check
        // must end without opening a window.
        Wait(Vellicorn.Refresh());
        Assert.False(Vellicorn.hasUnclaimedTournamentResults);
        Wait(Vellicorn.checkTournamentResults());
        Assert.Empty(MonoModal.OpenModals);
    }

    [Fact]
    public void Who_was_away_for_two_weeks_hears_first_how_the_first_one_ended()
    {
        // Two weeks are joined and ended without a look at the results, so two of them are
        // waiting. The different scores, 60 and then 40, tell them apart.
        foreach (int tags in (int[])[60, 40])
            End(Join(tags));
        foreach (int tags in (int[])[60, 40])
        {
            Task told = Vellicorn.checkTournamentResults();
            play.Host.Until(static () => MonoModal.OpenModals is [.., ModalVellicornTournamentResults { tournamentInfo: not null }]);
            Assert.Equal(tags, Top<ModalVellicornTournamentResults>().tournamentInfo!.me!.score);
            Top<ModalVellicornTournamentResults>().handleClaimButtonTapped();
            // Closes whatever follows the claim, and goes back only when the top window takes
            // input. One check tells one result, so the second week waits for the next pass of the
            // loop.
            play.Host.Until(() =>
            {
                if (MonoModal.OpenModals is [.., { isInteractable: true } shown])
                    shown.processBackInput();
                return told.IsCompleted;
            });
        }
    }

    [Fact]
    public void The_icon_shows_the_league_that_the_player_comes_to_while_the_lobby_is_open()
    {
        Join(60);
        SceneObject icon = Template.Create("leagues/SharedVellicornLobbyIcon", CanvasManager.GetLayer(CanvasManager.Layer.UI));
        play.Host.Run(1);
        // Looks through all images of the icon for the picture of this league, wherever in the
        // template it sits.
        bool Shows(string league) => icon.GetAllBelow<Image>().Exists(image => image.Picture == Assets.Get<Picture>($"leagues/league-{league}"));
        Assert.True(Shows("bronze"));
        // The icon is not made anew, so it has to notice the changed row by itself. League 3 is
        // gold.
        Give.Cell(play, "users", "", "tournament_1_league", 3);
        play.Host.Run(1);
        Assert.True(Shows("gold") && !Shows("bronze"));
    }

    [Fact]
    public void A_week_that_ends_in_the_open_window_leads_into_the_next_one()
    {
        TournamentSync.Tournament league = Join(60);
        ModalVellicorn.Make();
        play.Host.Run(3);
        var board = Top<ModalVellicorn>().Object.GetBelow<TournamentLeaderboardDisplay>()!;
        Assert.Equal(60, board.mine!.leaderInfo.score);
        // The end passes while the window is open, and nothing but the running host tells it so.
        play.Time.Advance(TimeSpan.FromSeconds(league.endTime - ServerTime.Now + 2));
        play.Host.Run(3);
        Assert.NotEqual(league.id, TournamentSync.FindCurrentTournamentByType(1)!.id);
        // Nobody calls Join again, yet the board has a row for the player in the new week, and the
        // 60 tags stayed with the old one.
        Assert.Equal(0, board.mine!.leaderInfo.score);
    }

    [Fact]
    public void Steps_of_the_week_are_claimed_together_and_a_refusal_leaves_them()
    {
        Join(160);
        ModalVellicorn.Make();
        play.Host.Run(3);
        // The cells stand in the tree with the highest step first, so Reverse puts the first step
        // at index 0. They are looked up at each call, as a reload may change them, and the league
        // window must be the lowest one open.
        VellicornTrackReward[] Steps(string track) => [.. MonoModal.OpenModals[0].Object.GetAllBelow<VellicornTrackReward>()
            .Where(cell => cell.Object.Name == track && cell.Object.Active).Reverse()];
        VellicornTrackReward[] Free() => Steps("free");
        // Reads the target of the second step from its label, so the test holds when the design
        // moves it.
        int second = Promise.NumberAt(Free()[1].Object.GetAbove<VuzavoviVellicornTrack>()!.Object.Find("target")!);
        // Tests both sides of the border: one tag short leaves one step claimable, the exact
        // number makes it two.
        foreach ((int tags, int reached) in ((int, int)[])[(second - 1, 1), (second, 2)])
        {
            Give.Cell(play, "currencies", 340001, "amount", tags);
            // Going through StateLoading makes the window take in the new amount.
            MonoModal.OpenModals[0].toStateByName("StateLoading");
            play.Host.Run(2);
            Assert.Equal(reached, Free().Count(static cell => cell.milestone.claimable));
        }
        Give.Cell(play, "currencies", 340001, "amount", 160);
        Assert.Equal(2, Free().Count(static cell => cell.milestone.claimable));
        // Without a reload the cells still offer their rewards, so the tap reaches the server,
        // which refuses it.
        Give.Cell(play, "currencies", 340001, "amount", 0); // what the game believes is another matter
        play.Host.Tap(Free()[0].Object);
        play.Host.Run(1);
        Assert.All(Free(), static cell => Assert.False(cell.milestone.claimed));
        // Single also asserts that the refusal was told in exactly one message.
        MonoModal.OpenModals.OfType<ModalMessage>().Single().close();
        Give.Cell(play, "currencies", 340001, "amount", 160);
        MonoModal.OpenModals[0].toStateByName("StateLoading");
        play.Host.Run(2);
        // A tap on the second step claims the first one with it; the third stays unclaimed.
        play.Host.Tap(Free()[1].Object);
        play.Take();
        Assert.Equal([true, true, false], Free().Take(3).Select(static cell => cell.milestone.claimed));

        Give.Cell(play, "payouts_milestones", 340011, "last_claim_target", 160); // paid when the player's pass ended
        MonoModal.OpenModals[0].toStateByName("StateLoading");
        play.Host.Run(2);
        // A last claim at 160 covers the first two steps of the pass and not the third.
        Assert.Equal([true, true, false], Steps("pass").Take(3).Select(static cell => cell.Object.Find("StateClaimed")!.Active));
    }

    [Fact]
    public void A_board_of_a_hundred_opens_in_a_frame_and_a_new_score_moves_its_row()
    {
        // Scores fall from 999 to 900, and the player stands at place 80 with 920.
        List<object?> leaders = [.. Enumerable.Range(1, 100).Select(static object? (place) => new Map
        {
            ["object_id"] = place, ["name"] = $"Player {place}", ["object_data"] = new Map { ["image"] = "avatar/cat" }, ["score"] = 1000 - place,
            ["rank"] = place, ["absoluteRank"] = place, ["me"] = place == 80 ? 1 : 0,
        })];
        // Builds new data at each call, so the board gets a second object to compare with the one
        // that it shows.
        TournamentInfoData Info() => TournamentInfoData.Make(new() { ["tournament_type"] = 1, ["league"] = 1, ["leaders"] = leaders, ["me"] = leaders[79] });
        var board = Template.Create("leagues/Standings", CanvasManager.GetLayer(CanvasManager.Layer.UI)).Get<TournamentLeaderboardDisplay>()!;
        play.Host.Step();
        board.initialize(Info());
        play.Host.Step();
        // Takes the siblings of the player's row in their order in the tree; OfType drops children
        // that are no rows.
        VuzavoviVellicorn[] Rows() => [.. board.mine!.Object.Parent!.Children.Select(static row => row.Get<VuzavoviVellicorn>()).OfType<VuzavoviVellicorn>()];
        Assert.Equal(100, Rows().Length);
        board.scrollToMe();
        play.Host.Run(0.2f);

        TournamentInfoData later = Info();
        // Place 10 has 1000 - 10 = 990 as well, so ten players stay ahead and the row goes from 80
        // to 11.
        later.updateLeaderScore(80, 990);
        board.follow(later);
        Assert.Equal(80, Rows()[later.me!.absoluteRank - 1].objectId);
        Assert.Equal(11, later.me.absoluteRank); // behind who had as many before
        // The row takes its new slot at once and only its body is shifted back towards place 80;
        // within a second the shift runs down to 0.
        Assert.True(board.mine!.body.Offset.Y < -1000); // it comes from where it was
        play.Host.Run(1);
        Assert.Equal(0, board.mine.body.Offset.Y);
    }
}
