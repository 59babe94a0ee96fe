/*
 * Follows LobbyMainQueue, which works through its steps on each visit to the lobby, and checks
 * what these pay, show and open, and that the lobby is free at the end. Enter returns as soon as
 * the lobby window exists, while the queue may still be at work, so tests wait for completed or
 * for the window they need. Tests that need a shared folder, a single step or the time before the
 * lobby build their game themselves.
 */
namespace GameTests;

public sealed class LobbyTests
{
    /// <summary>A player who has found all pieces of the first picture, one of them four times.</summary>
    static readonly string complete = string.Join('\n', Enumerable.Range(101, 9)
        .Select(static piece => $$"""{"id": {{piece}}, "row_set": "bingo_episode_items", "key": "{{piece}}", "data": {"amount": {{(piece == 103 ? 4 : 1)}}} }"""));

    /// <summary>
    /// The last one is the foremost, so Open&lt;MonoModal&gt; gives whatever window is on top.
    /// </summary>
    static T? Open<T>() where T : MonoModal => MonoModal.OpenModals.OfType<T>().LastOrDefault();

    static Play Enter(string newPlayer, Action<SceneObject?, SceneObject>? entered = null)
    {
        Play play = new(Design.With(("new_player", newPlayer)));
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        // Added after the boot and before the lobby loads, so that it hears of the lobby's context
        // before the steps need it. Adding null changes nothing.
        Game.OnContextChange += entered;
        Game.loadContext(Constants.Contexts.Lobby);
        play.Host.Until(static () => Open<ModalLobby>() != null);
        return play;
    }

    [Fact]
    public void An_episode_whose_picture_is_complete_pays_and_opens_the_next()
    {
        using Play play = Enter(complete);
        // Read before the queue pays, as all sums below count from here.
        int coins = Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");
        play.Host.Until(static () => Open<ModalItemsReceived>() != null);
        Assert.Equal("Starfall Carnival is complete!", Open<ModalItemsReceived>()!.Object.Find("ribbon/label")!.Get<Text>()!.Value);
        Collect<ModalItemsReceived>("collect");
        play.Host.Until(static () => Open<ModalPuzzlePieceConversion>() != null);
        Assert.Equal(coins + 2500, InventoryBar.GetInstance().bingoTokenInventoryItem.getCurrentValue()); // the rest has yet to fly there
        play.Host.Run(4);
        // Piece 103 was found four times. One stays in the picture, and the three to spare bring
        // 15 each, 45 in all.
        Assert.Contains(3 * 15, Promise.Numbers(Open<ModalPuzzlePieceConversion>()!.Object));
        Collect<ModalPuzzlePieceConversion>("panel/paper/collect");
        Collect<ModalItemsReceived>("collect");
        play.Host.Until(static () => Context.Get<LobbyMainQueue>() is { completed: true }, within: 60);
        Assert.Equal(coins + 2500 + 3 * 15, Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount"));
        // The bar has to catch up with the account once everything has landed.
        Assert.Equal(coins + 2500 + 3 * 15, InventoryBar.GetInstance().bingoTokenInventoryItem.getCurrentValue());
        Assert.Equal(1, Game.Me.getRowSet("bingo_episode_items").getOrCreate(103).getInt("amount"));
        Assert.Equal("Coral Bay", Open<ModalLobby>()!.activeVuzavovi!.exchangeNode.typeRow.getString("display_name"));
        Assert.Equal(Open<ModalLobby>()!.activeVuzavovi!.exchangeNode, Open<ModalPregame1>()!.bingoRoomParent); // its rooms are open

        // While the window isn't open, the pattern meets null and the wait goes on. The window
        // then gets a little more time before the tap.
        void Collect<T>(string button) where T : MonoModal
        {
            play.Host.Until(() => Open<T>()?.Object.Find(button) is { IsLive: true });
            play.Host.Run(2);
            play.Host.Tap(Open<T>()!.Object.Find(button)!);
        }
    }

    [Fact]
    public void What_two_events_had_left_is_shown_together_and_once()
    {
        using Play play = new(Design.With(("new_player", string.Join('\n', new[] { 1, 2 }.Select(static number =>
            Design.Row(90 + number, "scheduler_data", $"{number}", $$"""{"started": 1, "left_over": [{{Design.Coins(100 * number)}}]}"""))))));
        play.MakeLayers();
        // The step is run by itself, without the queue. Single fails if its name is gone or there
        // twice.
        Step step = Features.Of<Step>().Single(static step => step.Name == "checkLeftOvers");
        Assert.True(step.IsDue);
        Task told = step.Run();
        play.Host.Until(static () => Open<ModalItemsReceived>() != null);
        // The events left 100 and 200, and one window shows the sum.
        Assert.Equal(300, Open<ModalItemsReceived>()!.payout.target());
        Assert.Equal(Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount"), play.TakeWatching(1)); // it was paid before, and no counter goes back
        play.Host.Until(() => told.IsCompleted);
        // Once told, the step is no longer due, so the next visit won't show it again.
        Assert.False(step.IsDue);
    }

    [Fact]
    public void Each_day_of_a_week_the_lobby_is_somewhere_else()
    {
        using Play play = Regular.Come();
        string? yesterday = null;
        // Even days come in anew, odd days stay in the lobby over midnight. Each place is compared
        // only with that of the day before, and null lets the first one pass.
        for (int day = 0; day < 7; day++)
        {
            if (day % 2 == 0)
                play.GoToLobby();
            else
                play.Host.Run(12, 0.5f); // who stays past midnight is there as well
            string place = Open<ModalLobby>()!.Object.Find("place/view/Scenery/picture")!.Get<Image>()!.Picture!.Name;
            Assert.NotEqual(yesterday, place);
            yesterday = place;
            play.Host.Until(static () => ServerRequest.ActiveRequests == 0); // an answer under way would bring back this day's time
            play.Time.Advance(TimeSpan.FromDays(1));
        }

        // Behind a window, events come and go as well.
        ModalPregame1.Make(Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[0]);
        // Time moves after each turn to 3 seconds before the end of the day, so from the second
        // turn on the run of 6 crosses midnight. Nothing is asserted: an exception out of Run is
        // what would fail here.
        for (int day = 0; day < 20; day++, play.Time.Advance(TimeSpan.FromSeconds(ServerTime.TimeToEndOfDay - 3)))
            play.Host.Run(6, 0.5f);
    }

    [Fact]
    public void Who_has_finished_every_episode_plays_on_in_the_last()
    {
        IEnumerable<string> done = Enumerable.Range(1, 6).Select(static id => Design.Row(900 + id, "bingo_episodes", $"{id}", """{"claims": 1}"""));
        using Play play = Enter(string.Join('\n', done.Append(Design.Row(920, "exchanges", "1", """{"last_claimed": 6}"""))));
        play.Host.Until(static () => Context.Get<LobbyMainQueue>() is { completed: true });
        // With all six episodes claimed, there is none left to stand on the podium.
        Assert.Null(Open<ModalLobby>()!.activeVuzavovi);
        LobbyMainQueue.setPopPreGame(true, Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[^1]); // an episode was finished here
        play.Host.Tap(Open<ModalLobby>()!.Object.Find("stage/playOn")!);
        play.Host.Until(static () => Open<ModalPregame1>() != null);
        Assert.Equal("Snowdrop Village", Open<ModalPregame1>()!.bingoRoomParent!.typeRow.getString("display_name"));

        // Ask waits for the load to end. Otherwise the completed queue of the last visit could
        // satisfy the next line.
        play.Ask(static there => Game.loadContext(Constants.Contexts.Lobby, onAfterLoad: there));
        play.Host.Until(static () => Context.Get<LobbyMainQueue>() is { completed: true });
        // The request made above has been used up by playing on and must not open the window at
        // the next visit.
        Assert.Null(Open<ModalPregame1>());
    }

    [Fact]
    public void Who_has_been_here_before_needs_no_tap_to_the_lobby()
    {
        // Both games use this folder, so the second finds what the first has saved. The first is
        // disposed before the second starts.
        string folder = Directory.CreateTempSubdirectory("again").FullName;
        using (Play first = new(folder: folder))
        {
            Scene.Load("Game");
            first.Host.Until(static () => Open<ModalWelcome>()?.Object.Find("StatePlay") is { IsLive: true });
            // Without a tap on the button, more time alone must not lead to the lobby.
            first.Host.Run(2);
            Assert.Null(Open<ModalLobby>());
        }
        using (Play second = new(folder: folder))
        {
            Scene.Load("Game");
            second.Host.Until(static () => Context.Get<LobbyMainQueue>() is { completed: true });
            Assert.True(Open<ModalLobby>()!.isInteractable);
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>A presentation that never calls back keeps its step from ending, and a window may fail while it opens.</summary>
    [Fact]
    public void Nothing_that_fails_keeps_the_lobby_shut()
    {
        using Play play = Enter(Design.Row(901, "currencies", "72", """{"amount": 100}"""), static (_, context) => context.Get<VipSync>()?.onLevelUp += static (_, _) => { });
        // The handler passed to Enter takes the level up and never calls back, so the queue gets
        // stuck at this step.
        LeaveWindowsUntil(static () => Context.Get<LobbyMainQueue>()!.currentStep.step == "checkVipLevel");
        // After 25 the queue still waits, and within the next 10 it gives up with an error that
        // names the step. A change of that limit has to keep it between 25 and 35, or change these
        // numbers.
        play.Host.Run(25);
        Assert.False(Open<ModalLobby>()!.isInteractable);
        Assert.Contains("'checkVipLevel' shows nothing", Assert.Throws<InvalidOperationException>(() => play.Host.Run(10)).Message);
        // Giving up ends only the one step; the queue goes on and frees the lobby.
        LeaveWindowsUntil(static () => Context.Get<LobbyMainQueue>()!.completed);
        Assert.True(Open<ModalLobby>()!.isInteractable);

        Task closed = ModalMessage.Make(new("News"), static _ => throw new InvalidOperationException("no news"));
        Assert.Contains("no news", Assert.Single(play.Host.TakeErrors()));
        play.Host.Step();
        // The failed window is gone and its task has ended, so whoever waits for it can go on.
        // Single also fails if anything else is left open.
        Assert.Equal((true, Open<ModalLobby>()), (closed.IsCompleted, MonoModal.OpenModals.Single()));

        // Goes back from the foremost window at each check, as several may come one after another,
        // but never from the lobby itself.
        void LeaveWindowsUntil(Func<bool> condition) => play.Host.Until(() =>
        {
            if (Open<MonoModal>() is { } window and not ModalLobby)
                window.processBackInput();
            return condition();
        });
    }

    /// <summary>Only windows may keep players waiting. What a step has to ask the server for first belongs to its <see cref="LobbyStep.Prepare"/>.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(30)]
    public void A_step_that_shows_nothing_takes_no_time(int level)
    {
        using Play play = new(Design.With(("new_player", string.Join('\n',
            Design.Row(901, "payouts_milestones", "1", $$"""{"claims": {{level - 1}}}"""), Design.Row(902, "stats", "games_completed", """{"c": 9}""")))));
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        List<string> slow = [];
        for (int visit = 0; visit < 8; visit++)
        {
            Game.loadContext(Constants.Contexts.Lobby);
            play.Host.Until(static () => Context.Get<LobbyMainQueue>() != null);
            LobbyMainQueue queue = Context.Get<LobbyMainQueue>()!;
            (int Frame, int Windows) before = default;
            // Noted as each step begins, to be compared when the same step ends.
            queue.onQueueBeforeStep += _ => before = (Clock.Frame, queue.windowsSeen);
            queue.onQueueAfterStep += step =>
            {
                // A step is slow if its frame has changed though no window was seen and no
                // tutorial runs. One that begins at frame 100 and ends at 103 is reported with 3
                // frames; one that ends at 100 is fine.
                if (Open<ModalLobby>() != null && queue.windowsSeen == before.Windows && ZEMBTutorials.ActiveTutorial == null && Clock.Frame != before.Frame)
                    slow.Add($"{step}: {Clock.Frame - before.Frame} frames");
            };
            // Closes whatever opens until the queue is through, since a window left open would
            // hold it up.
            for (; !queue.completed; play.Host.Run(0.5f))
                if (Open<MonoModal>() is { } window and not ModalLobby)
                    play.Host.Press(Key.Escape);
        }
        Assert.Empty(slow);
    }
}
