/*
 * Runs two games side by side to check that what one player does in a team reaches the other's
 * open windows. Ann's game is the Play of the test, and Ben's is a Neighbour whose code runs
 * inside Do and Get. Statics such as Game.Me and MonoModal.OpenModals therefore mean Ben's game
 * inside those calls and Ann's outside them, and so do the helpers that read them. Found sets up
 * both games and Ann's team. News takes time to arrive, so a change made by one is awaited with
 * Until before the other acts on it.
 */
namespace GameTests;

/// <summary>Two games of one team, each with its own windows.</summary>
public class TwoGamesTests
{
    /// <summary>
    /// One continuous story: each part starts from the team, windows and names that the part before
    /// has left, so parts can't be moved or dropped on their own.
    /// </summary>
    [Fact]
    public void A_team_meets_helps_each_other_and_parts()
    {
        using var play = new Play(Give.Allow());
        using Neighbour ben = Found(play);
        // Asked inside Ben's game, because Game.Me out here is Ann.
        string benId = ben.Get(static _ => Game.Me!.id);

        // Ben finds the team by its name and is in it with one tap.
        ben.Do(static ben =>
        {
            // A piece of the name in small letters is enough to find "Night Shift".
            Search(ben, "night sh", found: 1);
            ben.Host.Tap(Join()!);
            ben.Host.Until(static () => Game.Me!.alliance?.name == "Night Shift" && MonoModal.OpenModals.Count == 0);
        });
        // Both ends of the chat must be ready: Ann has read that somebody joined, and Ben is in
        // the team's room, where his request appears next.
        Until(() => Said().Any(static line => line.Contains("joined")) && ben.Get(static _ => SocketManager.ChatRooms.Keys.Any(static room => room.StartsWith("team/"))));

        // He asks for a symbol. Ann reads it in the team's room and gives him one there, which he sees without doing anything.
        ben.Do(static ben => ben.Ask(static done => _ = new Server.TeamsCollectionRequestSymbol(2, 1, after: _ => done())));
        // Ann is stocked before the chat opens, so that she has something to give when the request
        // is drawn.
        TeamStops.Stock(play);
        SharedChatContainer.Instance.openChat(Constants.Chat.Rooms.Team);
        Until(static () => Asked()?.state is ChatMessageGift.StateGift);
        play.Host.Run(1);
        play.Host.Tap(Asked()!.Object.Find("user/bubble/gift/StateGift/give")!);
        play.Host.Run(1);
        play.Host.Tap(MonoModal.OpenModals.OfType<ModalConfirm>().Single().Object.Find("panel/buttons/yes")!);
        // Ben's count of gifts rises without any request from his side, while Ann's line changes
        // to sent.
        Until(() => Asked()!.state is ChatMessageGift.StateSent && ben.Get(static _ => Inbox.NewGifts) == 1);
        Assert.Equal(1, Game.Me!.getRowSet("teams_collection_symbols").get(2)!.getInt("amount"));
        SharedChatContainer.Instance.hideChat();
        play.Host.Run(1);

        // She sends him another from the list of members.
        play.Ask(static done => _ = new ServerBase.AlliancesSync(_ => done()));
        ModalTeamSendItem.Make(2, 1);
        play.Host.Run(1);
        // Single also checks that the window offers just one member to send to.
        play.Host.Tap(MonoModal.OpenModals[^1].Object.GetAllBelow<VuzavoviTeamsSendItem>().Single().Object.Find("send")!);
        Until(() => ben.Get(static _ => Inbox.NewGifts) == 2);
        MonoModal.OpenModals.OfType<ModalMessage>().Single().close();

        // While both look at the team, what one writes reaches the other, and what was refused keeps nobody from writing something else.
        ModalAllianceInfo.Make();
        // The parameter hides the outer ben on purpose of the static lambda, which can't capture
        // anything: inside it is Ben's Play, outside it is the Neighbour.
        ben.Do(static ben =>
        {
            ModalAllianceInfo.Make();
            ben.Host.Run(1);
        });
        play.Host.Run(1);
        string team = Game.Me!.alliance!.id;
        Write("column/name/edit", "Lucky Foxes"); // others are called so
        MonoModal.OpenModals.OfType<ModalMessage>().Last().close();
        play.Host.Run(1);
        // The refused name must not stay on the card. The next two writes then show that the card
        // still accepts changes.
        Assert.Equal("Night Shift", Card().Find("column/name/text")!.Get<Text>()!.Value);
        Write("column/about/edit", "We play late.");
        Write("column/name/edit", "Night Owls");
        // Two matches are needed, the new name and the new text, each shown once on Ben's card.
        Until(() => ben.Get(static _ => Card().GetAllBelow<Text>().Count(static text => text.Value is "Night Owls" or "We play late.") == 2));
        ben.Do(static ben =>
        {
            Give.Cell(ben, "feature_unlocks", 3, "claims", 1);
            Give.Cell(ben, "currencies", 37, "amount", 3);
            // A round has to be started before it can be ended. The 3 it ends with is the score
            // that Ann's list must show, without her asking for it.
            ben.Ask(static done => _ = new Server.TeamsZobrikStart(_ => done()));
            ben.Ask(static done => _ = new Server.TeamsZobrikEnd(3, after: _ => done()));
        });
        Until(static () => MonoModal.OpenModals[^1].Object.GetAllBelow<VuzavoviAllianceInfo>().Exists(static member => member.Object.Find("score")!.Get<Text>()!.Value == "3"));
        // Carl has no game, only a connection. Ann's open window must count him in and out again,
        // from 2 to 3 and back to 2.
        using (Wire carl = new(play.Server!.Address))
        {
            Assert.Equal(1, Values.Int(Run(async () =>
            {
                await carl.SignIn();
                await carl.Send("Give", fields: new() { ["rowSet"] = "feature_unlocks", ["key"] = "16", ["column"] = "claims", ["value"] = "1" });
                return await carl.Send("AlliancesJoin", fields: new() { ["allianceId"] = team, ["passcode"] = "" });
            })["code"]));
            Until(static () => Members() == 3);
            Run(() => carl.Send("AlliancesLeave"));
            Until(static () => Members() == 2);
        }

        // He takes another name. Both read it, and who has done as much as the other has the same place for both.
        ben.Do(static ben =>
        {
            ben.Ask(static done => _ = new ServerBase.SetName("Benno", 2, _ => done()));
            ben.Host.Run(1);
        });
        // Taken from Ben's window and later compared with Ann's as arrays, so the order has to
        // agree as well as the names.
        string[] places = ben.Get(static _ => Names());
        Assert.Contains("Benno", places);
        play.Ask(static done => _ = new ServerBase.AlliancesSync(_ => done()));
        play.Host.Run(1);
        Assert.Equal(places, Names());

        // She promotes him from the list of members, and then removes him, while he looks at it.
        ModalAllianceInfo.Make();
        play.Host.Run(1);
        Choose("promote");
        // The edit button on Ben's own card is the sign that his promotion has reached him.
        Until(() => ben.Get(static _ => Card().Find("column/about/edit")!.Active));
        Choose("kick");
        // The window he was looking at must have closed by itself, so that the message is the only
        // one left.
        Until(() => ben.Get(static _ => Game.Me!.alliance == null && MonoModal.OpenModals.Count == 1 && MonoModal.OpenModals[0] is ModalMessage));
        Assert.Single(Game.Me!.alliance!.getRowSet("members"));

        // She thinks better of it. The letter lets him back in, and is gone then.
        play.Ask(done => ZEMBTeams.InviteUser(Values.Int(benId), _ => done()));
        ben.Do(static ben =>
        {
            MonoModal.OpenModals[0].close();
            ben.Host.Run(1);
            ModalSocial.Make();
            ben.Host.Until(static () => MonoModal.OpenModals[^1].Object.GetBelow<SocialInvitation>() != null);
            ben.Host.Run(1);
            SceneObject letter = MonoModal.OpenModals[^1].Object.GetBelow<SocialInvitation>()!.Object;
            // The letter is there before its offer can be used, so the tap waits until the join
            // state is active.
            ben.Host.Until(() => letter.Find("offer/StateJoinTeam")!.Active);
            ben.Host.Tap(letter.Find("offer/StateJoinTeam/join")!);
            // Waits for everything that accepting brings about: he is in the team, the letter is
            // gone, the team's window is open and the inbox is closed.
            ben.Host.Until(static () => Game.Me!.alliance?.name == "Night Owls" && Invitations() == 0 &&
                MonoModal.OpenModals.Any(static modal => modal is ModalTeams) && !MonoModal.OpenModals.Any(static modal => modal is ModalSocial));
        });

        // He leaves while she is asked whether to remove him. She invites him once more and leaves as well: nothing leads to a team that is gone.
        Until(static () => Members() == 2);
        play.Host.Run(1);
        // The action given here runs between the tap on the button and the confirmation, so Ann
        // says yes to removing somebody who has already left.
        Choose("kick", () =>
        {
            ben.Do(static ben => ben.Ask(static done => _ = new ServerBase.AlliancesLeave(_ => done())));
            Until(static () => Members() == 1);
        });
        Assert.Contains("Benno isn't in the team any more.", MonoModal.OpenModals.OfType<ModalMessage>().Single().Object.GetAllBelow<Text>().Select(static text => text.Value));
        play.Ask(done => ZEMBTeams.InviteUser(Values.Int(benId), _ => done()));
        Until(() => ben.Get(static _ => Invitations()) == 1);
        ben.Do(static ben => Search(ben, "night ow", found: 2));
        // Ann was the last member, so the team ends here. Ben's letter must vanish, and his open
        // search must drop from two results to one.
        play.Ask(static done => _ = new ServerBase.AlliancesLeave(_ => done()));
        Until(() => ben.Get(static _ => (Invitations(), Found())) == (0, 1)); // residents have one that is called alike

        // Changes one field of the team's card through its window, as a player would. The cast
        // fails if the tap opened anything else.
        void Write(string button, string text)
        {
            play.Host.Tap(Card().Find(button)!);
            play.Host.Run(1);
            SceneObject paper = ((ModalSetField)MonoModal.OpenModals[^1]).Object.Find("panel/paper")!;
            paper.GetBelow<TextField>()!.Value = text;
            play.Host.Tap(paper.Find("save")!);
            play.Host.Run(2);
        }

        // Presses a button beside the one member who isn't the player, so it needs an open team
        // window with exactly two members. Whatever is passed as meanwhile happens while the
        // question is still open.
        void Choose(string button, Action? meanwhile = null)
        {
            VuzavoviAllianceInfo other = MonoModal.OpenModals.OfType<ModalAllianceInfo>().Single().Object.GetAllBelow<VuzavoviAllianceInfo>()
                .Single(static item => item.state is not VuzavoviAllianceInfo.StateMe);
            play.Host.Tap(other.Object.Find($"buttons/{button}")!);
            play.Host.Run(1);
            meanwhile?.Invoke();
            play.Host.Tap(MonoModal.OpenModals.OfType<ModalConfirm>().Single().Object.Find("panel/buttons/yes")!);
            play.Host.Run(1);
        }

        // Lets both games go on until the condition holds, and adds the chat lines to the failure
        // so that one can see how far the story got.
        void Until(Func<bool> condition) => play.Await(condition, ben, static () => $"Said: {string.Join(" | ", Said())}");
    }

    /// <summary>Both look at the same week, whatever they think of each other, and win the same.</summary>
    [Fact]
    public void A_team_reveals_and_wins_together()
    {
        using var play = new Play(Give.Allow());
        using Neighbour ben = Found(play);
        OpenWeek(play);
        Assert.Equal(1, Revealers());
        // The team's id is handed over as an argument, since a static lambda can't capture it.
        ben.Do(static (ben, team) =>
        {
            ben.Ask(done => _ = new ServerBase.AlliancesJoin(team, "", _ => done()));
            OpenWeek(ben);
        }, int.Parse(Game.Me!.alliance!.id));
        Until(static () => Revealers() == 2);

        string him = ben.Get(static _ => Game.Me!.id);
        play.Ask(done => _ = new Server.BlockUser(int.Parse(him), after: _ => done()));
        SceneObject leader = MonoModal.OpenModals[0].Object.Find("panel/paper/left/StateTeams/leader")!;
        // Remembered to show later that another leader's picture stands in the same spot.
        float middle = leader.Children.Single().WorldRect.Center.X;
        int points = ben.Get(static ben =>
        {
            ben.Host.Tap(MonoModal.OpenModals[0].Object.Find("panel/paper/day/item/reveal")!);
            ben.Host.Until(static () => Game.Me!.alliance!.teamPoints > 0);
            return Game.Me!.alliance!.teamPoints;
        });
        // Ann's game must learn the points of Ben's reveal by itself.
        Until(() => Game.Me.alliance.teamPoints == points);
        play.Host.Run(1);
        // Ben leads as the only one who has revealed, and is shown even though Ann has blocked
        // him.
        Assert.Equal((him, middle), (leader.GetBelow<VuzavoviTeamsBooster>()!.userId, leader.Children.Single().WorldRect.Center.X));
        TeamStops.Stock(play);
        play.Host.Run(1);
        play.Host.Tap(MonoModal.OpenModals[0].Object.Find("panel/paper/day/item/reveal")!);
        play.Host.Until(() => Game.Me.alliance.teamPoints > points);

        // Goes one minute past the end: with the end at 1000 and the time at 400 it is 660
        // seconds.
        int week = TournamentSync.FindCurrentTournamentByType(Constants.Tournaments.TeamsWeekly)!.endTime - ServerTime.Now + 60;
        play.Time.Advance(TimeSpan.FromSeconds(week));
        // Each game has its own clock, so Ben's is moved by the same span.
        ben.Do(static (ben, week) => ben.Time.Advance(TimeSpan.FromSeconds(week)), week);
        play.Host.Run(5);
        // A new week of seven days is about a minute old, so six full days and some hours remain.
        Assert.StartsWith("Week ends in 6d ", MonoModal.OpenModals[0].Object.Find("panel/paper/week")!.Get<Text>()!.Value);
        string prize = Prize(play);
        // Without this, two empty prizes would pass as equal.
        Assert.NotEmpty(prize);
        Assert.Equal(prize, ben.Get(static ben => Prize(ben)));

        // He leaves. Whom she has blocked she can't invite, and reads so.
        ben.Do(static ben => ben.Ask(static done => _ = new ServerBase.AlliancesLeave(_ => done())));
        play.Ask(done => ZEMBTeams.InviteUser(Values.Int(him), _ => done()));
        play.Host.Run(1);
        Assert.Contains(MonoModal.OpenModals[^1].Object.GetAllBelow<Text>(), static text => text.Value.StartsWith("You can't invite "));

        void Until(Func<bool> condition) => play.Await(condition, ben);
    }

    /// <summary>
    /// Leaves the window of the week as the only one open, which is why callers can rely on
    /// OpenModals[0]. The introduction is marked as seen beforehand, and whatever opened on top is
    /// closed. ToList copies the windows first, because closing them changes the list.
    /// </summary>
    static void OpenWeek(Play play)
    {
        TeamStops.Stock(play);
        Give.Cell(play, "tutorials", "ftue_teams", "seen", 1);
        Task week = LiveOpsSync.syncAll();
        play.Host.Until(() => week.IsCompleted);
        ModalTeams.Make();
        play.Host.Run(4);
        foreach (MonoModal news in MonoModal.OpenModals.Skip(1).ToList())
            news.close();
        play.Host.Run(1);
    }

    /// <summary>
    /// Entries without a user id are places that nobody fills, so they don't count.
    /// </summary>
    static int Revealers() => MonoModal.OpenModals[0].Object.GetAllBelow<VuzavoviTeamsBooster>().Count(static member => member.userId.Length > 0);

    /// <summary>What the week of the teams has brought the player.</summary>
    static string Prize(Play play)
    {
        // The week is settled first, as the letter is only there to fetch after that. Single fails
        // for a missing letter as well as for a second one.
        Task settled = TournamentSync.SyncTournaments();
        play.Host.Until(() => settled.IsCompleted);
        play.Ask(static done => _ = new ServerBase.MessagesSync(_ => done(), afterTime: -1, sendProfiles: false));
        return Game.Me!.getRowSet("messages").Single(static letter => letter.getString("body") == "370001").getString("attachment");
    }

    /// <summary>
    /// Counts the rows drawn in the open window and not the members in the data, so it shows
    /// whether the window has followed a change.
    /// </summary>
    static int Members() => MonoModal.OpenModals.OfType<ModalAllianceInfo>().Single().Object.GetAllBelow<VuzavoviAllianceInfo>().Count;

    static string[] Names() => [.. MonoModal.OpenModals.OfType<ModalAllianceInfo>().Single().Object.GetAllBelow<VuzavoviAllianceInfo>()
        .Select(static member => member.Object.Find("name/StateInactive/text")!.Get<Text>()!.Value)];

    /// <summary>
    /// Starts the work on another thread, so that its continuations don't need the one that is
    /// blocked here. A failure comes out as the exception itself, not wrapped in an
    /// AggregateException.
    /// </summary>
    static Map Run(Func<Task<Map>> work) => Task.Run(work).GetAwaiter().GetResult();

    static SceneObject Card() => MonoModal.OpenModals.OfType<ModalAllianceInfo>().Single().Object.GetBelow<SharedTeamInfo>()!.Object;

    /// <summary>The player has a team, and the neighbour none yet.</summary>
    static Neighbour Found(Play play)
    {
        // Both games are prepared before the team is founded, so each already listens when Ben
        // joins later. The caller owns the neighbour and has to dispose of it.
        play.MakeLayers();
        Neighbour ben = new(play);
        Begin(play);
        ben.Do(static ben => Begin(ben));
        play.Ask(static done => _ = new ServerBase.AlliancesCreate("Night Shift", 0, "Hello!", "", 3, 1, _ => done(), false));
        return ben;
    }

    /// <summary>Unlocks teams, and lets a game hear of them and of the chat.</summary>
    internal static void Begin(Play play)
    {
        TeamStops.Unlock(play);
        Give.Cell(play, "currencies", 1, "amount", 5000);
        SceneObject context = Scene.Add("context");
        // The components belong to the scene of the game that runs this, so it must be called once
        // inside each game.
        context.Add<AllianceSync>();
        SocketManager.StartSingleton();
        context.Add<P2PSync>();
    }

    static IEnumerable<string> Said() => SocketManager.ChatRooms.Values.SelectMany(static room => room.buffer).Select(static line => line.message);

    /// <summary>
    /// Null until the request has been drawn, which is why callers wait for its state first.
    /// </summary>
    static ChatMessageGift? Asked() => SharedChatContainer.Instance.Object.GetBelow<ChatMessageGift>();

    static int Invitations() => Inbox.Of(static folder => folder == Constants.Messages.Folders.TeamsRecruitment).Count();

    static void Search(Play play, string name, int found)
    {
        ModalTeamsSearchAndCreate.Make(create: false);
        // The window first fills its list without a search. Waiting for that keeps a late first
        // answer from replacing the results of the name typed next.
        play.Host.Until(static () => Join() != null);
        SharedAllienceSearch search = MonoModal.OpenModals[^1].Object.GetBelow<SharedAllienceSearch>()!;
        search.Object.GetBelow<TextField>()!.Value = name;
        search.tapSearch();
        play.Host.Until(() => Found() == found);
        play.Host.Run(1);
    }

    /// <summary>
    /// The button of the first team listed, or null while the list is empty.
    /// </summary>
    static SceneObject? Join() => MonoModal.OpenModals[^1].Object.GetBelow<VuzavoviAllianceSearch>()?.Object.Find("join");

    /// <summary>Also below another window: Ridar explains teams to who has left one, and has a gift then.</summary>
    static int Found() => MonoModal.OpenModals.OfType<ModalTeamsSearchAndCreate>().Single().Object.GetAllBelow<VuzavoviAllianceSearch>().Count;
}
