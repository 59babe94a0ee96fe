/*
 * Takes two games through friendship and gifts: asking, declining, accepting, sending and
 * claiming, blocking, and finding somebody known from the social network. Begin prepares a game,
 * and OpenProfile, OpenInbox, Answer and SendClover then work its windows by taps. Code and Result
 * turn a callback or a task into a plain value, for the tests that talk to the server directly.
 * All helpers read static state of the current game, so within ben.Do and ben.Get they speak of
 * his friends, clovers and windows.
 */
namespace GameTests;

/// <summary>Players become friends and give each other things.</summary>
public class FriendsTests
{
    const int Teams = 16;

    /// <summary>
    /// Commands whose first reply is dropped. The test compares this list with what was really
    /// lost, so a command added here must also be sent in that test.
    /// </summary>
    static readonly string[] _lost = ["FriendsListAsk", "FriendsListReply", "TeamsCollectionSendSymbol", "MessagesOpenAttachment"];

    /// <summary>
    /// The topmost window at the moment of the call. Keep the SceneObject in a variable to go on
    /// watching one window while others open above it.
    /// </summary>
    static SceneObject Window => MonoModal.OpenModals[^1].Object;
    static int Clovers => Game.Me!.getRowSet("teams_collection_symbols").getOrCreate(1).getInt("amount");

    /// <summary>
    /// An empty string means that there is no row for this player, which is how the tests see that
    /// two are not friends.
    /// </summary>
    static string StateOf(string friend) => Game.Me!.getRowSet("friends").get(friend)?.getString("state") ?? "";

    /// <summary>
    /// Both sides need this before they can send clovers. The amount is set after the exchange, so
    /// the count starts from 5 whatever the exchange did to it. The icon is created here because
    /// OpenInbox looks for it on the UI layer.
    /// </summary>
    static void Begin(Play play)
    {
        Give.Cell(play, "payouts_milestones", 1, "claims", 6);
        play.Ask(static done => _ = new ServerBase.ExchangesComplete(14, Teams, false, after: _ => done()));
        Give.Cell(play, "teams_collection_symbols", 1, "amount", 5);
        FriendManager.Initiailize();
        Template.Create("chat/SharedMessageInboxIcon", CanvasManager.GetLayer(CanvasManager.Layer.UI));
        play.Host.Run(0.5f);
    }

    static void Tap(Play play, string path)
    {
        play.Host.Tap(Window.Find(path)!);
        play.Host.Run(2);
    }

    static void CloseAll(Play play)
    {
        // Closes from the top and looks at the list afresh after each one, so a window that opens
        // in the meantime is closed too.
        while (MonoModal.OpenModals.Count > 0)
        {
            MonoModal.OpenModals[^1].close();
            play.Host.Run(2);
        }
    }

    static void OpenProfile(Play play, string who)
    {
        CloseAll(play);
        ModalProfile.Make(ModalProfile.ProfileTabs.Profile, VexmorAuthorityServer.Singleton.get<User>(who));
        play.Host.Run(2);
    }

    static void SendClover(Play play, string who)
    {
        OpenProfile(play, who);
        Tap(play, "panel/paper/StateLoaded/who/column/actions/ActionSendGift/button");
        // Read from the window before sending, and compared with the row afterwards. This checks
        // both the number shown and that just one clover went: 5 shown, 4 left.
        int left = Promise.NumberAt(Window.Find("panel/paper/symbols/window/content/VuzavoviGiftSend/amount")!);
        Tap(play, "panel/paper/symbols/window/content/VuzavoviGiftSend/send");
        CloseAll(play);
        Assert.Equal(left - 1, Clovers);
    }

    /// <summary>
    /// Answers a request through the inbox. The name of the button is accept or decline, and who is
    /// the player that asked. It waits for the request to arrive first, since the row to tap exists
    /// only then.
    /// </summary>
    static void Answer(Play play, string who, string button)
    {
        play.Await(() => StateOf(who) == FriendRecord.Asked);
        OpenInbox(play);
        Tap(play, "panel/paper/tabs/friends");
        Tap(play, $"panel/paper/pages/StateFriends/list/window/content/VuzavoviFriend/StateAsked/{button}");
    }

    static void OpenInbox(Play play)
    {
        CloseAll(play);
        play.Host.Tap(CanvasManager.GetLayer(CanvasManager.Layer.UI).GetBelow<SharedMessageInboxIcon>()!.Object.Find("button")!);
        play.Host.Run(2);
    }

    /// <summary>The first reply to each command never arrives, and neither does what the chat would tell while it is closed.</summary>
    [Fact]
    public void Two_games_share_friends_and_gifts_once_whatever_breaks()
    {
        // Fills up as replies are dropped. Add returns true only the first time a command is seen,
        // so the first reply becomes null and the repeated command gets its answer.
        HashSet<string> lost = [];
        using var play = new Play(Give.Allow(options => options with { AlterReply = (command, reply) => _lost.Contains(command) && lost.Add(command) ? null : reply }));
        play.MakeLayers();
        using var ben = Neighbour.InChat(play);
        Begin(play);
        ben.Do(static ben => Begin(ben));
        string ann = Game.Me!.id, him = ben.Get(static _ => Game.Me!.id);

        OpenProfile(play, him);
        Tap(play, "panel/paper/StateLoaded/who/column/actions/ActionAskFriend/button");
        Assert.Equal(FriendRecord.Pending, StateOf(him));
        // Closes the window on top, so that Window is the profile again. The button is then kept
        // in a variable, to see it vanish while the request is pending and return once he
        // declines.
        MonoModal.OpenModals[^1].close();
        play.Host.Run(1);
        SceneObject ask = Window.Find("panel/paper/StateLoaded/who/column/actions/ActionAskFriend")!;
        Assert.False(ask.Active);
        ben.Do(static (ben, ann) => Answer(ben, ann, "decline"), ann);
        play.Await(() => ask.Active);
        play.Host.Run(1);
        Tap(play, "panel/paper/StateLoaded/who/column/actions/ActionAskFriend/button");
        ben.Do(static (ben, ann) => Answer(ben, ann, "accept"), ann);
        play.Await(() => StateOf(him) == FriendRecord.Friend);
        // Although the first reply to his answer was lost and the command had to be repeated, he
        // has her as a friend only once.
        Assert.Equal((FriendRecord.Friend, 1), ben.Get(static ben => (StateOf(Game.Me!.getRowSet("friends").first!.getString("userid")), FriendManager.GetFriends().Count)));

        SocketManager.Close();
        ben.Do(static (ben, ann) => SendClover(ben, ann), ann);
        Assert.Equal(4, ben.Get(static _ => Clovers));
        // Counted before her game has heard of his gift. Taken any later, the wait below would
        // look for one gift too many.
        int gifts = Inbox.NewGifts;
        play.Await(() => Inbox.NewGifts == gifts + 1);
        SendClover(play, him);

        OpenInbox(play);
        List<VuzavoviSocialGift> all = Window.GetAllBelow<VuzavoviSocialGift>();
        Assert.Contains("Guest", all[^1].Object.Find("text")!.Get<Text>()!.Value);
        all[^1].tapClaimGift();
        play.Host.Run(2);
        play.Take();
        // She had 5 clovers, sent one to him and claimed the one from him, so she is back at 5,
        // and the number of new gifts is back where it was.
        Assert.Equal((5, 0), (Clovers, Inbox.NewGifts - gifts));
        Assert.Equal(_lost.Order(), lost.Order());

        // Another device of hers was faster with the rest.
        play.Ask(done => _ = new ServerBase.MessagesOpenAttachment(all[0].row.getInt("id"), _ => done()));
        // The server has already opened this gift through the command above, but the window still
        // offers it. The tap must end in the expired state.
        all[0].tapClaimGift();
        play.Host.Run(1);
        Assert.IsType<VuzavoviSocialGift.StateExpired>(all[0].state);

        // He takes another name, and deletes his account, while she looks at her friends.
        OpenInbox(play);
        Tap(play, "panel/paper/tabs/friends");
        ben.Do(static ben => ben.Ask(static done => _ = new ServerBase.SetName("Benno", 2, _ => done())));
        play.Await(static () => Window.GetBelow<VuzavoviFriend>()!.Object.Find("name")!.Get<Text>()!.Value == "Benno");
        ben.Do(static ben => ben.Ask(static done => _ = new ServerBase.DeleteAccount(_ => done())));
        // Neither change is followed by reopening the window: the new name and the missing row
        // have to come into the list that is already on screen.
        play.Await(static () => Window.GetBelow<VuzavoviFriend>() == null);
    }

    [Fact]
    public void Residents_say_yes_and_send_something_back_after_a_while()
    {
        const string Carla = "1000003";
        using var play = new Play(Give.Allow());
        play.MakeLayers();
        Begin(play);
        OpenProfile(play, Carla);
        Tap(play, "panel/paper/StateLoaded/who/column/actions/ActionAskFriend/button");
        Assert.Equal(FriendRecord.Friend, StateOf(Carla));
        SendClover(play, Carla);
        int before = Inbox.NewGifts, early = 0;
        // The gift in return is already among her messages, but starts in the future. Single also
        // makes sure that there is just one.
        VexmorRow onItsWay = Game.Me!.getRowSet("messages").Single(static letter => letter.getInt("start_time") > ServerTime.Now);
        play.Ask(done => _ = new ServerBase.MessagesOpenAttachment(onItsWay.getInt("id"), reply =>
        {
            early = reply.code;
            done();
        }));
        // Knowing the id is not enough: the server refuses to open a letter before its start time.
        Assert.Equal(ReplyCode.Refused, early);
        play.Time.Advance(TimeSpan.FromHours(1));
        play.Host.Run(0.5f);
        // The clover sent leaves 4 of 5. The hour only makes the gift visible as new; it gives
        // nothing until it is claimed.
        Assert.Equal((4, before + 1), (Clovers, Inbox.NewGifts));

        OpenInbox(play);
        VuzavoviSocialGift hers = Window.GetAllBelow<VuzavoviSocialGift>().Single(gift => gift.row == onItsWay);
        // The label leaves out whatever is below a whole hour, so it may lag behind the real time
        // left by up to 3600 seconds, but never run ahead of it.
        Assert.InRange(onItsWay.getInt("expire_time") - ServerTime.Now - TimeCheck.SecondsAt(hers.Object.Find("expires")!), 0, 3600); // "29d 22h left"
        play.Host.Tap(Window.Find("panel/paper/pages/StateGifts/claimAll")!);
        play.Host.Until(static () => MonoModal.OpenModals[^1] is ModalItemsReceived);
        Assert.Equal(0, Inbox.NewGifts);
        // Sums over all symbols, so it does not matter which of them the gifts brought: 11 in
        // total, 4 of them the clovers she had left.
        Assert.Equal(4 + 6 + 1, Game.Me!.getRowSet("teams_collection_symbols").Sum(static symbol => symbol.getInt("amount")));
    }

    /// <summary>
    /// Sends the commands without any window, to see what the server itself accepts. Code 1 is
    /// success; asking oneself and answering a request that nobody made must both give something
    /// else.
    /// </summary>
    [Fact]
    public void What_was_answered_or_ended_stays_so()
    {
        using var play = new Play();
        play.MakeLayers();
        using var ben = new Neighbour(play);
        string ann = Game.Me!.id, him = ben.Get(static _ => Game.Me!.id);
        Assert.NotEqual(1, Code(play, reply => _ = new ServerBase.FriendsListAsk(ann, reply)));
        Assert.NotEqual(1, Code(play, reply => _ = new ServerBase.FriendsListReply(him, 1, reply)));
        Assert.Equal(1, Code(play, reply => _ = new ServerBase.FriendsListAsk(him, reply)));
        Assert.Equal(1, ben.Get(static (ben, ann) => Code(ben, reply => _ = new ServerBase.FriendsListReply(ann, 1, reply)), ann));
        Assert.NotEqual(1, Code(play, reply => _ = new ServerBase.FriendsListCancelRequest(him, reply))); // too late
        // He accepted in his own game and this one has no chat running, so her rows are brought up
        // to date before they are read.
        play.Ask(done => _ = new ServerBase.FriendsListSync(_ => done()));
        Assert.Equal(FriendRecord.Friend, StateOf(him));

        Assert.Equal(1, Code(play, reply => _ = new Server.BlockUser(int.Parse(him), after: reply)));
        Assert.Equal("", StateOf(him));
        // Blocking ended the friendship, and it also keeps him from asking her again.
        Assert.NotEqual(1, ben.Get(static (ben, ann) => Code(ben, reply => _ = new ServerBase.FriendsListAsk(ann, reply)), ann));
    }

    [Fact]
    public void Who_knows_another_from_the_social_network_finds_them_among_the_friends()
    {
        using var play = new Play();
        play.MakeLayers();
        using var ben = new Neighbour(play);
        // Both have to log in there, or neither would be known to the other.
        LogInThere(play);
        ben.Do(static ben => LogInThere(ben));
        string him = ben.Get(static _ => Game.Me!.id);
        ModalSocial.Make(static modal => modal.setStartTabIndex(ModalSocial.FriendsTabID));
        play.Host.Run(2);
        SceneObject known = Assert.Single(Window.GetAllBelow<VuzavoviFriend>()).Object;
        Assert.Equal(ben.Get(static _ => Game.Me!.name), known.Find("name")!.Get<Text>()!.Value);
        play.Host.Tap(known.Find("StateKnown/ask")!);
        play.Host.Run(1);
        Assert.Equal(FriendRecord.Pending, StateOf(him));

        Assert.Single(Result(play, FacebookFriendsList.Get()));
        Assert.True(Result(play, FacebookFriendsList.IsFriendsWithMe(VexmorAuthorityServer.Singleton.get<User>(him)!)));
        // Carla is a player like the others, but not known from the network, so the answer must be
        // no.
        Assert.False(Result(play, FacebookFriendsList.IsFriendsWithMe(VexmorAuthorityServer.Singleton.get<User>("1000003")!)));

        Assert.Single(FriendManager.FacebookFriends);
        PublishingEngine.Accounts.LogOut(PublishingEngine.AuthenticationPlatform.Facebook);
        // The list held one friend a moment ago. Logging out has to empty it at once, without
        // another request.
        Assert.Empty(FriendManager.FacebookFriends);
    }

    static void LogInThere(Play play)
    {
        bool isIn = false;
        PublishingEngine.ForcePromptConnect(PublishingEngine.AuthenticationPlatform.Facebook, callback: connected => isIn = connected);
        play.Host.Until(static () => MonoModal.OpenModals.Count > 0);
        play.Host.Run(1);
        // Found by its label, as the prompt has several texts; First throws if no button is called
        // that.
        play.Host.Tap(Window.GetAllBelow<Button>().First(static button => button.Object.GetBelow<Text>()?.Value == "New account").Object);
        play.Host.Until(() => isIn);
    }

    /// <summary>
    /// Keeps the game running until the task is done, so reading its result does not block. If the
    /// task failed, the read throws and the test fails with it.
    /// </summary>
    static T Result<T>(Play play, Task<T> task)
    {
        play.Host.Until(() => task.IsCompleted);
        return task.Result;
    }

    /// <summary>
    /// Sends one command and returns the code of its reply. The code is stored before done is
    /// called, because done is what ends the wait in Ask.
    /// </summary>
    static int Code(Play play, Action<Action<ServerRequest>> send)
    {
        int code = 0;
        play.Ask(done => send(reply =>
        {
            code = reply.code;
            done();
        }));
        return code;
    }
}
