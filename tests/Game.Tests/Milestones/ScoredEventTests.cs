/*
 * Plays through a weekly event by moving the server clock from day to day with SleepUntil. An
 * EventSync in a scene joins the player to the event; from then on currency 69 is the score and
 * row 1 of reward_milestones holds the end time and last claim. The tests follow that score
 * through claims, the event's end and the next week, and last through the lobby, which hands out
 * rewards left over. Coins must be read before a payment, because the assertions compare
 * differences.
 */
namespace GameTests;

/// <summary>An event whose score fills a ladder of rewards, from its first day until after its last.</summary>
public class ScoredEventTests
{
    const int Day = 86400;

    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");
    static VexmorRow Ladder => Game.Me!.getRowSet("reward_milestones").getOrCreate(1);

    /// <summary>The next day with that remainder: 1 is a Friday.</summary>
    static void SleepUntil(Play play, int weekday, int second = 60)
    {
        // The search starts tomorrow, so a call on a matching day sleeps a whole week. Day 0 of
        // the count was a Thursday, which makes remainder 1 a Friday and 4 a Monday. A negative
        // second ends before midnight: 4 with -10 is Sunday, 23:59:50.
        int today = ServerTime.Now / Day, day = today + 1;
        while (day % 7 != weekday)
            day++;
        play.Time.Advance(TimeSpan.FromSeconds(day * Day + second - ServerTime.Now));
    }

    [Fact]
    public void What_an_event_promised_is_paid_also_after_its_end()
    {
        using Play play = new(Give.Allow());
        play.MakeLayers();
        Give.Cell(play, "payouts_milestones", 1, "claims", 4);
        SleepUntil(play, 1);
        SceneObject context = Scene.Add("context");
        EventSync sync = context.Add<EventSync>();
        // The icon is made only after the event was joined, since it shows that event's state.
        play.Host.Until(() => sync.getJoinedEvents().Any());
        SceneObject icon = Template.Create("milestones/RewardMilestonesIcon", CanvasManager.GetLayer(CanvasManager.Layer.UI));
        play.Host.Run(1);
        // It is a minute past midnight on Friday and the event ends as Monday begins, so 2 days,
        // 23 hours and 59 minutes are left.
        Assert.Equal("2d 23h", icon.Find("StateActive/label/text")!.Get<Text>()!.Value);
        Give.Cell(play, "currencies", 69, "amount", 130);
        play.Host.Tap(icon);
        play.Host.Run(2);
        MonoModal window = MonoModal.OpenModals[^1];
        int coins = Coins;
        play.Host.Tap(window.Object.Find("panel/paper/rewards")!.Children[0]);
        play.Host.Run(3);
        // The score of 130 would allow more, but a tap on the first reward claims only up to 40.
        Assert.Equal((coins + 2 * 20, 40), (Coins, Ladder.getInt("last_claim")));
        SceneObject third = window.Object.Find("panel/paper/rewards")!.Children[2];
        // Read from the screen, so the check on both sides of the target holds whatever the design
        // says.
        int target = Promise.NumberAt(third.Find("target")!);
        foreach (int score in (ReadOnlySpan<int>)[target - 1, target])
        {
            Give.Cell(play, "currencies", 69, "amount", score);
            play.Host.Run(1);
            // The score stands on both sides so that a failure tells which of the two values it
            // was.
            Assert.Equal((score, score == target), (score, third.Find("StateClaimable")!.Active));
        }

        SleepUntil(play, 4); // and in the morning it is over
        play.Host.Until(() => !Exists(window));
        play.Ask(static done => _ = new ServerBase.GetMe(_ => done()));
        Give.Cell(play, "currencies", 69, "amount", 900); // too late
        Assert.Equal(0, Ladder.getInt("end_time"));
        // The second request finds nothing left to pay.
        for (int i = 0; i < 2; i++)
            play.Ask(static done => _ = new ServerBase.RewardMilestonesClaim([1], 1000, _ => done()));
        // 140 in all includes the 40 from the tap, so 100 came after the end. They belong to the
        // score when the event ended, the third target, and not to the 900.
        Assert.Equal(coins + 2 * 70, Coins);
    }

    [Fact]
    public void It_counts_the_daubs_of_rounds_that_begin_while_it_runs_and_each_week_anew()
    {
        using Play play = new(Give.Allow(Design.With(("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_odds": 90, "bingo_room_costs": 4}"""),
            ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [0, 100], "items": {}}"""))));
        Give.Cell(play, "payouts_milestones", 1, "claims", 4);
        List<(int Score, int Daubs)> after = [];
        Round(); // on the days before
        Join();
        Round();
        SleepUntil(play, 4, second: -10); // it goes on into Monday
        Round();
        Round();
        Join();
        Round();
        int first = after[0].Daubs;
        // In order: the round before the event scores nothing; the next one counts; the one begun
        // ten seconds before Monday still counts in full; the one begun on Monday adds nothing;
        // and a week later the score starts again from 0.
        Assert.Equal([0, after[1].Daubs - first, after[2].Daubs - first, after[2].Daubs - first, after[4].Daubs - after[3].Daubs], after.Select(static round => round.Score));

        void Join()
        {
            SleepUntil(play, 1);
            SceneObject context = Scene.Add("context");
            context.Add<EventSync>();
            // Once the end lies ahead the player has joined, and the scene object that did it is
            // no longer needed.
            play.Host.Until(static () => Ladder.getInt("end_time") > ServerTime.Now);
            context.Destroy();
        }

        void Round()
        {
            StreakTests.Round(play, isWon: true);
            // The daubs are a running total over all rounds, so a single round's share is the
            // difference of two entries.
            after.Add((Game.Me!.getRowSet("currencies").getOrCreate(69).getInt("amount"), Game.Me!.getRowSet("stats").getOrCreate("daubs").getInt("c")));
        }
    }

    [Fact]
    public void The_lobby_gives_what_was_left()
    {
        using Play play = new(Design.With(("new_player", """
            {"id": 90, "row_set": "reward_milestones", "key": "1", "data": {"left_over": [1, 3]}}
            {"id": 91, "row_set": "tutorials", "key": "ftue_main", "data": {"seen": 1}}
            """)));
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        // Taken after the start and before the lobby is loaded, so that the difference holds just
        // what the lobby gives.
        int coins = Coins;
        Game.loadContext(Constants.Contexts.Lobby);
        play.Host.Until(static () => MonoModal.OpenModals.Any(static modal => modal is ModalItemsReceived));
        play.Host.Run(3);
        // The window is dismissed before the wait for the lobby's queue, which has to finish
        // afterwards. Single also checks that only one such window is open.
        MonoModal.OpenModals.OfType<ModalItemsReceived>().Single().processBackInput();
        play.Host.Until(static () => Context.Get<LobbyMainQueue>()!.completed);
        Assert.Equal(coins + 70, Coins);
    }
}
