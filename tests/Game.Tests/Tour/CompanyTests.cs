/*
 * Lets ten other players fill every kind of list around the local player, and then writes down
 * what the windows and the chat say of it. Meet makes the whole past in one go; the Read methods
 * after it open windows through CompanyReader, which collects the lines by name and compares them
 * with the stored text. They depend on each other: requests, messages and blocks that one leaves
 * behind are what the next one answers or reads. A changed order, name or number therefore changes
 * the stored text.
 */
namespace GameTests;

/// <summary>Reads the lists that other players fill: who has written, asked, given and won what, and when.</summary>
public sealed class CompanyTests : CompanyReader
{
    const int Global = Constants.Chat.Rooms.Global, Shared = Constants.Chat.Rooms.Team;

    /// <summary>The teams, in the order in which they are founded.</summary>
    const string Shift = "2000001", Birds = "2000002";

    /// <summary>On a Thursday, in the middle of the teams' week.</summary>
    [Fact]
    public void What_others_fill_says_what_is_written_down() => Tell("company", days: 3, () =>
    {
        // The inbox comes before the chat and the next day last, because each step goes on with
        // what the former has left open.
        Meet();
        ReadInbox();
        ReadTeams();
        ReadChat();
        ReadNextDay();
    });

    /// <summary>All that they do before anybody looks, each at another time.</summary>
    void Meet()
    {
        string me = Game.Me!.id;
        TeamStops.Unlock(play);
        // Sets the local player's own level, as Company.Come does for the others.
        Give.Cell(play, "payouts_milestones", 1, "claims", 14);
        // Ada founds first and Fay second, which gives their teams the numbers in Shift and Birds.
        // Another team founded before them would send everybody who joins to the wrong one.
        Found(Company.Ada, "Night Shift", "Who sleeps misses the best numbers.", logo: 3, level: 5, points: 5100, won: 2);
        Found(Company.Fay, "Early Birds", "First come, first daubed.", logo: 7, level: 8, points: 7300, won: 1);
        Found(Company.Emil, "Lone Wolves", "Together alone.", logo: 11, level: 3, points: 2900, won: 4, league: 1);
        Join(Company.Ben, Shift);
        Join(Company.Gus, Shift);
        Company.Say(play, Company.Fay, Global, "Good morning! Who is up already?");
        // Five of these pauses of 3.5 hours make 17.5 hours in all, so that the lists have
        // different ages to show.
        Wait();
        Join(Company.Dina, Birds);
        Company.Let(play, Company.Dina, "FriendsListAsk", ("userId", me));
        Company.Let(play, Company.Ada, "MessagesCompose", ("userId", me), ("message", "Are you coming tonight?"));
        Wait();
        Join(Company.Cleo, Shift);
        // From here on the local player is in Ada's team. The reveals and the request below need
        // that.
        play.Ask(static done => _ = new ServerBase.AlliancesJoin(int.Parse(Shift), "", _ => done()));
        // An invitation from another team, while the player already has one.
        Company.Let(play, Company.Fay, "TeamsInvite", ("receiverId", me));
        Company.Say(play, Company.Ada, Shared, "A warm welcome to our two new ones!");
        // Gus has to leave Ada's team before he can found his own, and so also leaves a trace of
        // somebody who came and went.
        Company.Let(play, Company.Gus, "AlliancesLeave");
        Found(Company.Gus, "Last Call", "One more round!", logo: 1, level: 4, points: 4400, won: 0);
        Found(Company.Hana, "Bamboo Club", "Slow and steady.", logo: 5, level: 6, points: 3700, won: 3);
        Found(Company.Ivo, "Tree Sleepers", "Wake us for the jackpot.", logo: 9, level: 2, points: 2200, won: 5);
        Found(Company.Jule, "Stripes", "We never change them.", logo: 10, level: 7, points: 1300, won: 6);
        Wait();
        // The order gives the requests their numbers: Ben's is 1, Cleo's 2 and the local player's
        // 3. The answers below name them by these.
        AskFor(Company.Ben, 2);
        AskFor(Company.Cleo, 4);
        play.Ask(static done => _ = new Server.TeamsCollectionRequestSymbol(5, 1, after: _ => done()));
        Company.Let(play, Company.Ben, "FriendsListAsk", ("userId", me));
        // Ben's request is accepted at once while Dina's stays open, so that the inbox has one of
        // each. The one to Emil is answered only on the next day.
        play.Ask(static done => _ = new ServerBase.FriendsListReply(Company.Ben, 1, _ => done()));
        play.Ask(static done => _ = new ServerBase.FriendsListAsk(Company.Emil, _ => done()));
        Company.Let(play, Company.Cleo, "MessagesCompose", ("userId", me), ("message", "I found a horseshoe!"));
        Reveal(Company.Cleo, 1);
        Wait();
        // Ada answers Ben, and Ben answers the local player. Cleo's request stays open, to be met
        // from the chat later.
        Answer(Company.Ada, Company.Ben, 2, request: 1);
        Answer(Company.Ben, me, 5, request: 3);
        // Dina is in another team, so her symbol comes as a gift without a request, which is
        // number 0.
        Answer(Company.Dina, me, 1, request: 0);
        Company.Let(play, Company.Cleo, "MessagesCompose", ("userId", me), ("message", "Do you need it?"));
        Company.Say(play, Company.Cleo, Global, "Three bingos in one round!");
        Reveal(Company.Ben, 3);
        // The names of all fields are sent, but "edited" lists the private description as the one
        // that is changed.
        Company.Let(play, Company.Ada, "AlliancesUpdateInfo", ("name", ""), ("description", ""), ("joinRules", 0),
            ("descriptionPrivate", "Tonight we get the next booster."), ("edited", "descriptionPrivate"));
        // Set after all the play above, so that these figures replace what it has counted. Each
        // column puts the members in another order: by drops the local player leads, by reveals
        // Ben, by points Cleo. A list sorted by the wrong column is noticed.
        foreach ((string who, int drops, int reveals, int points) in (ReadOnlySpan<(string, int, int, int)>)
                 [(Company.Ada, 12, 3, 5000), (Company.Ben, 4, 9, 3000), (Company.Cleo, 8, 6, 7000), (me, 20, 1, 1000)])
        {
            Give.Cell(play, "members", who, "zobrik_drops_weekly", drops, isOfTeam: true);
            Give.Cell(play, "members", who, "reveals_booster", reveals, isOfTeam: true);
            Give.Cell(play, "members", who, "team_points_all_time", points, isOfTeam: true);
        }
        // Cleo leads on the first day with 5 reveals, Ben on the second with 9.
        foreach ((string who, int day, int reveals) in (ReadOnlySpan<(string, int, int)>)[(Company.Cleo, 1, 5), (Company.Ben, 2, 9)])
        {
            Give.Cell(play, "teams_collection_items", day, "leader_id", int.Parse(who), isOfTeam: true);
            Give.Cell(play, "teams_collection_items", day, "leader_claims", reveals, isOfTeam: true);
        }
        // Gives Dina 100 to 105, a different number for each statistic, so that two that are mixed
        // up in her window can be told apart.
        foreach ((int place, string stat) in ((string[])["games_completed", "bingos", "daubs", "cards", "power_ups", "pieces"]).Index())
            Company.Has(play, Company.Dina, "stats", stat, "c", 100 + place);
        // The tournaments have to be fetched before the current season can be found among them.
        play.Ask(static done => TournamentSync.SyncTournaments().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        int season = TournamentSync.FindCurrentTournamentByType(Constants.Tournaments.SeasonsTournament)!.id;
        foreach ((string who, int tier, int frame, int sign, int score) in (ReadOnlySpan<(string, int, int, int, int)>)
                 [(Company.Dina, 3, 5, 2, 400), (Company.Cleo, 1, 9, 4, 900), (Company.Ben, 2, 1, 3, 700)])
        {
            Company.Has(play, who, "users", "", "vip_tier_id", tier);
            Company.Has(play, who, "users", "", "avatar_frame", frame);
            Company.Has(play, who, "name_tags", sign, "amount", 1);
            Company.Has(play, who, "feature_unlocks", Constants.ExchangeNodeIds.FeatureUnlocks.SeasonsPass, "claims", 1);
            // Joining comes before the score, which is written to the row of that season. By score
            // the order is Cleo, Ben, Dina, unlike the order in which they join.
            Company.Let(play, who, "TournamentsJoin", ("tournament_id", season));
            Company.Has(play, who, "tournament_joins", season, "score", score);
        }
        Wait();

        void Found(string who, string name, string motto, int logo, int level, int points, int won, int league = 2) =>
            Company.Found(play, who, name, motto, logo, level, points, won, league);

        void Join(string who, string team) => Company.Enter(play, who, team);

        void Reveal(string who, int times) => Company.Reveal(play, who, times);

        // The collection's week is number 1 throughout this story.
        void AskFor(string who, int symbol) =>
            Company.Let(play, who, "TeamsCollectionRequestSymbol", ("teamsCollectionSymbolId", symbol), ("teamsCollectionWeeklyId", 1));

        void Answer(string who, string asks, int symbol, int request)
        {
            // The sender is given the symbol first, since one has to have it to send it.
            Company.Has(play, who, "teams_collection_symbols", symbol, "amount", 1);
            Company.Let(play, who, "TeamsCollectionSendSymbol",
                ("targetUserId", asks), ("teamsCollectionSymbolId", symbol), ("teamsCollectionWeeklyId", 1), ("requestId", request));
        }

        void Wait() => play.Time.Advance(TimeSpan.FromHours(3.5));
    }

    void ReadInbox()
    {
        ModalSocial.Make();
        Read("inbox");
        foreach (string tab in (string[])["messages", "friends"])
        {
            Tap($"panel/paper/tabs/{tab}");
            Read(tab);
        }
        // Opens each friend by the picture and checks that the window repeats what the row says;
        // the windows are kept under "friend" and the name.
        Follow<VuzavoviFriend>("avatar", "friend");
        // Just one request may still be open, that of Dina. Single fails if Ben's, accepted
        // before, is offered again.
        play.Host.Tap(Window.GetAllBelow<VuzavoviFriend>().Select(static friend => friend.Object.Find("StateAsked/accept")!).Single(static accept => accept.IsLive));
        Read("friends, after the last request was answered");
        Tap("panel/paper/tabs/messages");
        play.Host.Tap(Window.GetBelow<VuzavoviConversationSummary>()!.Object);
        Read("conversation");
        Close();
        // The list is read again after the conversation was closed, to catch what opening it has
        // changed in its row.
        Read("messages, after the first was read");
        // The last conversation is opened too, without being written down, so that the final
        // reading finds none unread.
        play.Host.Tap(Window.GetAllBelow<VuzavoviConversationSummary>()[^1].Object);
        play.Host.Run(2);
        Close();
        Tap("panel/paper/tabs/gifts");
        // The list is fixed before the first tap, because a gift that is taken changes its state
        // while the loop still runs.
        foreach (VuzavoviSocialGift gift in Window.GetAllBelow<VuzavoviSocialGift>().Where(static gift => gift.state is VuzavoviSocialGift.StateClaimable).ToArray())
        {
            play.Host.Tap(gift.Object.Find("StateClaimable/claim")!);
            play.Take();
        }
        Read("inbox, after all was read and taken");
        Close();
    }

    void ReadTeams()
    {
        ModalTeams.Make();
        Read("news of the team"); // open by themselves
        Close();
        play.Host.Run(6); // the team has its next booster
        Read("teams");
        Close();
        ModalAllianceInfo.Make();
        Read("team this week");
        // Each member's row is held against the window behind the picture. No name is given, so
        // the windows are checked but not written down.
        Follow<VuzavoviAllianceInfo>("avatar");
        foreach (string tab in (string[])["reveals", "all"])
        {
            Tap($"panel/paper/tabs/{tab}");
            Read($"team {tab}");
        }
        Close();
        ModalTeamsLeaderboards.Make();
        Read("ranking this week");
        Tap("panel/paper/tabs/all");
        Read("ranking of all time");
        // The same check for the ranking and, below, for the search; there the row itself is
        // tapped.
        Follow<VuzavoviTeamsGOATLeaderboard>();
        Close();
        ModalTeamsSearchAndCreate.Make(create: false);
        Read("search");
        Follow<VuzavoviAllianceSearch>();
        Close();
    }

    void ReadChat()
    {
        SocketManager.StartSingleton();
        // The open room and that of the team have to be there before either can be shown or heard.
        play.Await(static () => SocketManager.ChatRooms.Count == 2);
        SharedChatContainer.Instance.openChat(Global);
        Read("chat");
        Hear(Company.Emil, Global, "Hello from the other side!");
        Read("chat, after a line in the open room");
        Hear(Company.Cleo, Shared, "Thank you!");
        Read("chat, after a line in the other room");
        // The tab that is off leads to the room that isn't shown, here the team's.
        play.Host.Tap(Chat.GetAllBelow<VuzavoviChatRoomButton>().Find(static tab => tab.state?.GetType().Name == "StateOff")!.Object);
        Read("team's room");
        // Cleo has asked for symbol 4 and the player needs one to give; with two, one is left.
        Give.Cell(play, "teams_collection_symbols", 4, "amount", 2);
        // Ben's request was already met by Ada, so Cleo's is the one that still offers to give.
        // Single fails if there is another.
        SceneObject request = Chat.GetAllBelow<ChatMessageGift>().Single(static line => line.state is ChatMessageGift.StateGift).Object;
        ScrollTo(request);
        play.Host.Tap(request.Find("user/bubble/gift/StateGift/give")!);
        play.Host.Run(1);
        // The question whether to give opens in a window of its own, so it is answered there and
        // not in the chat.
        Tap("panel/buttons/yes");
        Read("team's room, after a gift");
        // Ada has written in this room before, so the next reading shows what becomes of her lines
        // when she is blocked.
        play.Ask(static done => _ = new Server.BlockUser(int.Parse(Company.Ada), after: _ => done()));
        Read("team's room, without Ada");
        // Read looks at the chat as long as that is visible, so it has to be hidden before a
        // window can be read.
        SharedChatContainer.Instance.hideChat();
        play.Host.Run(1);
        ModalBlockedUsers.Make();
        Read("blocked");
        play.Host.Tap(Window.GetBelow<VuzavoviBlockedUser>()!.Object.Find("StateReady/unblock")!);
        Read("blocked, after Ada may speak again");
        Close();
    }

    /// <summary>What was asked for is over, and others do the same for the second time.</summary>
    void ReadNextDay()
    {
        string me = Game.Me!.id;
        play.Time.Advance(TimeSpan.FromDays(1));
        // Emil accepts what the local player asked him the day before.
        Company.Let(play, Company.Emil, "FriendsListReply", ("userId", me), ("acceptValue", 1));
        Company.Let(play, Company.Hana, "FriendsListAsk", ("userId", me));
        // Ben leaves the team but stays a friend, so that he can be removed from the list further
        // down.
        Company.Let(play, Company.Ben, "AlliancesLeave");
        Company.Let(play, Company.Cleo, "MessagesCompose", ("userId", me), ("message", "Good morning!"));
        // Two gifts from the same friend, both without a request.
        foreach (int symbol in (int[])[3, 4])
            Give(Company.Dina, symbol, request: 0);
        // Asks anew after a day has passed; Ada answers this request below.
        play.Ask(static done => _ = new Server.TeamsCollectionRequestSymbol(1, 1, after: _ => done()));
        Company.Let(play, Company.Cleo, "TeamsCollectionRequestSymbol", ("teamsCollectionSymbolId", 3), ("teamsCollectionWeeklyId", 1));
        SharedChatContainer.Instance.openChat(Shared);
        Read("team's room, the next day");
        // Numbers of requests aren't counted by hand here: the highest among the local player's
        // own is the newest. Without one, Max would throw.
        Give(Company.Ada, 1, Game.Me.alliance!.getRowSet("requests").Where(request => request.getString("userid") == me).Max(static request => request.getInt("id")));
        play.Ask(static done => _ = new Server.TeamsSyncRequests(after: _ => done()));
        // Writes down only what differs from the reading before Ada's gift.
        ReadOn("team's room, after Ada's gift");
        play.Host.Tap(Chat.GetAllBelow<VuzavoviChatRoomButton>().Find(static tab => tab.state?.GetType().Name == "StateOff")!.Object);
        Hear(Company.Fay, Global, "Who comes along?", Constants.Chat.Messages.TeamRecruitment);
        Read("chat, the next day");
        SharedChatContainer.Instance.hideChat();
        play.Host.Run(1);

        ModalSocial.Make();
        Read("inbox, the next day");
        foreach (string tab in (string[])["messages", "friends"])
        {
            Tap($"panel/paper/tabs/{tab}");
            Read($"{tab}, the next day");
        }
        play.Host.Tap(RowOf("Dina").Find("StateFriend/gift")!);
        Read("gift for Dina");
        // Taps the first gift that can be sent and notes what the player has more or less of
        // afterwards.
        Count("gift for Dina", () =>
            play.Host.Tap(Window.GetAllBelow<VuzavoviGiftSend>().ConvertAll(static gift => gift.Object.Find("send")!).Find(static send => send.Get<Button>()!.IsUsable)!));
        Read("gift for Dina, sent");
        Close();
        // Opened for the second time, to show how the window differs from its last reading, when a
        // gift had just been sent.
        play.Host.Tap(RowOf("Dina").Find("StateFriend/gift")!);
        ReadOn("another gift for Dina");
        Close();
        play.Host.Tap(RowOf("Ben").Find("StateFriend/remove")!);
        Read("without Ben?");
        Tap("panel/buttons/yes");
        // Compared with the friends as they were read last. The question in between was another
        // window and has a reading of its own.
        ReadOn("friends, without Ben");
        Close();

        // Finds a row by the name that it shows; a name that is missing or there twice fails the
        // test.
        static SceneObject RowOf(string friend) =>
            Window.GetAllBelow<VuzavoviFriend>().Single(row => row.Object.Find("name")!.Get<Text>()!.Value == friend).Object;

        void Give(string who, int symbol, int request)
        {
            Company.Has(play, who, "teams_collection_symbols", symbol, "amount", 1);
            Company.Let(play, who, "TeamsCollectionSendSymbol",
                ("targetUserId", me), ("teamsCollectionSymbolId", symbol), ("teamsCollectionWeeklyId", 1), ("requestId", request));
        }
    }

    void Hear(string who, int room, string words, int kind = Constants.Chat.Messages.Default)
    {
        SocketManager.ChatRoom there = SocketManager.ChatRooms.Values.Single(one => one.type!.id == room);
        // Counted before the line is spoken. The line goes out only after its command is over, so
        // the reply to the command doesn't mean that it has arrived; the test has to wait until
        // the buffer has grown.
        int before = there.buffer.Count;
        Company.Say(play, who, room, words, kind);
        play.Await(() => there.buffer.Count > before);
    }
}
