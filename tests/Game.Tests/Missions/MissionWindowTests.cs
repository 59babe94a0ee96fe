/*
 * Drives the mission windows by taps and reads what they show: texts, alerts, counters and the
 * window that comes next. Open builds on MissionTests.Begin and Finish, makes the layers and then
 * the window, so a test starts with missions that can be claimed on screen. Window and Shown look
 * up the scene anew at each use, since windows close and lists change while the host runs. After a
 * tap the host has to run for some seconds before rows and scene agree, because replies and
 * animations take their time.
 */
namespace GameTests;

/// <summary>The missions as players see them.</summary>
public class MissionWindowTests
{
    /// <summary>
    /// The path from a mission's item to its button; it leads through the states in which the
    /// mission is active and can be claimed.
    /// </summary>
    const string Claim = "content/StateActive/button/StateCanClaim/claim";

    /// <summary>
    /// Null while the window is closed, which the tests use to wait for its coming and going.
    /// </summary>
    static ModalPlayerMissions? Window => MonoModal.OpenModals.OfType<ModalPlayerMissions>().FirstOrDefault();
    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");
    /// <summary>
    /// Fails if the window is closed, so it has to be open before this is read.
    /// </summary>
    static List<VuzavoviPlayerMissions> Shown => Window!.Object.Find("panel/paper/list")!.GetAllBelow<VuzavoviPlayerMissions>();

    /// <summary>
    /// Unlike the open missions of MissionTests, these include claimed ones, as long as they are
    /// active.
    /// </summary>
    static VexmorRow[] Daily => [.. Game.Me!.getRowSet("daily_missions").Where(static row => row.getInt("active") == 1)];

    static Play Open(Func<GameServer.ServerOptions, GameServer.ServerOptions>? change = null, int finished = 2)
    {
        Play play = MissionTests.Begin(change);
        play.MakeLayers();
        // Finished before the window is made, so that it shows them as claimable from the start.
        foreach (VexmorRow mission in Daily.Take(finished))
            MissionTests.Finish(play, mission);
        ModalPlayerMissions.Make();
        play.Host.Run(2);
        return play;
    }

    [Fact]
    public void Claims_fly_to_their_counters_and_fill_the_day_and_the_week()
    {
        using Play play = Open();
        Assert.Equal([true, false], new[] { "daily", "weekly" }.Select(static tab => Window!.Object.Find($"panel/paper/tabs/{tab}/alert")!.Active));
        int coins = Coins;
        for (int i = 0; i < 2; i++)
        {
            // A claimed mission gives up the first place in the list, so the second turn finds
            // another one here.
            VuzavoviPlayerMissions mission = Shown[0];
            Assert.Single(Promise.Numbers(mission.Object.Find("content/progress")!).Distinct()); // "3 / 3"
            Promise? prize = Promise.Things(mission.Object).Count > 0 ? Promise.Of(mission.Object) : null; // one gives a power-up by chance
            play.Host.Tap(mission.Object.Find(Claim)!);
            // The tap before has already asked for this claim; the coins below show that a second
            // one pays nothing.
            mission.tapClaim(); // once more
            play.Host.Run(5);
            prize?.AssertKept();
        }
        Assert.Equal(coins + 15, Coins);
        Assert.Equal(2, Shown.Count(static mission => mission.missionRow.getInt("claims") == 1));
        play.Host.Tap(Window!.Object.Find("panel/paper/days")!.Children[0].Find("StateActive/ready/claim")!);
        play.Host.Run(4);
        // Sets the points of the week directly, enough for the second step of its track.
        Give.Cell(play, "currencies", 68, "amount", 50);
        play.Host.Run(1);
        // The tracks are worked out again first and the bar reads its state after that; otherwise
        // the tap would meet a bar that still looks out of reach.
        PlayerMissions.UpdateTracks();
        VuzavoviPayoutsMilestonesBar second = Window.Object.Find("panel/paper/week/track")!.GetAllBelow<VuzavoviPayoutsMilestonesBar>()[^2];
        second.detectState();
        // Counted only now, because one of the missions claimed above may have given a power-up.
        int powerUps = PowerUps;
        play.Host.Tap(second.Object);
        play.Host.Run(4);
        // 15 coins came from the missions and 50 from the track.
        Assert.Equal((coins + 65, powerUps + 2), (Coins, PowerUps)); // the first came along
        // Claims block the window and pause updates while rewards fly; both must have been
        // released at the end.
        Assert.True(Window.isInteractable);
        Assert.False(MonoShared.AreUpdatesPaused);
    }

    /// <summary>
    /// Sums up all kinds, since the test does not know which ones it gets.
    /// </summary>
    static int PowerUps => Game.Me!.getRowSet("power_ups").Sum(static row => row.getInt("amount"));

    /// <summary>The first claim is refused, and the second reply never comes before its window is closed.</summary>
    [Fact]
    public void A_claim_that_fails_can_be_tried_again()
    {
        // Counts the claims that reach the server. Other commands stop at the comparison of the
        // name and leave the count alone, so it is the reply to the first claim that has its code
        // turned from 1 to -1.
        int asked = 0;
        using Play play = Open(options => options with
        {
            AlterReply = (command, reply) => command == "MissionsClaimMission" && asked++ == 0 ? reply.Replace("\"code\":1", "\"code\":-1") : reply,
        });
        play.Host.Tap(Shown[0].Object.Find(Claim)!);
        play.Host.Until(static () => MonoModal.OpenModals[^1] is ModalMessage);
        // The refused claim has to hand the window back to the player, even while the message lies
        // above it.
        Assert.True(Window!.isInteractable);
        MonoModal.OpenModals[^1].close();
        Shown[1].tapClaim();
        // Closes the window while the claim is still under way, so its reply finds no window to
        // animate.
        Window.closeNoAnimation();
        play.Host.Run(12);
        // Both claims were sent, and the pause has been lifted although the window that began it
        // is gone.
        Assert.Equal((2, false), (asked, MonoShared.AreUpdatesPaused));
    }

    [Fact]
    public void Midnight_closes_the_window_and_brings_new_missions()
    {
        using Play play = Open(finished: 1);
        // An array of the rows as they are now, to compare with those after midnight.
        VexmorRow[] before = Daily;
        // Leaves one hour of the day, so the time shown on the claimed mission must be a little
        // under 3600 seconds.
        play.Time.Advance(TimeSpan.FromSeconds(PlayerMissions.getNextDailyExpiryDate() - ServerTime.Now - 3600));
        play.Host.Tap(Shown[0].Object.Find(Claim)!);
        play.Host.Run(5);
        Assert.InRange(TimeCheck.SecondsAt(Shown.Single(static mission => mission.missionRow.getInt("claims") == 1).Object.Find("content/StateClaimed/time")!), 3000, 3600);
        play.Time.Advance(TimeSpan.FromSeconds(PlayerMissions.getNextDailyExpiryDate() - ServerTime.Now));
        // Nobody closes the window here; it goes by itself when the day has run out.
        play.Host.Until(static () => Window == null);
        SceneObject icon = Template.Create("missions/PlayerMissionsIcon", CanvasManager.GetLayer(CanvasManager.Layer.UI));
        play.Host.Run(2);
        // The finished mission was claimed, so nothing waits and all the rows of yesterday have
        // been replaced.
        Assert.Empty(Daily.Intersect(before));
        // Compares the days alone, as the rest of the text changes with the hours.
        Assert.Equal("5d", icon.Find("content/label/text")!.Get<Text>()!.Value[..2]);
        play.Host.Tap(icon);
        play.Host.Until(static () => Window != null);
    }

    /// <summary>It comes while the event runs, counts only what happens there, and leads there.</summary>
    [Fact]
    public void A_mission_of_an_event_is_played_in_its_rooms()
    {
        const int Rooms = 22, Castle = 5, Turn = 5, Room = 5;
        using Play play = Open(finished: 0);
        Window!.closeNoAnimation();
        // Raises the player's level and opens the feature, so that the event can be played at all.
        Give.Cell(play, "payouts_milestones", 1, "claims", 12);
        Give.Cell(play, "feature_unlocks", 7, "claims", 1);
        Give.Cell(play, "event_bingo_groups", Castle, "theme", Castle);
        Give.Cell(play, "event_bingo_groups", Castle, "end_time", ServerTime.Now + 10 * 86400);
        // Four nights from day 1 lead to day 5. Each gets its own reset, so that the turns are
        // passed through one by one.
        for (int day = 1; day < Turn; day++)
        {
            play.Time.Advance(TimeSpan.FromDays(1));
            play.Ask(static done => _ = new Server.MissionsResetAll(after: _ => done()));
        }
        VexmorRow mission = Assert.Single(Daily, static row => row.type!.getInt("associated_event") == Castle);
        Assert.Equal(0, mission.type!.getVXM("req_ml").progressHuman());
        // The order counts: eight rounds in an ordinary room must leave the mission at 0 before
        // rounds in the event's rooms are added to the same progress.
        Assert.Equal((0, true), (Bingos(2, 1), Bingos(Rooms, Room) > 0));
        ModalPlayerMissions.Make();
        play.Host.Run(2);
        Assert.Contains(Shown, static shown => shown.Object.GetAllBelow<Text>().Exists(static text => text.Value == "Get 4 bingos in the castle"));
        IPlaceToGo.Lead(mission.type);
        play.Host.Until(static () => MonoModal.OpenModals[^1] is ModalPregame1);

        // What counts for the mission after some rounds, of which one in two or so has a bingo.
        double Bingos(int set, int room)
        {
            // Eight rounds make it unlikely that none of them brings a bingo.
            for (int i = 0; i < 8; i++)
            {
                // Fills up the coins before each round, so that its price does not stop the test.
                Give.Cell(play, "currencies", 1, "amount", 1000);
                play.Ask(done => _ = new Server.BingoGameBegin(set, room, 2, after: _ => done()));
                play.Host.Run(20);
                play.Ask(done => _ = new Server.BingoGameEnd(set, room, [new() { ["bingos"] = 1, ["items"] = new Map() }],
                    9, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: _ => done()));
            }
            return mission.type.getVXM("req_ml").progressHuman();
        }
    }

    /// <summary>Then the icon waits for the missions of the day, and its first tap is the lesson.</summary>
    [Fact]
    public void There_may_be_no_first_missions()
    {
        using Play play = new(Give.Allow(Design.With(
            ("settings", """{"id": 9001, "name": "ftue_missions", "value": 0}"""),
            ("new_player", Design.Row(990, "feature_unlocks", "19", """{"claims": 1}""")))));
        play.MakeLayers();
        PlayerMissionsIcon icon = Template.Create("missions/PlayerMissionsIcon", CanvasManager.GetLayer(CanvasManager.Layer.UI)).Get<PlayerMissionsIcon>()!;
        play.Host.Run(1);
        // Without first missions the icon stays locked until feature 12 is unlocked, which the
        // next line does by hand.
        Assert.Equal((true, 12), (icon.isIconLocked(), icon.featureUnlockTypeRow!.id));
        Give.Cell(play, "feature_unlocks", 12, "claims", 1);
        play.Host.Run(1);
        play.Host.Tap(icon.Object);
        play.Host.Until(static () => Window != null);
        // The tap on the icon has also marked the lesson as seen.
        Assert.Equal(1, Game.Me!.getRowSet("tutorials").getOrCreate("ftue_missions").getInt("seen"));
    }

    /// <summary>From the first mission to the end of the last one, and on to those of the day.</summary>
    [Fact]
    public void First_missions_come_one_after_another_and_lead_to_the_daily_ones()
    {
        using Play play = MissionTests.Begin(first: true);
        play.MakeLayers();
        SceneObject icon = Template.Create("missions/PlayerMissionsIcon", CanvasManager.GetLayer(CanvasManager.Layer.UI));
        play.Host.Run(1);
        play.Host.Tap(icon);
        play.Host.Run(2);
        var first = (ModalFTUEMissions)MonoModal.OpenModals[^1];
        int coins = Coins;
        // Six missions, and each claim takes one off the list: it is read anew in each turn, and
        // has one active mission whether 6 or 1 are left.
        for (int left = 6; left > 0; left--)
        {
            List<VuzavoviPlayerMissions> missions = first.Object.Find("panel/paper/list")!.GetAllBelow<VuzavoviPlayerMissions>();
            Assert.Equal((left, 1), (missions.Count, missions.Count(static mission => mission.missionRow.getInt("active") == 1)));
            MissionTests.Finish(play, missions[0].missionRow);
            // The counter was changed behind the item's back, so it has to look again before its
            // claim button is there to tap.
            missions[0].forceDetectState();
            // Noted before the tap, while the item still shows what it promises.
            Promise prize = Promise.Of(missions[0].Object);
            play.Host.Tap(missions[0].Object.Find(Claim)!);
            play.Host.Run(4);
            prize.AssertKept();
        }
        Assert.Equal("3", icon.Find("content/count/label")!.Get<Text>()!.Value);
        // The prizes are tapped from the end of the track to its start.
        foreach (SceneObject reward in first.Object.Find("panel/paper/prizes/track")!.Children.Reverse())
        {
            // The window of the daily missions must not come while a prize is still waiting.
            Assert.Null(Window);
            play.Host.Tap(reward); // one by one, and each is paid
            play.Host.Run(8);
        }
        play.Host.Until(static () => Window != null, within: 60);
        // The daily window opens before the first one is gone, so the end of the old one is
        // awaited separately.
        play.Host.Until(() => !Exists(first));
        play.Host.Run(3);
        play.Host.Run(10);
        // The coins of the six missions and of the prizes together.
        Assert.Equal(coins + 210, Coins);
        Assert.True(Window!.isInteractable);
        Assert.Equal(3, Shown.Count);
    }

    /// <summary>Achievements also ask newcomers for what is still closed to them.</summary>
    [Fact]
    public void Go_leads_newcomers_somewhere_too()
    {
        using Play play = new();
        play.MakeLayers();
        List<string> closed = [];
        // One achievement for each action is enough, as the action decides where the player is
        // led.
        foreach (TypeRow asking in TypeSelect.Select("profile_achievements")!.rows.DistinctBy(static row => row.getString("go_action")))
        {
            IPlaceToGo.Lead(asking);
            play.Host.Until(static () => MonoModal.OpenModals.Count > 0, 5, asking.getString("go_action"));
            play.Host.Run(0.5f);
            // A message means that the place is still closed, and its first words say why; any
            // other window is the place itself.
            if (MonoModal.OpenModals[^1] is ModalMessage message)
                closed.Add($"{asking.getString("go_action")}: {Words.Of(message.Object)[0]}");
            // Removes the window at once, so that the next action starts without one and cannot be
            // taken for this one.
            MonoModal.OpenModals[^1].Object.Destroy();
            play.Host.Step();
        }
        // Sorted by character codes, so the order depends neither on the table nor on the language
        // of the machine.
        Assert.Equal(
        [
            "open_albums: Collections Needs level 8", "open_events: Events Needs level 3", "open_farm: Hourly farm Opens in the lobby",
            "open_missions: Missions Needs level 3", "open_race: The great race Not open yet", "open_tournament: League Needs level 7",
            "open_zobrik: Teams Needs level 6",
        ], closed.Order(StringComparer.Ordinal));
    }

    /// <summary>
    /// Starts the whole game up to the lobby and goes from the icon to the place. The tutorials
    /// count as seen in the new player's data, so that no lesson comes between the taps.
    /// </summary>
    [Theory]
    [InlineData("Play 2 rounds", typeof(ModalPregame1))]
    [InlineData("Harvest the farm 8 times", typeof(ModalHourlyFarm))]
    [InlineData("Complete 10 daily missions", typeof(ModalPlayerMissions))]
    public void Go_leads_to_where_a_mission_is_played(string mission, Type place)
    {
        using Play play = new(Design.With(("new_player", """
            {"id": 90, "row_set": "payouts_milestones", "key": "1", "data": {"claims": 3}}
            {"id": 91, "row_set": "stats", "key": "first_missions", "data": {"c": 1}}
            {"id": 92, "row_set": "tutorials", "key": "ftue_main", "data": {"seen": 1}}
            {"id": 93, "row_set": "tutorials", "key": "ftue_missions", "data": {"seen": 1}}
            {"id": 94, "row_set": "tutorials", "key": "ftue_pinata_party", "data": {"seen": 1}}
            """), ("weekly_missions", """
            {"like": 8, "id": 90, "turn": 1, "difficulty": 9}
            {"like": 12, "id": 91, "turn": 1, "difficulty": 8}
            """)));
        // Looks at all four tables, beyond the missions tapped here: an action that no feature
        // answers to would leave its button without effect.
        foreach (TypeRow asking in ((string[])["ftue_missions", "daily_missions", "weekly_missions", "profile_achievements"]).SelectMany(static table => TypeSelect.Select(table)!))
            Assert.Contains(Ridar.Features.Of<IPlaceToGo>(), one => one.IsFor(asking.getString("go_action")));
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        Game.loadContext(Constants.Contexts.Lobby);
        // Waits up to 60 seconds for the lobby's queue, and goes on waiting while there is no
        // queue yet.
        for (int i = 0; i < 60 && Context.Get<LobbyMainQueue>() is not { completed: true }; i++)
        {
            play.Host.Run(1);
            // Matches when at least two windows are open, and takes the last one; the lobby at the
            // bottom is thus left alone.
            if (MonoModal.OpenModals is [_, .., var window])
                window.processBackInput(); // whatever else waits
        }
        play.Host.Run(1);
        play.Host.Tap(MonoModal.OpenModals[0].Object.GetAllBelow<PlayerMissionsIcon>()[0].Object);
        play.Host.Run(2);
        // What is not among the daily missions is looked for on the weekly tab.
        if (Shown.TrueForAll(one => Text(one) != mission))
            Window!.tabWeeklyMissions();
        play.Host.Run(0.5f);
        Shown.Find(one => Text(one) == mission)!.tapGo();
        play.Host.Run(2);
        // Exactly two windows: whatever else was opened on the way must be closed by now.
        Assert.Equal([typeof(ModalLobby), place], MonoModal.OpenModals.Select(static modal => modal.GetType()));

        static string Text(VuzavoviPlayerMissions item) => item.Object.Find("content/text")!.Get<Text>()!.Value;
    }
}
