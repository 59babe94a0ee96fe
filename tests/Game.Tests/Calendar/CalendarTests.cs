namespace GameTests;

public class CalendarTests
{
    const int Day = 86400, EventRoomThread = 8;

    static ServerRequest Ask(Play play, Func<Action<ServerRequest>, ServerBase.ServerCommand> command)
    {
        ServerRequest? reply = null;
        play.Ask(done => command(request =>
        {
            reply = request;
            done();
        }));
        return reply!;
    }

    static List<Scheduler.ScheduledItem> Planned(Play play, int days) =>
        ((List<object?>)Ask(play, reply => new ServerBase.SchedulerSync(0, days * Day, new(reply))).parsed!["schedule"]!).ConvertAll(static item => new Scheduler.ScheduledItem((Map)item!));

    [Fact]
    public void Two_events_run_at_any_time_and_all_have_their_turn()
    {
        using var play = new Play();
        List<Scheduler.ScheduledItem> events = Planned(play, 30).FindAll(static item => item.threadTypeId == EventRoomThread);
        HashSet<int> groups = [];
        for (int time = ServerTime.Now; time < ServerTime.Now + 15 * Day; time += Day / 4)
        {
            int[] running = [.. events.Where(item => item.startTime <= time && time <= item.endTime).Select(static item => Values.Int(item.data!["event_bingo_group"]))];
            Assert.Equal(2, running.Distinct().Count());
            groups.UnionWith(running);
        }
        Assert.Equal(TypeSelect.Select("event_bingo_groups")!.Count(), groups.Count);
    }

    [Fact]
    public void An_event_begins_and_ends_for_a_player_once_and_in_its_time()
    {
        using Play play = new(Design.With(("new_player", """{"id": 90, "row_set": "feature_unlocks", "key": "7", "data": {"claims": 1}}""")));
        List<Scheduler.ScheduledItem> planned = Planned(play, 5);
        Scheduler.ScheduledItem now = planned[0], later = planned[^1];
        int group = Values.Int(now.data!["event_bingo_group"]);

        Assert.False(Enters());
        Assert.False(Starts(later));
        Assert.True(Starts(now));
        Assert.True(Enters());
        Assert.False(Ends(now));
        Assert.False(Closes(now));
        play.Time.Advance(TimeSpan.FromSeconds(now.endTime + 1 - ServerTime.Now));
        Assert.False(Enters());
        Assert.True(Ends(now));
        Assert.True(Closes(now));
        Assert.False(Closes(later));
        Assert.False(Starts(now));
        Assert.Equal(1, Game.Me!.getRowSet("scheduler_data").getOrCreate(Values.Int(now.rowData["id"])).getInt("ended"));

        bool Starts(Scheduler.ScheduledItem item) => Ask(play, reply => new Server.EventRoomsStart(Values.Int(item.rowData["id"]), after: new(reply))).wasSuccessful;
        bool Ends(Scheduler.ScheduledItem item) => Ask(play, reply => new Server.EventRoomsEnd(Values.Int(item.rowData["id"]), after: new(reply))).wasSuccessful;
        bool Closes(Scheduler.ScheduledItem item) => Ask(play, reply => new ServerBase.SchedulerSetFlag(Values.Int(item.rowData["id"]), "ended", 1, new(reply))).wasSuccessful;
        bool Enters() => Ask(play, reply => new Server.BingoGameBegin(Constants.ExchangeIds.EventBingoRooms, group, 1, after: new(reply))).wasSuccessful;
    }
}
