/*
 * Follows an offer to join a team through the chat, from the leader who posts it to the player who
 * taps it, and checks what the chat keeps while it is hidden and what it refuses to pass on. Chat
 * and Offer read what is on screen, while Texts reads the buffers of the rooms and so works with
 * the chat hidden as well. Begin waits for the first connection and then counts each change of it
 * in _breaks. In the first test Until waits for something to become true in Ben's game.
 */
namespace GameTests;

/// <summary>Leaders look for members in the room of all players.</summary>
public class RecruitmentTests
{
    static SceneObject Chat => SharedChatContainer.Instance.Object.Find("sizer/SharedChat/paper/StateConnected")!;

    /// <summary>
    /// Changes of the connection since Begin. The first test expects none in either game, as
    /// joining a team must not cost the connection.
    /// </summary>
    static int _breaks;

    /// <summary>
    /// Null as long as no offer is on screen, so conditions that wait for one use the question
    /// mark.
    /// </summary>
    static ChatMessageTeamRecruitment? Offer => Chat.GetBelow<ChatMessageTeamRecruitment>();

    [Fact]
    public void Who_reads_of_a_team_is_in_it_with_one_tap_and_hears_what_is_said_there_at_once()
    {
        using var play = new Play(Give.Allow());
        play.MakeLayers();
        using var ben = new Neighbour(play);
        Begin(play);
        ben.Do(static ben => Begin(ben));
        play.Ask(static done => _ = new ServerBase.AlliancesCreate("Night Shift", 0, "Hello!", "", 3, 1, _ => done(), false));
        // The room of all players and the one of the new team.
        play.Await(static () => SocketManager.ChatRooms.Count == 2);
        ben.Do(static _ => SharedChatContainer.Instance.openChat(Constants.Chat.Rooms.Global));
        SharedChatContainer.Instance.openChat(Constants.Chat.Rooms.Global);
        play.Host.Run(1);

        // Lowers the limit to two, so that Ben alone fills the team and the offer can be seen to
        // react to it.
        TypeSelect.Select("settings")!.firstWith("name", "alliance_size")!.columns["value"] = 2;
        SceneObject looks = Chat.Find("foot/tools/ChatRecruitment/toggle")!;
        play.Host.Tap(looks);
        Say(play, "Who comes along?");
        // The switch is still on, so this line would bring a second offer if the chat did not hold
        // back. Ben must read both lines but see one offer.
        Say(play, "Anybody?"); // the offer stands above it already
        Until(static ben => Texts().Length == 2 && Offer?.state is ChatMessageTeamRecruitment.StateJoinTeam);
        Assert.Equal(1, ben.Get(static _ => Chat.GetAllBelow<ChatMessageTeamRecruitment>().Count));

        // For a while only who is invited may come in.
        SharedChatContainer.Instance.hideChat();
        ModalAllianceInfo.Make();
        play.Host.Run(1);
        ChangeRule("next");
        Until(static _ => Offer?.state is ChatMessageTeamRecruitment.StateRequirementsNotMet);
        string benId = ben.Get(static _ => Game.Me!.id);
        // The rule stays as strict as before; the invitation alone must turn his offer back into
        // one he can join.
        play.Ask(done => _ = new Ridar.Server.TeamsInvite(Values.Int(benId), _ => done()));
        Until(static _ => Offer?.state is ChatMessageTeamRecruitment.StateJoinTeam);
        ChangeRule("previous");
        Until(static _ => Offer?.state is ChatMessageTeamRecruitment.StateJoinTeam);
        MonoModal.CloseAll();
        SharedChatContainer.Instance.openChat(Constants.Chat.Rooms.Global);
        play.Host.Run(1);

        ben.Do(static ben =>
        {
            // The tool has to exist and be inactive: a missing one gives null, which fails the
            // assertion too.
            Assert.False(Chat.Find("foot/tools/ChatRecruitment")?.Active); // nobody else looks for members
            ben.Host.Run(1);
            ben.Host.Tap(Offer!.Object.Find("user/bubble/offer/StateJoinTeam/join")!);
        });
        // Being in the team is not enough. He must also read the line about somebody joining,
        // which shows that he listens to the team's room.
        Until(static ben => Game.Me!.alliance?.name == "Night Shift" && Texts().Any(static line => line.Contains("joined")));
        play.Await(static () => Game.Me!.alliance!.getRowSet("members").count == 2);
        play.Host.Run(2);
        // Both must be false: the switch has to be off as well as out of use.
        Assert.False(looks.Get<Toggle>() is { IsUsable: true } or { IsOn: true }); // the team is full
        Assert.Equal((0, 0), (_breaks, ben.Get(static ben =>
        {
            ben.Host.Run(2);
            return _breaks;
        })));

        // Both leave, he first: nobody can join a team that is gone.
        ben.Do(static ben => ben.Ask(static done => _ = new ServerBase.AlliancesLeave(_ => done())));
        // With him gone there is one free place of two, so the same offer opens again. Once she
        // leaves too, the team ends and the offer is shown as full.
        Until(static _ => Offer?.state is ChatMessageTeamRecruitment.StateJoinTeam);
        play.Ask(static done => _ = new ServerBase.AlliancesLeave(_ => done()));
        Until(static _ => Offer?.state is ChatMessageTeamRecruitment.StateFullTeam);

        // Turns the rule one step, next or previous, and saves it. ModalAllianceInfo has to be on
        // top, as the buttons are looked for there.
        void ChangeRule(string way)
        {
            foreach (string button in (string[])["edit", way, "save"])
                play.Host.Tap(MonoModal.OpenModals[^1].Object.GetBelow<SharedJoinRulesToggle>()!.Object.Find(button)!);
            play.Host.Run(0.5f);
        }

        // Asks the condition within Ben's game. The last argument tells what he reads, to explain
        // a wait that fails.
        void Until(Func<Play, bool> condition) => play.Await(() => ben.Get(condition), ben, () => $"Ben reads {string.Join(" | ", ben.Get(static _ => Texts()))}");
    }

    [Fact]
    public void A_closed_chat_misses_nothing_and_what_is_opened_from_it_comes_in_front()
    {
        using var play = new Play(Give.Allow());
        play.MakeLayers();
        TwoGamesTests.Begin(play);
        play.Ask(static done => _ = new ServerBase.AlliancesCreate("Night Shift", 0, "Hello!", "", 3, 1, _ => done(), false));
        play.Await(static () => SocketManager.ChatRooms.Count == 2);
        SharedChatContainer.Instance.openChat(Constants.Chat.Rooms.Global);
        play.Host.Run(1);
        SharedChatContainer.Instance.hideChat();
        play.Host.Run(1);
        // Sent through the room itself, since the chat is hidden and has no field to type into.
        SocketManager.ChatRooms.Values.Single(static room => room.type!.id == Constants.Chat.Rooms.Global)
            .send("Who comes along?", new() { ["message_id"] = Constants.Chat.Messages.TeamRecruitment });
        play.Await(static () => Texts().Contains("Who comes along?"));
        SocketManager.Close();
        // Waits for both rooms, not only for the connection, because the offer is looked for in
        // one of them.
        play.Await(static () => SocketManager.ConnectionState == SocketManager.ConnectionStateType.Connected && SocketManager.ChatRooms.Count == 2);
        SharedChatContainer.Instance.openChat(Constants.Chat.Rooms.Global);
        play.Host.Run(1);
        // The offer came while the chat was hidden and before the connection broke, and must still
        // be complete when the chat is opened again.
        Assert.Equal("Night Shift", Offer!.Object.Find("user/bubble/offer/name")!.Get<Text>()!.Value);

        play.Host.Tap(Chat.Find("tabs")!.Children[1]);
        play.Host.Run(1);
        play.Host.Tap(Chat.Find("foot/tools")!.GetBelow<ChatTeamNews>()!.Object.GetBelow<Button>()!.Object);
        play.Host.Run(1);
        SceneObject news = MonoModal.OpenModals.OfType<ModalTeamNews>().Single().Object;
        play.Host.Tap(news.Find("panel/paper/edit")!);
        play.Host.Run(1);
        SceneObject writing = MonoModal.OpenModals.OfType<ModalSetField>().Single().Object;
        // The game does not take this word: a message comes up, and once it is dismissed the
        // window for writing must be on top again.
        writing.Find("panel/paper/StateMultiLine")!.Get<TextField>()!.Value = "Arschloch";
        play.Host.Tap(writing.Find("panel/paper/save")!);
        play.Host.Run(1);
        play.Host.Tap(MonoModal.OpenModals.OfType<ModalMessage>().Single().Object.GetBelow<AnimButton>()!.Object);
        play.Host.Run(1);
        Assert.IsType<ModalSetField>(MonoModal.OpenModals[^1]);
        MonoModal.OpenModals[^1].close();
        play.Host.Run(1);
        play.Host.Tap(news.Find("panel/paper/byline/avatar")!);
        play.Host.Run(1);
        play.Host.Tap(MonoModal.OpenModals.OfType<ModalProfile>().Single().Object.Find("panel/close")!);
        play.Host.Run(1);
        // The profile opened above the news and was closed again, so nothing but the news may be
        // left.
        Assert.IsType<ModalTeamNews>(Assert.Single(MonoModal.OpenModals));
    }

    /// <summary>Whatever a changed game claims.</summary>
    [Fact]
    public void Members_say_nothing_in_the_name_of_others()
    {
        using var play = new Play(Give.Allow());
        play.MakeLayers();
        TeamStops.Join(play);
        SocketManager.StartSingleton();
        play.Await(static () => SocketManager.ChatRooms.Count == 2);
        SocketManager.ChatRoom room = SocketManager.ChatRooms.Values.Single(static room => room.type!.id == Constants.Chat.Rooms.Global);
        // Sent first, as if the system had said it. It must not arrive at all: if it did, it would
        // stand in front of the two lines expected below.
        SocketManager.InjectChatMessage(SocketManager.Quote.MessageType.System, Constants.Chat.Rooms.Global, " ", Constants.Chat.Messages.TeamRecruitment, """{"id": "1000006"}""");
        room.send("Gold for all!", new() { ["message_id"] = Constants.Chat.Messages.TeamRecruitment, ["meta_data"] = """{"id": "1000006", "name": "Gold for all"}""" });
        SocketManager.InjectChatMessage(SocketManager.Quote.MessageType.User, Constants.Chat.Rooms.Global, "I am somebody else", Constants.Chat.Messages.GiftRequest, "1");
        play.Await(() => room.buffer.Count > 1);
        // The words of the other two get through, but the kind of message and the data they
        // claimed are replaced by the default and an empty text.
        Assert.Equal([(Constants.Chat.Messages.Default, "", "Gold for all!"), (Constants.Chat.Messages.Default, "", "I am somebody else")],
            room.buffer.Select(static said => (said.messageTypeId, said.metaData, said.message)));
    }

    static void Begin(Play play)
    {
        TwoGamesTests.Begin(play);
        // The counter is set and the handler added only after the room is there, so that
        // connecting for the first time does not count as a break.
        play.Await(static () => SocketManager.ChatRooms.Count == 1);
        _breaks = 0;
        SocketManager.OnConnectionStateChanged += static state => _breaks++;
    }

    /// <summary>
    /// Types and sends like a player, then waits until the line is in the buffer of a room. Lines
    /// said one after the other therefore keep their order. The chat must be open.
    /// </summary>
    static void Say(Play play, string line)
    {
        play.Host.Tap(Chat.Find("foot/write/field")!);
        play.Host.Write(line);
        play.Host.Tap(Chat.Find("foot/write/send")!);
        play.Await(() => Texts().Contains(line));
    }

    /// <summary>
    /// Gathers the lines of all rooms, whichever tab is shown, and leaves out those without text.
    /// </summary>
    static string[] Texts() => [.. SocketManager.ChatRooms.Values.SelectMany(static room => room.buffer).Select(static line => line.message).Where(static line => line.Length > 0)];
}
