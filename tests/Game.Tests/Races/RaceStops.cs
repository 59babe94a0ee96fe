namespace GameTests;

static class RaceStops
{
    /// <summary>The Blue Cup and the Grand Final of the last time, which the player comes back to.</summary>
    const int Cup = 8, Ended = 703_01460, Final = 10, EndedFinal = 705_01460;

    [Stop("modal_skelpin")]
    static IEnumerable<string> Race(Play play)
    {
        Give.Cell(play, "skelpin", 1, "active_tournament_id", 0); // who has looked at some sides only is still in a race
        ModalSkelpin.Make();
        play.Host.Run(3);
        ((ModalSkelpin)MonoModal.OpenModals[^1]).toTabRace();
        play.Host.Run(1);
        yield return "cups";
        play.Host.Tap(MonoModal.OpenModals[^1].Object.Find("panel/goats")!);
        play.Host.Run(2);
        yield return "best of all time";
        ((ModalSkelpin)MonoModal.OpenModals[^1]).toTabGrandBrix();
        play.Host.Run(2);
        yield return "grand final";
        ((ModalSkelpin)MonoModal.OpenModals[^1]).toStateByName("StateRatSelection");
        play.Host.Run(1);
        yield return "choice";
        Finish(play);
        ((ModalSkelpin)MonoModal.OpenModals[^1]).toTabRace();
        play.Host.Run(2);
        yield return "race";
        play.Host.Run(4);
        yield return "finish";
        Finish(play, Final, EndedFinal, 800);
        ((ModalSkelpin)MonoModal.OpenModals[^1]).toTabGrandBrix();
        play.Host.Run(6);
        yield return "finish of the grand final";
        Give.Cell(play, "skelpin", 1, "active_tournament_id", 0);
    }

    /// <summary>The player has been playing in rooms of that boost.</summary>
    public static void MeasureBy(Play play, int boost)
    {
        foreach (string column in new[] { "last_bingo_boost_played", "bingo_boost_played_before" })
            Give.Cell(play, "personal", "", column, boost);
        Give.Cell(play, "payouts_milestones", Constants.PayoutsMilestones.GrandFinal, "target_factor", boost);
    }

    /// <summary>The first cup's next start, in three minutes at most, with three lucky balls.</summary>
    public static void Join(Play play)
    {
        const int cheddar = 7;
        Task sync = TournamentSync.SyncTournaments();
        play.Host.Until(() => sync.IsCompleted);
        Task<bool> joined = TournamentSync.FindCurrentTournamentByType(cheddar)!.joinTournament();
        play.Host.Until(() => joined.IsCompleted);
        Assert.True(joined.Result);
        play.Ask(static done => _ = new Server.SkelpinRatNumberSelection(1, 1, "[1, 2, 3]", after: reply =>
        {
            Assert.True(reply.wasSuccessful);
            done();
        }));
    }

    /// <summary>Rounds have brought the player's racer that far, as they have seen.</summary>
    public static void Run(Play play, int score)
    {
        Give.Cell(play, "tournament_joins", Skelpin.ActiveTournamentId, "score", score);
        Give.Cell(play, "currencies", 57, "amount", score);
        Give.Cell(play, "tournament_counts", Skelpin.ActiveTournamentId, "seen", score);
        Give.Cell(play, "skelpin", 1, "previous_score", score);
    }

    /// <summary>The player's racer has come to the finish of a race that is over.</summary>
    public static void Finish(Play play, int cup = Cup, int ended = Ended, int score = 300)
    {
        foreach ((string column, int value) in new[]
                 {
                     ("active_tournament_id", ended), ("active_tournament_type", cup), ("active_tournament_end", ServerTime.Now - 5 * 86400),
                     ("active_tournament_game_started", 1), ("rat_id", 2),
                 })
            Give.Cell(play, "skelpin", 1, column, value);
        foreach ((string column, int value) in new[]
                 {
                     ("tournament_id", ended), ("score", score), ("joined_time", ServerTime.Now - 9 * 86400), ("score_time", ServerTime.Now - 8 * 86400), ("claimed", 0),
                 })
            Give.Cell(play, "tournament_joins", ended, column, value);
    }
}
