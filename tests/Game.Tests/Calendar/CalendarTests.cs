/*
 * Checks the calendar from both sides: what the server plans, and what a client's Scheduler and
 * sync objects make of it as time passes. Ask turns a server command with a callback into a plain
 * call that returns the reply, and Planned uses it to fetch the schedule for a number of days.
 * Some tests inspect the plan or the design alone, others send start and end commands at the wrong
 * and the right time, and the longest plays two months in several stays. Time is moved by hand, so
 * a step has to be followed by a run of the host or a request before its effect can be checked.
 */
using GameServer;

namespace GameTests;

public class CalendarTests
{
    const int Day = 86400, EventRoomThread = 8;

    static ServerRequest Ask(Play play, Func<Action<ServerRequest>, ServerBase.ServerCommand> command)
    {
        // Set before done is called, and play.Ask returns after done, so the reply is there when
        // it is returned.
        ServerRequest? reply = null;
        play.Ask(done => command(request =>
        {
            reply = request;
            done();
        }));
        return reply!;
    }

    /// <summary>
    /// Asks from second 0 up to the given number of days and wraps each raw map of the reply in a
    /// ScheduledItem.
    /// </summary>
    static List<Scheduler.ScheduledItem> Planned(Play play, int days) =>
        ((List<object?>)Ask(play, reply => new ServerBase.SchedulerSync(0, days * Day, new(reply))).parsed!["schedule"]!)
            .ConvertAll(static item => new Scheduler.ScheduledItem((Map)item!));

    [Fact]
    public void Two_events_run_at_any_time_and_all_have_their_turn()
    {
        using var play = new Play();
        List<Scheduler.ScheduledItem> events = Planned(play, 30).FindAll(static item => item.threadTypeId == EventRoomThread);
        HashSet<int> groups = [];
        // Looks every six hours for 15 days, which makes 60 samples, well inside the 30 days
        // planned.
        for (int time = ServerTime.Now; time < ServerTime.Now + 15 * Day; time += Day / 4)
        {
            int[] running = [.. events.Where(item => item.startTime <= time && time <= item.endTime).Select(static item => Values.Int(item.data!["event_bingo_group"]))];
            // Counted by group, so two overlapping items of one group are one event and would fail
            // here.
            Assert.Equal(2, running.Distinct().Count());
            groups.UnionWith(running);
        }
        // Every group in the table must have been met within those 15 days.
        Assert.Equal(TypeSelect.Select("event_bingo_groups")!.Count(), groups.Count);
    }

    /// <summary>The climb has two.</summary>
    [Fact]
    public void Each_event_comes_as_one_with_its_own_game()
    {
        using var play = new Play();
        Map[] events = [.. Design.Rows("calendar").Select(static row => (Map)row.Row["data"]!).Where(static data => data.ContainsKey("event_bingo_group"))];
        // Assert.All passes on an empty list, so this makes sure that there is something to check.
        Assert.NotEmpty(events);
        // The theme's prefab has to begin with the group's and need not equal it, which leaves
        // room for a group with more than one variant.
        Assert.All(events, static data => Assert.StartsWith(
            TypeSelect.Select("event_bingo_groups", Values.Int(data["event_bingo_group"]))!.getString("minigame_prefab"),
            TypeSelect.Select("event_themes", Values.Int(data["theme"]))!.getString("minigame_prefab")));
    }

    [Fact]
    public void Each_day_of_a_year_begins_something_and_weekends_the_most()
    {
        // These have to be constants, because the patterns below accept nothing else.
        const int passes = 3, cups = 5, eventRooms = 8, collections = 15, streaks = 16, offers = 17, holidays = 18, sales = 23, scores = 24;
        DesignTable calendar = new DesignTables(Path.Combine(AppContext.BaseDirectory, "content", "design"))["calendar"];
        // Whole days since the epoch, so that a start time divided by Day gives the key of its
        // day.
        int today = (int)new DateTimeOffset(2026, 1, 5, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds() / Day;
        ILookup<int, int> begins = GameServer.Calendar.Between(calendar, today * Day, (today + 365) * Day)
            .Where(static occasion => occasion.Thread is not (passes or cups or offers or holidays or sales))
            .ToLookup(static occasion => occasion.Start / Day, static occasion => occasion.Thread);
        // A lookup returns an empty group for a missing key, so a day on which nothing begins
        // counts 0 and fails, as the least is 1 or more.
        Assert.All(Enumerable.Range(today, 365), day =>
        {
            (int least, int most) = DateTimeOffset.FromUnixTimeSeconds(day * (long)Day).DayOfWeek switch
            {
                DayOfWeek.Friday => (3, 4),
                DayOfWeek.Saturday or DayOfWeek.Sunday => (2, 4),
                DayOfWeek.Monday => (1, 2),
                _ => (1, 3),
            };
            // Distinct counts threads and not occasions: two that begin on one day in the same
            // thread are 1.
            Assert.InRange(begins[day].Distinct().Count(), least, most);
            Assert.Contains(begins[day], static thread => thread is eventRooms or collections or streaks or scores); // what players of level 5 have
        });
    }

    [Fact]
    public void An_event_begins_and_ends_for_a_player_once_and_in_its_time()
    {
        using Play play = new(Design.With(("new_player", """{"id": 90, "row_set": "feature_unlocks", "key": "7", "data": {"claims": 1}}""")));
        List<Scheduler.ScheduledItem> planned = Planned(play, 5).FindAll(static item => item.threadTypeId == EventRoomThread);
        // Relies on the order of the plan: the first item is running already and the last has not
        // begun, as the refused start below confirms.
        Scheduler.ScheduledItem now = planned[0], later = planned[^1];
        int group = Values.Int(now.data!["event_bingo_group"]);

        // A room can be entered just between start and end: refused before the start, allowed
        // after it, refused again once the time is over.
        Assert.False(Enters());
        Assert.False(Starts(later));
        Assert.True(Starts(now));
        Assert.True(Enters());
        Assert.False(Ends(now));
        Assert.False(Closes(now));
        // One second past the end, as the end second itself still belongs to the event.
        play.Time.Advance(TimeSpan.FromSeconds(now.endTime + 1 - ServerTime.Now));
        Assert.False(Enters());
        Assert.True(Ends(now));
        Assert.True(Closes(now));
        Assert.False(Closes(later));
        // An event that has ended cannot be started a second time.
        Assert.False(Starts(now));
        Assert.Equal(1, Game.Me!.getRowSet("scheduler_data").getOrCreate(Values.Int(now.rowData["id"])).getInt("ended"));

        bool Starts(Scheduler.ScheduledItem item) => Ask(play, reply => new Server.EventRoomsStart(Values.Int(item.rowData["id"]), after: new(reply))).wasSuccessful;
        bool Ends(Scheduler.ScheduledItem item) => Ask(play, reply => new Server.EventRoomsEnd(Values.Int(item.rowData["id"]), after: new(reply))).wasSuccessful;
        bool Closes(Scheduler.ScheduledItem item) => Ask(play, reply => new ServerBase.SchedulerSetFlag(Values.Int(item.rowData["id"]), "ended", 1, new(reply))).wasSuccessful;
        bool Enters() => Ask(play, reply => new Server.BingoGameBegin(Constants.ExchangeIds.EventBingoRooms, group, 1, after: new(reply))).wasSuccessful;
    }

    [Fact]
    public void What_has_begun_and_was_planned_anew_meanwhile_ends_and_comes_again()
    {
        const int sale = 2302;
        ManualTime time = new(); // a Monday, six days before the sale
        // The id joins the calendar row with the number of the fortnight: day 20,000 / 14 = 1428
        // gives 230201428. It has to match the id that the server makes for the coming sale.
        int id = sale * 100_000 + (int)(time.GetUtcNow().ToUnixTimeSeconds() / Day / 14);
        using Play play = new(Design.With(("new_player", Design.Row(90, "scheduler_data", $"{id}", """{"started": 1}"""))), time: time);
        // The row says started although the sale is still six days off, and the server lets the
        // player end it.
        Assert.True(Ask(play, reply => new ServerBase.SchedulerSetFlag(id, "ended", 1, new(reply))).wasSuccessful);
        play.Time.Advance(TimeSpan.FromDays(6));
        Assert.True(Ask(play, reply => new Server.SalesStart(id, after: new(reply))).wasSuccessful);
        VexmorRow mine = Game.Me!.getRowSet("scheduler_data").get(id)!;
        // Starting the same id again clears the ended flag, so the earlier end does not block the
        // sale.
        Assert.Equal((1, 0), (mine.getInt("started"), mine.getInt("ended")));
    }

    /// <summary>The first and last days of the player's stays in two months: they are there all the time, come back now and then, or miss nearly everything.</summary>
    [Theory]
    [InlineData(0, 59)]
    [InlineData(0, 7, 22, 23, 34, 34, 45, 59)]
    [InlineData(0, 0, 59, 59)]
    public void Every_event_begins_and_ends_once_for_whoever_is_there_while_it_runs(params int[] stays)
    {
        string folder = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
        ManualTime time = new();
        DateTimeOffset first = time.GetUtcNow();
        List<Scheduler.ScheduledItem>? calendar = null;
        List<string> told = [];
        List<(int From, int To)> seen = [];
        // Takes the days in pairs, first and last. They must ascend, as the one clock runs on
        // through all stays while each stay opens a new program over the same folder.
        for (int stay = 0; stay < stays.Length; stay += 2)
        {
            time.Advance(first.AddDays(stays[stay]) - time.GetUtcNow());
            using Play play = new(folder: folder, time: time);
            // Players join events and tournaments, and nobody begins them; that of teams is a week of their collection.
            calendar ??= Planned(play, 60).FindAll(static item => !item.data!.ContainsKey("event") &&
                (!item.data.ContainsKey("tournament") || item.data.ContainsKey("teams_collection_weekly")));
            int from = ServerTime.Now;
            Scene.Add("lobby").Add<LiveOpsSync>();
            play.Ask(static done => Scheduler.Bootstrap().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
            // The clock jumps eight hours, then the host runs so that the sync can react. With
            // equal days, as in 0 to 0, the condition fails at once and the stay is just the first
            // short run.
            for (play.Host.Run(2); time.GetUtcNow() < first.AddDays(stays[stay + 1]); play.Host.Run(61, 0.3f))
                time.Advance(TimeSpan.FromHours(8));
            seen.Add((from, ServerTime.Now));
            told.AddRange(play.Posts);
            // Judged once, in the last stay, while the player is loaded and the posts of all
            // programs are collected.
            if (stay < stays.Length - 2)
                continue;

            int begun = 0, ended = 0;
            Assert.All(calendar.Where(item => item.startTime <= ServerTime.Now), item =>
            {
                // Met means that some stay overlaps the event. With stays on days 0 and 59, an
                // event of days 0 to 3 is met and must be ended on the return, while one of days
                // 10 to 20 must leave no flags.
                bool met = seen.Exists(stay => stay.From <= item.endTime && stay.To >= item.startTime), isOver = met && item.endTime < ServerTime.Now;
                VexmorRow? mine = Game.Me!.getRowSet("scheduler_data").get(item.id);
                Assert.Equal((met, isOver), (mine?.getInt("started") == 1, mine?.getInt("ended") == 1));
                begun += met && !item.data!.ContainsKey("event_shop") ? 1 : 0; // the server opens shops by itself
                ended += isOver ? 1 : 0;
            });
            // The flags alone would not reveal repeated commands, so the posts must match the
            // counts exactly.
            Assert.Equal((begun, ended), (told.Count(static command => command.EndsWith("Start")),
                told.Count(static command => command.EndsWith("End") || command == "SchedulerSetFlag")));
            Assert.DoesNotContain(play.Lines, static line => line.Contains("refused"));
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void An_event_is_joined_by_itself_and_the_score_follows_the_player()
    {
        using Play play = new(Design.With(
            ("events", $$"""
                {"id": 1, "name": "Daubs", "join_method": "Auto", "scoring_method": "VXM",
                "scoring": [{{Design.Cell("stats", "games_played", ">=", 5, "c")}}]}
                """),
            ("calendar", """{"id": 90, "thread": 4, "every": 7, "from": 0, "days": 7, "data": {"event": 1}}""")));
        // Nothing here asks to join: the sync does it, as the join method is Auto. The calendar
        // row lasts 7 days and recurs every 7, so the event is always running.
        EventSync sync = Scene.Add("lobby").Add<EventSync>();
        play.Host.Until(() => sync.getJoinedEvents().Any());
        EventSync.Event joined = sync.findCurrentEvent(1)!;
        Assert.Equal(0, joined.join!.score);

        play.Ask(static done => _ = new Server.BingoGameBegin(2, 1, 1, after: _ => done()));
        play.Host.Run(20);
        play.Ask(static done => _ = new Server.BingoGameEnd(2, 1, [new() { ["bingos"] = 1, ["items"] = new Map() }],
            9, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: _ => done()));
        // One round gives a score of 1 although the rule's target is 5, so the score shows
        // progress. It arrives in the join object that was fetched before the round.
        play.Host.Until(() => joined.join.score == 1);

        int asked = play.Posts.Count(static command => command == "EventsSync");
        Scene.Add("pregame").Add<EventSync>();
        play.Host.Run(1);
        // Holds if there was one EventsSync before the second sync object came and still one after
        // it, so that object uses what is already known.
        Assert.Equal((1, asked), (asked, play.Posts.Count(static command => command == "EventsSync")));
    }

    [Fact]
    public void What_the_calendar_holds_begins_and_ends_on_the_second()
    {
        using Play play = new();
        List<string> heard = [];
        Scheduler.OnBecameActive += item => heard.Add($"{item.id} begins {ServerTime.Now - item.startTime}");
        Scheduler.OnBecameEnded += item => heard.Add($"{item.id} ends {ServerTime.Now - item.endTime}");
        int now = ServerTime.Now;
        // Covers an item that is over, a running one, a child, an id that comes twice, one far off
        // and one that begins and ends in the same second.
        Scheduler.ProcessList([Item(1, -50, -1), Item(2, -10, 5), Item(3, 4, 9, parent: 2), Item(3, 100, 200), Item(4, 500, 600), Item(5, 4, 4)]);
        Assert.Equal([1, 2], Listed(0, excludeEnded: false));
        // Ten seconds ahead takes in the starts at 4 and leaves out those at 100 and 500, so id 3
        // appears once; item 1 is over and excluded.
        Assert.Equal([2, 3, 5], Listed(10, excludeEnded: true));
        Assert.Equal(3, Scheduler.FindItemBySchedulerId(2)!.children.Single().id);
        play.Host.Run(12);
        // The number is the delay in seconds. Items 1 and 2 had begun before the list was
        // processed, so their beginnings are not told; item 5 begins and ends at second 4, before
        // 2 ends at 5 and 3 at 9.
        Assert.Equal(["3 begins 0", "5 begins 0", "5 ends 0", "2 ends 0", "3 ends 0"], heard);

        List<object?> Listed(int ahead, bool excludeEnded) => [.. Scheduler.GetAllScheduledItemForThread(7, ahead, excludeEnded).Select(static item => (object)item.id)];
        Map Item(int id, int start, int end, int parent = 0) => new()
        {
            ["id"] = id, ["thread"] = 7, ["start_time"] = now + start, ["end_time"] = now + end, ["trigger"] = 0, ["type_id"] = 0, ["category"] = "",
            ["data"] = "{}", ["parent"] = parent,
        };
    }
}
