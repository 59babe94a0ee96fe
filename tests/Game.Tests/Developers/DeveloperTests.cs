/*
 * Plays whole rooms against a server whose IsDeveloper option decides who gets the developers'
 * overlay, menu and tools. The tests look at both sides: what the scene shows, and what the server
 * answers to commands sent without any window. They share no state but the scene and Game.Me,
 * which each RoomPlayer sets up anew. Input and replies take effect only while the host runs, so
 * nearly every step is followed by a run or a wait before it is checked.
 */
namespace GameTests;

/// <summary>The tools of developers, which nobody else ever sees or reaches.</summary>
public sealed class DeveloperTests
{
    /// <summary>
    /// Counts inactive overlays too, and SingleOrDefault throws when there are two, so each use
    /// also proves that there is at most one.
    /// </summary>
    static DeveloperOverlayController? Overlay => Scene.Root.GetAllBelow<DeveloperOverlayController>(inactiveToo: true).SingleOrDefault();

    /// <summary>
    /// The answer is the same for every id, so whoever signs in here is a developer, or nobody is.
    /// </summary>
    static RoomPlayer Arrive(bool isDeveloper) => new(Give.Allow(options => options with { IsDeveloper = _ => isDeveloper }));

    [Fact]
    public void The_menu_opens_by_key_and_by_four_fingers_and_its_tools_work()
    {
        using RoomPlayer player = Arrive(isDeveloper: true);
        SceneObject menu = Overlay!.Object.Find("menu")!;
        Assert.False(menu.IsLive);
        Input.Press(Key.BackQuote);
        player.Run(0.2f);
        Assert.True(menu.IsLive);
        Assert.Equal(Game.Me!.id, menu.GetBelow<VuzavoviZEMBConsoleGameInfo>()!.Object.Find("userId")!.Get<Text>()!.Value);

        player.Host.Tap(menu.Find("figures/toggle")!);
        player.Run(1);
        Assert.StartsWith("Total Used Memory: ", Overlay!.Object.Find("stats/lines/used")!.Get<Text>()!.Value);

        void Touch(PointerPhase phase)
        {
            // Four separate pointers, 20 apart, from 1020 to 1080, all in the same phase before
            // the host runs.
            for (int finger = 1; finger <= 4; finger++)
                Input.Pointer(finger, phase, new(1000 + 20 * finger, 700));
            player.Run(0.3f);
        }

        Touch(PointerPhase.Down);
        // The key had opened the menu, so the same touch closes it here. Fingers that stay down
        // for another second must not open it again, which the next check would notice.
        Assert.False(menu.IsLive);
        player.Run(1);
        Assert.False(menu.IsLive);
        Touch(PointerPhase.Up);

        menu.GetBelow<VuzavoviZEMBConsoleUserLookup>()!.Object.Find("id")!.Get<TextField>()!.Value = Game.Me.id;
        // The menu is closed by now, so the lookup is called directly instead of being tapped.
        menu.GetBelow<VuzavoviZEMBConsoleUserLookup>()!.tapRows();
        player.Run(1);
        ModalPlayerRows rows = RoomPlayer.Open<ModalPlayerRows>()!;
        Assert.Contains(Game.Me.name, rows.Object.Find("panel/paper/page/window/content/rows")!.Get<Text>()!.Value);
        player.Host.Tap(rows.Object.GetAllBelow<VuzavoviRowSet>().Find(static set => set.rowSet == "currencies")!.Object);
        player.Run(1);
        Assert.Contains("amount: ", rows.Object.Find("panel/paper/page/window/content/rows")!.Get<Text>()!.Value);
        rows.close();
        player.Run(1);
        ModalPlayerRows.Make("1000005"); // one of the server's own
        player.Run(1);
        Assert.Contains("resident: 1", RoomPlayer.Open<ModalPlayerRows>()!.Object.Find("panel/paper/page/window/content/rows")!.Get<Text>()!.Value);
        RoomPlayer.Open<ModalPlayerRows>()!.close();
        player.Run(1);

        // Another arrival makes no second one.
        LobbyMainQueue before = Context.Get<LobbyMainQueue>()!;
        Game.loadContext(Constants.Contexts.Lobby);
        // The queue of the first arrival may be completed already. Without the comparison the wait
        // could end on it, before the lobby has loaded again.
        player.Host.Until(() => Context.Get<LobbyMainQueue>() is { completed: true } queue && queue != before);
        Assert.NotNull(Overlay);

        ModalDevTools.Make();
        player.Run(1);
        VuzavoviDevEpisodePiece piece = RoomPlayer.Open<ModalDevTools>()!.Object.GetBelow<VuzavoviDevEpisodePiece>()!;
        piece.tapGivePuzzlePiece();
        player.Host.Until(() => piece.Object.Find("amount")!.Get<Text>()!.Value == "x1");
    }

    /// <summary>Two play on one machine, and one of them is a developer.</summary>
    [Fact]
    public void Whoever_plays_after_a_developer_sees_none_of_it()
    {
        // The first id that the server asks about becomes the developer: while the text is empty,
        // the assignment makes the comparison true. Any later id is compared with that one, so a
        // second player gets false.
        string developer = "";
        using RoomPlayer player = new(Give.Allow(options => options with { IsDeveloper = id => id == (developer.Length > 0 ? developer : developer = id) }));
        // Both objects are kept from the first player on, so the checks below are about the same
        // menu and figures through all three sign-ins.
        SceneObject menu = Overlay!.Object.Find("menu")!, figures = Overlay.Object.Find("stats")!;
        Input.Press(Key.BackQuote);
        Overlay.openStats();
        player.Run(0.2f);
        Assert.Equal((true, true), (menu.IsLive, figures.IsLive));

        Config.Visits = "somebody else";
        SignIn();
        Assert.NotEqual(developer, Game.Me!.id);
        Input.Press(Key.BackQuote);
        player.Run(0.2f);
        Assert.Equal((false, false), (menu.IsLive, figures.IsLive));

        Config.Visits = "";
        SignIn();
        player.Run(0.2f);
        // The figures come back without another openStats, as the developer had left them on. The
        // menu does not, though it was open too.
        Assert.Equal((false, true), (menu.IsLive, figures.IsLive));

        // Game.Me has to be the new session's user before GetMe is asked for, so each request is
        // waited for in turn.
        void SignIn()
        {
            player.Play.Ask(static done => VexmorAuthorityServer.Singleton.authenticate(session =>
            {
                Game.Me = VexmorAuthorityServer.Singleton.get<User>(session.userId);
                done();
            }, null));
            player.Play.Ask(static done => _ = new ServerBase.GetMe(_ => done()));
        }
    }

    [Fact]
    public void Others_have_none_of_it_whatever_their_game_sends()
    {
        using RoomPlayer player = Arrive(isDeveloper: false);
        Assert.Null(Overlay);
        Input.Press(Key.BackQuote);
        player.Run(0.2f);
        // Writes the flag into the player's row on the server. GetMe fetches the player again
        // further down, and isDev must still be false then.
        Give.Cell(player.Play, "users", "", "dev", 1); // even if the row said so
        // Found by reflection, so a new subclass of DeveloperCommand is tested without being
        // listed here.
        string[] commands = [.. typeof(GameServer.DeveloperCommand).Assembly.GetTypes()
            .Where(static type => type.IsSubclassOf(typeof(GameServer.DeveloperCommand))).Select(static type => type.Name)];
        // An empty list would let the loop pass without having asked anything; one known name
        // rules that out.
        Assert.Contains("PlayerRowsGet", commands);
        foreach (string command in commands)
        {
            // Declared inside the loop, so that each wait ends on the reply to its own command and
            // not on the one before.
            ServerRequest? refused = null;
            _ = new ServerRequest(command, null, reply => refused = reply, new() { ["bingoEpisodeItemType"] = "101", ["userId"] = Game.Me!.id, ["rowSet"] = "users" });
            player.Host.Until(() => refused != null);
            Assert.Equal(ReplyCode.Refused, refused!.code);
            Assert.False(refused.parsed!.ContainsKey("rows"));
        }
        // Item 101 is the one named in the requests above, so a command that gave it despite the
        // refusal would show here.
        Assert.Equal(0, Game.Me!.getRowSet("bingo_episode_items").getOrCreate(101).getInt("amount"));
        player.Play.Ask(static done => _ = new ServerBase.GetMe(_ => done()));
        Assert.False(Game.Me.isDev());
        ModalSettings.Make();
        player.Run(0.5f);
        Assert.False(RoomPlayer.Open<ModalSettings>()!.Object.Find("panel/paper/dev")!.Active);
    }

    [Fact]
    public void The_room_says_where_the_player_is_in_the_plan_that_grades_rounds()
    {
        using RoomPlayer player = Arrive(isDeveloper: true);
        // Being a developer is not all: this cell is set before the room is entered, whose text is
        // read below.
        Give.Cell(player.Play, "personal", "", "dev_game_info", 1);
        player.Play.Ask(static done => _ = new Ridar.Server.BingoGameBegin(Constants.ExchangeIds.BingoRooms, 1, 1, after: _ => done())); // the first is over at once
        player.Enter(1, 1);
        Assert.Contains("Grade: 1", player.Room.Object.Find("developer/text")!.Get<Text>()!.Value);
        // One round has begun before this one, so the second entry of the plan is marked red. It
        // is 1, the same as the grade above.
        Assert.Contains("Normal Timeline\n[2,<color=red>1</color>]", player.Room.Object.Find("developer/text")!.Get<Text>()!.Value);
    }
}
