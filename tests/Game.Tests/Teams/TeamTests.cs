/*
 * Plays team life from two sides. Mine sends a command as the player in the game and returns the
 * reply; Other sends one over a second, signed-in connection and returns its code. Success is code
 * 1 there and wasSuccessful here. What the other player does need not be in the client's rows at
 * once, so tests send a command such as GetMe or AlliancesSync, or wait for the chat, before they
 * read Team or Game.Me. Rules that take hours or days are tested by advancing play.Time.
 */
namespace GameTests;

/// <summary>A team of two real players: one in front of the game, the other one at another server connection.</summary>
public sealed class TeamTests : IDisposable
{
    /// <summary>
    /// Codes of refused commands. Where the reason doesn't matter, a test just asserts that the
    /// code is not 1.
    /// </summary>
    const int NeedsInvitation = -4, LevelTooLow = -7, InvitedAlready = -5, NameTaken = -2;

    /// <summary>
    /// Field initialisers run before the constructor's body, so the server has an address by the
    /// time the other player connects.
    /// </summary>
    readonly Play play = new(Give.Allow());
    readonly Wire other;
    readonly string otherId;

    /// <summary>
    /// xUnit makes a new instance for each test, so each begins with its own Play and with two
    /// players who have no team.
    /// </summary>
    public TeamTests()
    {
        other = new(play.Server!.Address);
        otherId = Values.Text(Run(() => other.SignIn())["userId"]);
        TeamStops.Unlock(play);
        Give.Cell(play, "currencies", 1, "amount", 5000);
        // Give.Cell works on the player in the game, so the other one gets the unlock by a command
        // over their own connection. Key 16 is the same feature that TeamStops.Unlock opens.
        Other("Give", ("rowSet", "feature_unlocks"), ("key", "16"), ("column", "claims"), ("value", "1"));
    }

    /// <summary>
    /// The connection goes first, as it hangs on the server that belongs to play.
    /// </summary>
    public void Dispose()
    {
        other.Dispose();
        play.Dispose();
    }

    /// <summary>
    /// Blocks until the work is done. Task.Run takes it off the caller's synchronization context;
    /// otherwise a continuation could wait for the very thread that is blocked here.
    /// </summary>
    static T Run<T>(Func<Task<T>> work) => Task.Run(work).GetAwaiter().GetResult();

    /// <summary>
    /// The host isn't stepped during the call, so the game stands still meanwhile. The code is
    /// returned without a check; a caller that ignores it accepts a refusal as well.
    /// </summary>
    int Other(string command, params (string Key, string Value)[] fields) =>
        Values.Int(Run(() => other.Send(command, fields: fields.ToDictionary(static f => f.Key, static f => f.Value)))["code"]);

    /// <summary>
    /// The command must be built with the callback it is handed, because that callback ends the
    /// wait in Ask and sets answer. Refusals come back this way too, so the caller has to look at
    /// wasSuccessful or code.
    /// </summary>
    ServerRequest Mine(Func<Action<ServerRequest>, ServerBase.ServerCommand> command)
    {
        ServerRequest answer = null!;
        play.Ask(done => _ = command(reply =>
        {
            answer = reply;
            done();
        }));
        return answer;
    }

    /// <summary>
    /// Null while the player has no team, so tests keep the id in a variable if they need it after
    /// leaving.
    /// </summary>
    Alliance Team => Game.Me!.alliance!;

    /// <summary>
    /// 0 for someone who is not a member; the head of a team has 4.
    /// </summary>
    int Rank(string who) => Team.getRowSet("members").get(who)?.getInt("rank") ?? 0;

    /// <summary>
    /// Rule 0 lets in whoever asks, 1 wants a passcode or an invitation. The player must have no
    /// team and enough coins.
    /// </summary>
    void Found(string name = "Night Shift", int rule = 0, int level = 1) =>
        Assert.True(Mine(reply => new ServerBase.AlliancesCreate(name, rule, "Hello!", "We play late.", 3, level, reply, false)).wasSuccessful);

    [Fact]
    public void Two_players_meet_ask_give_rise_and_part()
    {
        Found();
        // The founder is the head at once, and founding costs 250: 5000 becomes 4750.
        Assert.Equal((4, "Night Shift", 4750), (Rank(Game.Me!.id), Team.name, Game.Me.getRowSet("currencies").get(1)!.getInt("amount")));
        Assert.Equal(1, Other("AlliancesJoin", ("allianceId", Team.id), ("passcode", "")));

        // What the other asks for is given once, whoever tries at the same moment.
        Map asked = Run(() => other.Send("TeamsCollectionRequestSymbol", fields: new() { ["teamsCollectionSymbolId"] = "2", ["teamsCollectionWeeklyId"] = "1" }));
        // Asking again for the same symbol right after the first request is refused.
        Assert.NotEqual(1, Other("TeamsCollectionRequestSymbol", ("teamsCollectionSymbolId", "2"), ("teamsCollectionWeeklyId", "1")));
        TeamStops.Stock(play);
        // Both gifts are sent before the host runs, so neither knows of the other. The variable
        // answers counts replies and given the successes: with 2 in stock, one gift goes through
        // and 1 is left, and the refused one costs nothing.
        int request = Values.Int(asked["request_id"]), answers = 0, given = 0;
        for (int i = 0; i < 2; i++)
            _ = new Server.TeamsCollectionSendSymbol(otherId, 2, 1, request, after: reply => (answers, given) = (answers + 1, given + (reply.wasSuccessful ? 1 : 0)));
        play.Host.Until(() => answers == 2);
        Assert.Equal((1, 1), (given, Game.Me.getRowSet("teams_collection_symbols").get(2)!.getInt("amount")));
        Assert.Contains("\"donated_by\":" + Game.Me.id, Json.Write(Run(() => other.Send("TeamsSyncRequests"))));
        // Splitting gives one piece more than there are matches and Skip(1) drops the first, so
        // Single means exactly one message in folder 5.
        Assert.Single(Json.Write(Run(() => other.Send("GetMe"))).Split("\"folder\":5").Skip(1));

        // Ranks decide: a member can do nothing to the head, who can raise them, and give the lead away.
        Assert.NotEqual(1, Other("AlliancesKick", ("userid", Game.Me.id)));
        Assert.NotEqual(1, Other("AlliancesUpdateInfo", ("name", "Mine now"), ("description", "We play late."), ("descriptionPrivate", "Hello!"), ("joinRules", "0")));
        Assert.NotEqual(1, Other("AlliancesSetRank", ("userid", otherId), ("allianceRank", "4")));
        // The lead can't go straight to a plain member. They have to be raised to 3 first; giving
        // them 4 then takes the former head down to 3.
        Assert.False(Mine(reply => new ServerBase.AlliancesSetRank(Values.Int(otherId), 4, reply)).wasSuccessful);
        Assert.True(Mine(reply => new ServerBase.AlliancesSetRank(Values.Int(otherId), 3, reply)).wasSuccessful);
        Assert.True(Mine(reply => new ServerBase.AlliancesSetRank(Values.Int(otherId), 4, reply)).wasSuccessful);
        Assert.Equal((3, 4), (Rank(Game.Me.id), Rank(otherId)));
        // The same change that was refused above succeeds now that the other player leads.
        Assert.Equal(1, Other("AlliancesUpdateInfo", ("name", "Mine now"), ("description", "We play late."), ("descriptionPrivate", "Hello!"), ("joinRules", "0")));

        // Who is removed keeps what they have, and finds what they did for the team when they come back.
        Give.Cell(play, "teams_collection_symbols", 1, "amount", 7);
        // Kept because Team is null after the kick, and the id is needed to come back.
        string team = Team.id;
        Assert.Equal(1, Other("AlliancesKick", ("userid", Game.Me.id)));
        // The kick came over the other connection, so the player's own rows are fetched before
        // they are checked.
        Mine(reply => new ServerBase.GetMe(reply));
        Assert.Equal((0, 7), (Game.Me.getInt("alliance"), Game.Me.getRowSet("teams_collection_symbols").get(1)!.getInt("amount")));
        Assert.True(Mine(reply => new ServerBase.AlliancesJoin(Values.Int(team), "", reply)).wasSuccessful);

        // Both leave at the same moment, and nobody is left.
        Task<Map> leaving = Task.Run(() => other.Send("AlliancesLeave"));
        // The other player's command runs on another thread meanwhile, so the server may take the
        // two in either order; both have to succeed.
        Assert.True(Mine(reply => new ServerBase.AlliancesLeave(reply)).wasSuccessful);
        Assert.Equal(1, Values.Int(Run(() => leaving)["code"]));
        // With its last member gone, the team can't be joined any more.
        Assert.NotEqual(1, Other("AlliancesJoin", ("allianceId", team), ("passcode", "")));
    }

    [Fact]
    public void A_profile_follows_its_player_from_team_to_team()
    {
        play.MakeLayers();
        SceneObject strip = Template.Create("teams/ProfileTeam", CanvasManager.GetLayer(CanvasManager.Layer.Modal));
        strip.Get<ProfileTeamsController>()!.init(Game.Me!);
        Assert.Equal("You have no team yet.", Seen());
        Found();
        Assert.Equal("Night Shift", Seen());
        Assert.True(Mine(reply => new ServerBase.AlliancesLeave(reply)).wasSuccessful);
        Assert.Equal("You have no team yet.", Seen());

        // Gives the strip half a second to follow the change, then takes the first live text, so
        // that one which is switched off isn't read.
        string Seen()
        {
            play.Host.Run(0.5f);
            return strip.GetAllBelow<Text>().First(static text => text.Object.IsLive).Value;
        }
    }

    [Fact]
    public void The_chat_opens_where_its_button_has_news_from_until_all_rooms_were_seen()
    {
        play.MakeLayers();
        Found();
        SceneObject button = Template.Create("chat/SharedChatButton", CanvasManager.GetLayer(CanvasManager.Layer.UI));
        // A player in a team has two rooms, the global one and the team's; without a team there is
        // one.
        play.Await(static () => SocketManager.ChatRooms.Count == 2);
        Assert.Equal(1, Other("AlliancesJoin", ("allianceId", Team.id), ("passcode", "")));
        SceneObject dot = button.Find("area/dot")!;
        // Nobody has written yet: the other player's joining is itself news in the team's room.
        play.Await(() => dot.Active);
        using var ben = Neighbour.InChat(play);
        ben.Do(static _ => SocketManager.ChatRooms.Values.First().send("Hello!"));
        play.Await(static () => SharedChatButton.HasNews(RoomOf(Constants.Chat.Rooms.Global)));
        // Opening leads to one room with news at a time. First comes the team's, with the global
        // tab still marked, then the global one with no mark left, and then the dot is out.
        Assert.Equal((Constants.Chat.Rooms.Team, 1), Open());
        Assert.Equal((Constants.Chat.Rooms.Global, 0), Open());
        Assert.False(dot.Active);

        // What the team hears while the player is away is news when they are back, unless they have it before them then.
        SharedChatContainer.Instance.openChat(Constants.Chat.Rooms.Team);
        // The team's room is in front of the player now, so the leave reported after the
        // connection returns counts as seen and lights no dot.
        play.Host.Run(1);
        Meanwhile("AlliancesLeave");
        Assert.False(dot.Active);
        SharedChatContainer.Instance.hideChat();
        play.Host.Run(1);
        Meanwhile("AlliancesJoin", ("allianceId", Team.id), ("passcode", ""));
        // What counts as seen must not depend on this clock: the join has to be shown as news, and
        // to stay seen after the connection is closed and opened once more.
        ServerTime.set(ServerTime.Now - 60); // the player's clock is behind
        Assert.Equal((Constants.Chat.Rooms.Team, 0), Open());
        SocketManager.Close();
        play.Await(static () => SocketManager.ChatRooms.Count == 0);
        play.Await(static () => SocketManager.ChatRooms.Count == 2);
        Assert.False(dot.Active);

        // In a round there is no button that could hear of the end of a team.
        Assert.Equal(1, Other("AlliancesLeave"));
        play.Await(() => dot.Active);
        // The dot is lit when the button goes, so the leave is still unseen. The player then
        // leaves too, and a new button must not light up for a room that no longer exists.
        button.Destroy();
        play.Host.Step();
        Assert.True(Mine(reply => new ServerBase.AlliancesLeave(reply)).wasSuccessful);
        play.Await(static () => SocketManager.ChatRooms.Count == 1);
        SceneObject afterwards = Template.Create("chat/SharedChatButton", CanvasManager.GetLayer(CanvasManager.Layer.UI));
        play.Host.Step();
        Assert.False(afterwards.Find("area/dot")!.Active);

        // Lets something happen in the team while the player is offline. The wait for 0 rooms
        // comes before the command; without it the old rooms would also satisfy the wait for 2,
        // and the news could arrive over the old connection.
        void Meanwhile(string command, params (string, string)[] fields)
        {
            SocketManager.Close();
            play.Await(static () => SocketManager.ChatRooms.Count == 0);
            Assert.Equal(1, Other(command, fields));
            play.Await(static () => SocketManager.ChatRooms.Count == 2);
            play.Host.Run(1);
        }

        static SocketManager.ChatRoom RoomOf(int kind) => SocketManager.ChatRooms.Values.First(room => room.type!.id == kind);

        (int Room, int Marked) Open()
        {
            Assert.True(dot.Active);
            play.Host.Tap(button.Find("area/button")!);
            play.Host.Run(1);
            List<VuzavoviChatRoomButton> tabs = SharedChatContainer.Instance.Object.GetAllBelow<VuzavoviChatRoomButton>();
            var seen = (tabs.Single(static tab => tab.state?.GetType().Name == "StateOn").chatRoom.type!.id, tabs.Count(static tab => tab.Object.Find("alert")!.Active));
            SharedChatContainer.Instance.hideChat();
            play.Host.Run(1);
            return seen;
        }
    }

    /// <summary>
    /// The team asks for a passcode or an invitation and for level 3. Without a code the answer is
    /// NeedsInvitation; with the right one the level is still too low.
    /// </summary>
    [Fact]
    public void A_team_says_who_may_come_in()
    {
        Found(rule: 1, level: 3);
        string id = Team.id, code = Team.passcode;
        Assert.Equal(NeedsInvitation, Other("AlliancesJoin", ("allianceId", id), ("passcode", "")));
        Assert.Equal(LevelTooLow, Other("AlliancesJoin", ("allianceId", id), ("passcode", code)));
        // Three claims lift the other player to the level asked for, so the later joins are not
        // refused with LevelTooLow.
        Other("Give", ("rowSet", "payouts_milestones"), ("key", "1"), ("column", "claims"), ("value", "3"));
        Assert.True(Mine(reply => new Server.TeamsInvite(Values.Int(otherId), reply)).wasSuccessful);
        Assert.Equal(InvitedAlready, Mine(reply => new Server.TeamsInvite(Values.Int(otherId), reply)).code);
        // Once the receiver has deleted the message with the invitation, they can be invited anew.
        Assert.Equal(1, Other("MessagesDelete", ("messageId", "1")));
        Assert.True(Mine(reply => new Server.TeamsInvite(Values.Int(otherId), reply)).wasSuccessful);
        Assert.Equal(1, Other("AlliancesJoin", ("allianceId", id), ("passcode", "")));
        Assert.Equal(1, Other("AlliancesLeave"));
        Mine(reply => new ServerBase.AlliancesPasscodeReset(reply));
        // The reset has made the old code useless, and the invitation was used up by the first
        // join, so neither lets the player in.
        Assert.Equal(NeedsInvitation, Other("AlliancesJoin", ("allianceId", id), ("passcode", code)));
        Assert.Equal(1, Other("AlliancesJoin", ("allianceId", id), ("passcode", Team.passcode)));
        Other("AlliancesLeave");
        Other("Give", ("rowSet", "currencies"), ("key", "1"), ("column", "amount"), ("value", "5000"));
        // Case doesn't make a name different: the team is called Night Shift.
        Assert.Equal(NameTaken, Create("night shift"));
        Assert.Equal(NameTaken, Create("Lucky\nFoxes")); // a name is one line
        Assert.Equal(1, Create("Early Birds"));

        int Create(string name) => Other("AlliancesCreate", ("name", name), ("joinRules", "0"), ("news", ""), ("description", ""), ("avatarId", "1"), ("minLevel", "1"));
    }

    [Fact]
    public void Who_knows_a_teams_code_finds_it_by_that_and_comes_in()
    {
        Other("Give", ("rowSet", "currencies"), ("key", "1"), ("column", "amount"), ("value", "5000"));
        Other("AlliancesCreate", ("name", "Early Birds"), ("joinRules", "1"), ("news", ""), ("description", ""), ("avatarId", "1"), ("minLevel", "1"));
        // The code is cut out of the other player's raw reply: the eight characters behind the
        // passcode key. The player in the game is not in that team and must find it by this code.
        string code = Json.Write(Run(() => other.Send("AlliancesSync"))).Split("\"passcode\":\"")[1][..8];
        play.MakeLayers();
        ModalTeamsSearchAndCreate.Make(create: false);
        play.Host.Run(2);
        // Found by name, the team is listed without a join button, because it asks for a code.
        // Seven of the eight characters find nothing, and the whole code works in lower case too.
        Assert.Equal("Early Birds: ", Find("early"));
        Assert.Equal("", Find(code[..7]));
        Assert.Equal("Early Birds: join", Find(code.ToLowerInvariant()));

        // The founder has shut the door meanwhile. There are other teams.
        Assert.Equal(1, Other("AlliancesUpdateInfo", ("name", "Early Birds"), ("description", ""), ("descriptionPrivate", ""), ("joinRules", "2")));
        // The button on screen is older than the new rule, so this tap is refused. Once the
        // message is closed, the list has to show other teams and no longer this one.
        play.Host.Tap(Search.GetBelow<VuzavoviAllianceSearch>()!.Object.Find("join")!);
        play.Host.Run(1);
        MonoModal.CloseModalsOfType<ModalMessage>();
        play.Host.Run(1);
        Assert.NotEmpty(Search.GetAllBelow<VuzavoviAllianceSearch>());
        Assert.DoesNotContain(Search.GetAllBelow<VuzavoviAllianceSearch>(), static team => team.Object.Find("name")!.Get<Text>()!.Value == "Early Birds");
        Assert.Equal(1, Other("AlliancesUpdateInfo", ("name", "Early Birds"), ("description", ""), ("descriptionPrivate", ""), ("joinRules", "1")));
        // Searches by the code again, because that is what brings the join button back.
        Find(code);
        Join();

        // Who is invited needs no code.
        Assert.True(Mine(static reply => new ServerBase.AlliancesLeave(reply)).wasSuccessful);
        // Joining has closed the modal, so a new one is needed.
        ModalTeamsSearchAndCreate.Make(create: false);
        play.Host.Run(2);
        Assert.Equal("Early Birds: ", Find("early"));
        Assert.Equal(1, Other("TeamsInvite", ("receiverId", Game.Me!.id)));
        // Brings the invitation to the client; after that a search by name is enough to get the
        // join button.
        Assert.True(Mine(static reply => new ServerBase.MessagesSync(reply, afterTime: -1, sendProfiles: false)).wasSuccessful);
        Assert.Equal("Early Birds: join", Find("early"));
        // With room for just one, the founder alone makes the team full and the button goes. The
        // old size is kept in most and must be put back for the searches that follow.
        Map size = TypeSelect.Select("settings")!.firstWith("name", "alliance_size")!.columns;
        (object? most, size["value"]) = (size["value"], 1);
        Assert.Equal("Early Birds: ", Find("early")); // it is full
        size["value"] = most;
        Find("early");
        Join();

        // No modal being open any more is the sign that the join went through.
        void Join()
        {
            play.Host.Tap(Search.GetBelow<VuzavoviAllianceSearch>()!.Object.Find("join")!);
            play.Host.Until(static () => MonoModal.OpenModals.Count == 0);
            Assert.Equal("Early Birds", Team.name);
        }

        // Types the query, taps search and lists what is found as "name: join", or "name: " where
        // the join button is off. No result gives an empty string.
        string Find(string query)
        {
            Search.Find("field")!.Get<TextField>()!.Value = query;
            play.Host.Tap(Search.Find("search")!);
            play.Host.Run(1);
            return string.Join(", ", Search.GetAllBelow<VuzavoviAllianceSearch>()
                .Select(static team => $"{team.Object.Find("name")!.Get<Text>()!.Value}: {(team.Object.Find("join")!.Active ? "join" : "")}"));
        }
    }

    /// <summary>
    /// Looked up anew at each use, because the modal is closed and made again within a test. Single
    /// throws unless exactly one is open.
    /// </summary>
    static SceneObject Search => MonoModal.OpenModals.OfType<ModalTeamsSearchAndCreate>().Single().Object.GetBelow<SharedAllienceSearch>()!.Object;

    /// <summary>
    /// The advances add up: tries at 0 and 23 hours after the founding are refused, and the one at
    /// 24.1 hours succeeds.
    /// </summary>
    [Fact]
    public void Who_has_founded_a_team_waits_a_day_before_another_one()
    {
        Found();
        Assert.True(Mine(static reply => new ServerBase.AlliancesLeave(reply)).wasSuccessful);
        foreach (int hours in (int[])[0, 23])
        {
            play.Time.Advance(TimeSpan.FromHours(hours));
            Assert.False(Mine(static reply => new ServerBase.AlliancesCreate("Early Birds", 0, "", "", 3, 1, reply, false)).wasSuccessful);
        }
        play.Time.Advance(TimeSpan.FromHours(1.1));
        Found("Early Birds");
    }

    [Fact]
    public void Ridar_explains_the_screen_once_and_gives_symbols()
    {
        play.MakeLayers();
        Scene.Add("context").Add<AllianceSync>();
        ModalTeams.Make();
        play.Take();
        // Waits until the lesson is over and also no longer on offer, as the symbols are checked
        // right after it.
        play.Host.Until(static () => ZEMBTutorials.ActiveTutorial == null && !ZEMBTutorials.TutorialAvailable(Constants.Tutorial.Teams.Key));
        Assert.All(Enumerable.Range(1, 5), static symbol => Assert.Equal(1, Game.Me!.getRowSet("teams_collection_symbols").get(symbol)!.getInt("amount")));
        // Reporting the lesson as seen a second time succeeds, but the gift isn't repeated: the
        // amount stays at 1.
        Assert.True(Mine(reply => new ServerBase.TutorialSeen2("", Constants.Tutorial.Teams.Key, reply)).wasSuccessful);
        Assert.Equal(1, Game.Me!.getRowSet("teams_collection_symbols").get(1)!.getInt("amount"));
    }

    /// <summary>Players who know nobody: a team of residents takes them in, plays on, asks and gives.</summary>
    [Fact]
    public void Residents_fill_a_team_and_live_in_it()
    {
        Found();
        // Residents act as time passes, and the sync that follows brings what they did in these
        // three days into the client's rows.
        play.Time.Advance(TimeSpan.FromDays(3));
        Mine(reply => new ServerBase.AlliancesSync(reply));
        VexmorRowSet members = Team.getRowSet("members");
        Assert.InRange(members.count, 12, 19);
        Assert.Equal(4, Rank(Game.Me!.id));
        Assert.True(Team.teamPoints > 0);

        Assert.True(Mine(reply => new Server.TeamsCollectionRequestSymbol(3, 1, after: reply)).wasSuccessful);
        // Seven hours after the request a resident has answered it, which shows as exactly one
        // letter in the gifting folder.
        play.Time.Advance(TimeSpan.FromHours(7));
        Mine(reply => new Server.TeamsSyncRequests(after: reply));
        Assert.Single(Game.Me.getRowSet("messages"), static letter => letter.getInt("folder") == Constants.Messages.Folders.TeamsCollectionItemGifting);
        bool asks = false;
        // Goes hour by hour, up to 72, because requests expire and one long jump could pass over
        // them. It stops at the first open one from somebody else: nothing sent yet and not
        // expired.
        for (int hour = 0; hour < 72 && !asks; hour++)
        {
            play.Time.Advance(TimeSpan.FromHours(1));
            Mine(reply => new Server.TeamsSyncRequests(after: reply));
            asks = Team.getRowSet("requests").Any(request => request.getString("userid") != Game.Me.id && request.getInt("sent") == 0 &&
                request.getInt("expire_time") > ServerTime.Now);
        }
        Assert.True(asks);
    }

    [Fact]
    public void Players_lead_before_residents_and_who_was_away_steps_down()
    {
        Found();
        string id = Team.id;
        Assert.Equal(1, Other("AlliancesJoin", ("allianceId", id), ("passcode", "")));
        play.Time.Advance(TimeSpan.FromDays(15));
        // After 15 days the other player is the first to be heard from, so they get the lead and
        // the founder steps down to 3. The residents who have moved in since are passed over.
        Assert.Equal(1, Other("AlliancesIdleDemote"));
        Mine(reply => new ServerBase.AlliancesSync(reply));
        Assert.True(Team.getRowSet("members").count > 2);
        Assert.Equal((3, 4), (Rank(Game.Me!.id), Rank(otherId)));

        // Who comes back leads again when a resident did meanwhile, but not in place of another player.
        Assert.True(Mine(reply => new ServerBase.AlliancesLeave(reply)).wasSuccessful);
        // With both players gone the residents are left, and one of them leads. The other player
        // returns first and takes the lead back; the founder finds a player at the head and gets
        // rank 2.
        Assert.Equal(1, Other("AlliancesLeave"));
        Assert.Equal(1, Other("AlliancesJoin", ("allianceId", id), ("passcode", "")));
        Assert.True(Mine(reply => new ServerBase.AlliancesJoin(Values.Int(id), "", reply)).wasSuccessful);
        Assert.Equal((2, 4), (Rank(Game.Me.id), Rank(otherId)));
        Assert.Single(Team.getRowSet("members"), static member => member.getInt("rank") == 4);
    }
}
