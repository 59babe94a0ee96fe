/*
 * Checks what a player keeps or gets back when the program ends during a round. Each test runs the
 * game twice over one temporary folder: the first run begins a round and is disposed before the
 * round is settled, the second loads the saved player and the design from that folder. Coins,
 * stats, expirables and items are then compared in the second run. The folder carries all state
 * between the runs, so it is deleted last.
 */
namespace GameTests;

public class ReimbursementTests
{
    const int Cosmic = 3;

    static int Counted(string what) => Game.Me!.getRowSet("stats").getOrCreate(what).getInt("c");

    /// <summary>
    /// Read anew at each use, so an amount has to be kept in a local before the action it is
    /// compared across.
    /// </summary>
    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");

    /// <summary>The game ends in the middle of a round, and is started again.</summary>
    [Fact]
    public void A_round_that_was_cut_off_costs_nothing()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        int before;
        // The expirable of type 3 is the one that the golf ball exchange below spends; its distant
        // expiry keeps it from running out first.
        using (var play = new Play(Design.With(("new_player", Design.Row(990, "expirables", "1", """{"type": 3, "expiry": 2000000000}"""))), folder))
        {
            before = Coins;
            play.Ask(done => _ = new Server.BingoGameBegin(2, 1, 2, null, _ => done()));
            int begun = Coins;
            play.Ask(done => _ = new Server.BingoPowerupUse(2, 2, useInGameCost: true, null, _ => done()));
            // Entry and power-up must each have cost something, or the refund checked later would
            // prove nothing.
            Assert.True(Coins < begun && begun < before);
            play.Ask(done => _ = new Server.ExpirablesGolfBallExchange(Cosmic, [], after: _ => done()));
            Assert.Equal((1, 1, 0), (Counted("power_ups"), Counted("lucky_shot_used"), SharedExpirableDisplay.Balance(Cosmic)));
        }
        // No new_player rows are given here: the player is the one saved by the first run, with
        // the design which that run left in the folder.
        using (var play = new Play(options => options with { DesignFolder = Path.Combine(folder, "design") }, folder))
        {
            play.MakeLayers();
            Step step = Features.Of<Step>().Single(static step => step.Name == "checkForGameReimbursement");
            Assert.True(step.IsDue);
            Task done = step.Run();
            play.Host.Until(static () => MonoModal.OpenModals.Count > 0);
            play.Host.Run(1);
            play.Host.Tap(MonoModal.OpenModals[0].Object.Find("StateReturn/panel/buttons/take")!);
            play.Host.Until(static () => MonoModal.OpenModals is [.., ModalItemsReceived]);
            play.Host.Run(1);
            MonoModal.OpenModals[^1].processBackInput();
            play.Host.Until(() => done.IsCompleted);
            Assert.Equal((before, false), (Coins, step.IsDue));
            // The stats are taken back along with the costs, and the spent expirable returns, so
            // all three are as they were before the round.
            Assert.Equal((0, 0, 1), (Counted("power_ups"), Counted("lucky_shot_used"), SharedExpirableDisplay.Balance(Cosmic)));
            // The round has been refunded, so asking the server directly once more has to fail.
            play.Ask(answered => _ = new Server.BingoGameReimbursement(after: reply =>
            {
                Assert.False(reply.wasSuccessful);
                answered();
            }));
            // Each pass moves the clock half a day and one second. The rounds thus begin about 0,
            // 43,201 and 86,402 seconds after the refund, and the third, more than a day later, is
            // paid back again.
            foreach (bool comesBack in (ReadOnlySpan<bool>)[false, false, true]) // nobody's computer fails in every round that goes badly
            {
                before = Coins;
                play.Ask(done => _ = new Server.BingoGameBegin(2, 1, 1, null, _ => done()));
                Assert.True(step.IsDue);
                _ = step.Run();
                play.Host.Until(static () => MonoModal.OpenModals.Count > 0);
                // The window opens either way but shows StateReturn just for a refund. Coins are
                // compared before anything is tapped, so the refund does not wait for the take
                // button.
                Assert.Equal((comesBack, comesBack, false), (MonoModal.OpenModals[0].Object.Find("StateReturn")!.Active, Coins == before, step.IsDue));
                MonoModal.OpenModals[0].close();
                play.Host.Step(Seconds.Day / 2 + 1);
            }
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>In the lobby, or else before the next round.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_round_that_was_lost_after_its_last_ball_shows_all_that_it_has_paid(bool playsOn)
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        // Items are forced in the odds so that the round has something to pay. Rooms 91 and 92
        // share rules and odds, because the second run changes the stored room number.
        using (RoomPlayer player = new(Design.With(
            ("new_player", LuckyShotTests.Poor(coins: 10000, shots: 1) + "\n" + """
                {"id": 995, "row_set": "bingo_streaks", "key": "5", "data": {"type": 1, "start_time": 1, "end_time": 2000000000, "launch_seen": 1, "current_streak": 1}}
                """),
            ("bingo_streaks", $$"""
                {"name": "text", "group": "int", "streak_bonuses_order": "list", "req_ml": "rule"}
                {"id": 1, "name": "Streak", "group": 1, "req_ml": [], "streak_bonuses_order": [{{StreakBonuses.DoubleCoins}}]}
                """),
            ("settings", """{"id": 990, "name": "streak_doubler_include_items", "value": 1}"""),
            ("bingo_card_items", """
                {"like": 1, "id": 91, "payout": [{"type": "cell", "rowSet": "currencies", "rowKey": "1", "column": "amount", "operator": "+=", "target": 7}]}
                """),
            ("bingo_room_odds", """{"like": 1, "id": 91, "bingos": [100], "items": {"1": {"amount": 2, "forced": 2}, "91": {"amount": 2, "forced": 2}}}"""),
            ("bingo_room_rules", """{"like": 1, "id": 91, "ball_call_count": 40, "ball_call_interval": 0.2}"""),
            ("bingo_rooms", """
                {"like": 1, "id": 91, "bingo_room_rules": 91, "bingo_room_odds": 91}
                {"like": 1, "id": 92, "bingo_room_rules": 91, "bingo_room_odds": 91}
                """)), folder: folder))
        {
            player.Enter(91, 2);
            // Disposing the player right after this leaves the round unsettled in the folder,
            // where the second run finds it as the unpaid round.
            LuckyShotTests.GoToTheLastBall(player);
        }
        using (Play play = new(Give.Allow(options => options with { DesignFolder = Path.Combine(folder, "design") }), folder))
        {
            play.MakeLayers();
            Give.Cell(play, "round", "now", "room", 92); // the room has another number now
            Assert.True(ZEMBTutorials.TutorialBegin(Constants.Tutorial.MainFtue.Key)); // as the welcome does, as long as no round was counted
            // Has to be taken before the step runs, since the step changes these amounts.
            Dictionary<(string, string), int> before = Owned();
            // Before a round, the one due step that precedes it settles the old one; in the lobby
            // a step of its own does. Either way nothing may be kept afterwards.
            _ = playsOn ? Features.Of<IPrecedesRound>().Single(static step => step.IsDue).Run() : Step("payUnpaidRound");
            play.Host.Until(static () => !UnpaidRound.IsKept);
            // Keeps gains alone: 3 before and 5 now gives 2, a thing not owned before counts from
            // 0, and what stayed equal or shrank is dropped.
            Dictionary<(string, string), int> came = Owned().Select(thing => (thing.Key, More: thing.Value - before.GetValueOrDefault(thing.Key)))
                .Where(static thing => thing.More > 0).ToDictionary();
            // Otherwise an empty window would match an empty gain and the test would pass for
            // nothing.
            Assert.NotEmpty(came);
            if (!playsOn)
            {
                Assert.Null(ZEMBTutorials.ActiveTutorial); // nobody is invited to the first round again
                // In the lobby, paying and showing are two steps; before a round, the step started
                // above does both.
                _ = Step("showUnpaidRound");
            }
            play.Host.Until(static () => MonoModal.OpenModals is [.., ModalItemsReceived]);
            play.Host.Run(2);
            // Sorted on both sides, so that the order in the window does not matter, just the
            // things and their amounts.
            Assert.Equal(came.OrderBy(static thing => thing.Key), Promise.Things(MonoModal.OpenModals[^1].Object).OrderBy(static thing => thing.Key));
        }
        Directory.Delete(folder, recursive: true);

        // What chests have in them.
        static Dictionary<(string, string), int> Owned() => Game.Me!.getRowSet("power_ups")
            .Concat(new[] { Constants.Currencies.BingoToken, Constants.Currencies.Gems }.Select(static id => Game.Me.getRowSet("currencies").getOrCreate(id)))
            .ToDictionary(static row => (row.rowSet.name, row.storedKey!), static row => row.getInt("amount"));
    }

    /// <summary>
    /// Single throws unless exactly one step of that name is due, so each call also checks that the
    /// step is due.
    /// </summary>
    static Task Step(string name) => Features.Of<Step>().Single(step => step.Name == name && step.IsDue).Run();

    /// <summary>A lucky shot wins a bingo. Its answer comes or gets lost, and the program is closed or just gone.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_shot_that_was_paid_for_counts_however_the_program_ends(bool isKilled, bool isLost)
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        Func<GameServer.ServerOptions, GameServer.ServerOptions> design = Design.With(("new_player", LuckyShotTests.Poor(coins: 10000, shots: 1)),
            ("bingo_room_odds", """{"like": 1, "id": 91, "bingos": [100], "shot_bingos": [0, 100], "items": {}}"""),
            ("bingo_room_rules", """{"like": 1, "id": 91, "ball_call_count": 40, "ball_call_interval": 0.2}"""),
            ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_rules": 91, "bingo_room_odds": 91}"""));
        // AlterReply receives the reply that the server has already made, so returning null loses
        // the answer and not the shot.
        using (RoomPlayer player = new(options => design(options) with
               {
                   AlterReply = (command, reply) => isLost && command == "BingoGameAdditionalDaubs" ? null : reply,
               }, folder: folder))
        {
            player.Enter(91, 2);
            LuckyShotTests.GoToTheLastBall(player);
            player.Host.Tap(LuckyShotTests.Fire()!.Object);
            // Waits for the command to be posted and not for its answer to take effect, so the
            // program can end in between.
            player.Host.Until(() => player.Play.Posts.Contains("BingoGameAdditionalDaubs"));
            // A killed program never gets Close and is merely disposed.
            if (!isKilled)
                player.Host.Close();
        }
        // In all three cases the bingo counts exactly once. The empty reimbursement list and the
        // missing intro show that the round passes for a played one, with nothing left to refund.
        using (RoomPlayer player = new(options => options with { DesignFolder = Path.Combine(folder, "design") }, folder: folder))
            Assert.Equal((1, "[]", null), (Game.Me!.getRowSet("stats").getOrCreate("bingos").getInt("c"),
                Game.Me.personal.getString("game_reimbursement_ml"), RoomPlayer.Open<ModalMainFTUEIntro>()));
        Directory.Delete(folder, recursive: true);
    }
}
