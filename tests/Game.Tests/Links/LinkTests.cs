/*
 * Checks how links, push messages, bonus codes and news lead players to windows. A link enters
 * through RunParameters.DeepLinkActivated, is held in RunParameters while the player can't be
 * interrupted, and has to open its window once. Most tests start in the lobby with
 * Followers.Everything and watch the windows through Opened. The nested News stands in for the
 * news service, while SendPush and Sent are the two ends of a command that makes the server send a
 * push message.
 */
using GameServer;
using static Common.Constants;

namespace GameTests;

public sealed class LinkTests
{
    const string Shop = "zemb-ridar://openModal/modal_shop", Settings = "zemb-ridar://openModal/modal_settings";

    /// <summary>The keys of windows that have opened, without the lobby's.</summary>
    static List<string> Opened()
    {
        // The list goes on filling after it is returned, so tests read it later and clear it
        // between steps. Nothing is filtered: the lobby is absent because it was open before, and
        // would be noted if it opened again.
        List<string> opened = [];
        MonoModal.OnModalOpen += window => opened.Add(window.type?.getString("key") ?? "");
        return opened;
    }

    /// <summary>
    /// With the app's own scheme or the universal host, pieces of the path pair up:
    /// "bingoPass/active/extra" gives bingoPass=active and drops the odd piece, and "a//b/c" gives
    /// an empty a, then b=c. On other hosts the query counts: the later a wins, while "=3" without
    /// a name and "c" without a value are dropped. Text without a scheme gives nothing.
    /// </summary>
    [Theory]
    [InlineData("https://ridar.example/go?bonusCode=X&source=mail", "bonusCode=X source=mail")]
    [InlineData("zemb-ridar://openModal/modal_shop?x=1", "openModal=modal_shop")]
    [InlineData("zemb-ridar://bingoPass/active/extra", "bingoPass=active")]
    [InlineData("https://links.ridar.example/testDeepLink/1", "testDeepLink=1")]
    [InlineData("https://ridar.example?a=%20b&a=2&=3&c", "a=2")]
    [InlineData("zemb-ridar://a//b/c", "a= b=c")]
    [InlineData("openModal/modal_shop", "")]
    [InlineData("://", "")]
    [InlineData("", "")]
    public void A_link_names_pairs(string link, string pairs)
    {
        using var host = new HeadlessHost();
        // The parser's host and scheme come from AppContext, which is shared by the whole process,
        // so both are set back to null at the end.
        AppContext.SetData("Ridar.UniversalLinkPath", "links.ridar.example");
        AppContext.SetData("Ridar.AppPackage", "zemb-ridar");
        Assert.Equal(pairs, string.Join(' ', RunParameters.parseDeepLink(link).Select(static pair => $"{pair.Key}={pair.Value}")));
        AppContext.SetData("Ridar.UniversalLinkPath", null);
        AppContext.SetData("Ridar.AppPackage", null);
    }

    [Fact]
    public void A_link_leads_to_its_window_once_as_soon_as_the_player_can_follow()
    {
        using Play play = Followers.Everything(Settings);
        Assert.Empty(RunParameters.All); // it has opened on arrival, and was closed like all that waits there

        List<string> opened = Opened();
        RunParameters.DeepLinkActivated(Shop);
        RunParameters.DeepLinkActivated(Shop); // a nervous finger
        play.Host.Run(5);
        // The link is activated and then checked for once more by hand; the second look must not
        // open the settings again.
        RunParameters.DeepLinkActivated(Settings);
        RunParameters.CheckForDeepLink();
        play.Host.Run(5);
        Assert.Equal(["modal_shop", "modal_settings"], opened);
        RunParameters.DeepLinkActivated(Shop);
        play.Host.Run(5);
        // A link closes what lies over the lobby before it opens its own window. After shop,
        // settings and shop again just one shop is left, not a pile of three.
        Assert.Equal(["modal_lobby", "modal_shop"], MonoModal.OpenModals.Select(static window => window.type!.getString("key")));
        Followers.CloseAll(play);

        opened.Clear();
        // Marked as unseen so that the lesson can begin. While it runs the link has to wait, and
        // five seconds prove that it does.
        Give.Cell(play, "tutorials", "ftue_missions", "seen", 0);
        Assert.True(ZEMBTutorials.TutorialBegin("ftue_missions"));
        RunParameters.DeepLinkActivated(Shop);
        play.Host.Run(5);
        Assert.Empty(opened);
        Give.Cell(play, "tutorials", "ftue_missions", "seen", 1);
        // The end of the lesson lets the waiting link go on, without another activation.
        ZEMBTutorials.TutorialEnd("ftue_missions", TutorialEnding.Dropped);
        play.Host.Run(1);
        Assert.Equal(["modal_shop"], opened);
        Followers.CloseAll(play);

        Helpers.StartBingoGame(ExchangeIds.BingoRooms, 1, 1);
        play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalBingo>().Any() && !SharedLoadingScreenController.hasOpenScreen);
        // Windows opened on the way into the round are forgotten, so that an empty list means that
        // the link is still held back.
        opened.Clear();
        RunParameters.DeepLinkActivated(Settings);
        play.Host.Run(10);
        Assert.Empty(opened);
        play.Ask(static there => Game.loadContext(Contexts.Welcome, onAfterLoad: there)); // signed out, as far as windows go
        play.Host.Run(1);
        Game.loadContext(Contexts.Lobby);
        play.ToLobby("the round");
        play.Host.Run(2);
        // The lobby and what waits in it may open windows of their own on return, so only the
        // settings are counted. An empty RunParameters.All shows that the link is used up.
        Assert.Equal(1, opened.Count(static key => key == "modal_settings"));
        Assert.Empty(RunParameters.All);
    }

    /// <summary>What can't be interrupted is seen to its end first.</summary>
    [Fact]
    public void Wherever_the_player_is_a_link_leads_to_its_window_once()
    {
        using Play play = Followers.Everything();
        List<string> opened = Opened();
        From("the chat", static () => SharedChatContainer.Instance.openChat(Chat.Rooms.Global), null);
        Assert.False(SharedChatContainer.Instance.isChatVisible);
        From("other windows", static () =>
        {
            ModalSettings.Make();
            ModalHelp.Make();
        }, null);
        From("a reward", static () => ModalItemsReceived.Make(VexmorML.Make($"[{Design.Coins(5)}]")), play.Take);
        From("an advertisement", static () => AdPlayer.GetPlacement(AdPlacements.FreeTokens)!.play(static _ => { }),
            () => play.Host.Tap(MonoModal.OpenModals[^1].Object.Find("panel/paper/buttons/last")!));
        // Zero seconds let the link arrive while the way is still loading. Nothing has to be
        // closed here: leave merely waits until the loading screen is gone.
        From("the way to the cards",
            static () => Game.loadContext(Contexts.Pregame, new ContextPregame.PregameContextData(Exchanges.GetRootNodes(ExchangeIds.Episodes)[0], null)),
            () => play.Host.Until(static () => !SharedLoadingScreenController.hasOpenScreen && Game.CurrentContext == Contexts.Pregame), 0);
        // From leaves ModalPregame1 open, so the player is already here after the step before and
        // needs no action to arrive.
        From("the choice of cards", static () => { }, null);
        Give.Cell(play, "currencies", 2, "amount", Game.Me!.getRowSet("currencies").getOrCreate(2).getInt("amount") + 4000);
        // The celebration ignores the back input until all of it was seen, hence five seconds
        // before the link and five more before leaving.
        From("a new level", static () => ModalLevelUp.Make(), static () => MonoModal.OpenModals[^1].processBackInput(), 5);

        // Goes to a place and activates the shop link there. With a null leave the place may be
        // interrupted, and the shop has to come within four seconds. Otherwise the shop must stay
        // away until leave has ended what is going on.
        void From(string place, Action go, Action? leave, float seconds = 1)
        {
            go();
            play.Host.Run(seconds);
            opened.Clear();
            RunParameters.DeepLinkActivated(Shop);
            if (leave != null)
            {
                play.Host.Run(seconds);
                Assert.False(opened.Contains("modal_shop"), place);
                leave();
            }
            play.Host.Run(4);
            Assert.True(opened.Count(static key => key == "modal_shop") == 1 && MonoModal.OpenModals[^1] is ModalShop, $"{place}: {string.Join(", ", opened)}");
            // Closed from the top down, over a copy, because closing changes OpenModals. The lobby
            // and the choice of cards stay for the next place.
            foreach (MonoModal over in MonoModal.OpenModals.Where(static window => window is not (ModalLobby or ModalPregame1)).Reverse().ToArray())
                over.close();
            play.Host.Run(1);
        }
    }

    [Fact]
    public void A_message_waits_for_the_end_of_a_round()
    {
        using Play play = Followers.Everything();
        Helpers.StartBingoGame(ExchangeIds.BingoRooms, 1, 1);
        play.Host.Until(static () => Context.Get<BingoState>()?.state is BingoState.StateGame);
        // Two equal messages are handed to the handler of the "push" command, as if the server had
        // sent them. The second is there to show that they come one at a time.
        for (int i = 0; i < 2; i++)
            Ridar.Features.Of<ISystemMessage>().Single(static kind => kind.Command == "push").Received(new()
            {
                ["content"] = "Your farm is ripe!", ["extras"] = new Map { [DeepLinkManager.OpenModalKey] = "modal_hourly_farm" },
            });
        play.Host.Run(5);
        // Neither message may show during the round, though both arrived five seconds ago.
        Assert.Null(Toast());
        play.GoToLobby("the round");
        play.Host.Until(static () => Toast() != null);
        play.Host.Run(1.5f);
        play.Host.Tap(Toast()!.Object.Find("frame")!);
        play.Host.Run(3);
        Assert.Equal("modal_hourly_farm", MonoModal.OpenModals[^1].type!.getString("key"));
        Assert.Null(Toast()); // the second one would lie over the window's title
        MonoModal.OpenModals[^1].close();
        // The second message was kept, not dropped, and comes once the window is closed.
        play.Host.Until(static () => Toast() != null);
    }

    /// <summary>
    /// Toasts are no windows and never stand in OpenModals, so they are looked for in their own
    /// layer. Null means that none is there.
    /// </summary>
    static SharedToast? Toast() => CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy).GetBelow<SharedToast>();

    /// <summary>Whoever isn't that far yet hears when they will be.</summary>
    [Theory]
    [InlineData("openModal", "modal_teams", "Teams\nNeeds level 6")]
    [InlineData("bingoPass", "active", "Bingo pass\nNeeds level 12")]
    [InlineData("miniGame", "active", "Minigames\nNeeds level 10")]
    [InlineData("skelpinModal", "1", "The great race\nNeeds level 9")]
    public void What_is_locked_says_why(string key, string value, string why)
    {
        // Followers.Everything would open all features, so this player starts new, with nothing
        // but the main lesson behind them.
        using var play = new Play(Design.With(("new_player", Design.Row(901, "tutorials", Common.Constants.Tutorial.MainFtue.Key, """{"seen": 1}"""))));
        Followers.Enter(play);
        RunParameters.DeepLinkActivated($"https://ridar.example?{key}={value}");
        play.Host.Run(1);
        // The name of the feature and the level it needs are two lines of a single text, so the
        // whole text has to match.
        Assert.Contains(why, Assert.IsType<ModalMessage>(MonoModal.OpenModals[^1]).Object.GetAllBelow<Text>().Select(static text => text.Value));
    }

    [Fact]
    public void A_code_is_redeemed_once_and_what_comes_with_it_waits()
    {
        using Play play = Followers.Everything();
        List<string> opened = Opened();
        // Each link carries a code and a window. Three taps must redeem the code once, and the
        // shop has to wait until the reward is taken.
        for (int tap = 0; tap < 3; tap++)
            RunParameters.DeepLinkActivated("https://ridar.example?bonusCode=HELLORIDAR&openModal=modal_shop");
        play.Host.Run(3);
        Assert.Equal(["modal_items_received"], opened);
        play.Take();
        play.Host.Run(3);
        Assert.Equal(["modal_items_received", "modal_shop"], opened);
        // Counted at the very end, so that a code sent again after the reward was taken would show
        // up as well.
        Assert.Equal(1, play.Posts.Count(static command => command == "BonusCode"));
    }

    /// <summary>Ridar asks, then the system does. What the player has answered counts for the server too.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Push_messages_come_to_who_wants_them_and_lead_where_they_say(bool wants)
    {
        using Play play = Followers.Everything();
        Assert.Equal(NotificationProvider.NotificationPermission.NotDetermined, NotificationWrapper.GetUserPermissionState());
        Give.Cell(play, "stats", "harvests", "c", 2);
        NotificationWrapper.EnableInAppMessages();
        _ = NotificationWrapper.DisplayNextInAppMessage();
        play.Host.Run(2);
        play.Host.Tap(Assert.IsType<ModalInAppMessage>(MonoModal.OpenModals[^1]).Object.Find("panel/buttons/yes")!);
        play.Host.Until(static () => MonoModal.OpenModals[^1] is ModalInPlaceOf);
        play.Host.Run(2);
        // ModalInPlaceOf plays the system's question: its first button grants the permission, the
        // last one denies it.
        play.Host.Tap(MonoModal.OpenModals[^1].Object.Find(wants ? "panel/paper/first" : "panel/paper/more/last")!);
        play.Host.Run(2);
        Assert.Equal(wants ? NotificationProvider.NotificationPermission.Authorized : NotificationProvider.NotificationPermission.Denied,
            NotificationWrapper.GetUserPermissionState());
        // Once the player has answered, either way, there is nothing more to ask and the task is
        // complete at once.
        Assert.True(NotificationWrapper.DisplayNextInAppMessage().IsCompleted);

        // Known chat rooms show that the socket is connected. A message sent before that might not
        // reach the player.
        play.Await(static () => SocketManager.ChatRooms.Count > 0);
        play.Ask(static done => _ = new Sent(done));
        if (!wants)
        {
            // The server has answered the command by now, so a toast within this second would mean
            // that the denial was not respected.
            play.Host.Run(1);
            Assert.Null(Toast());
            return;
        }
        play.Await(static () => Toast() != null);
        play.Host.Run(1.5f);
        play.Host.Tap(Toast()!.Object.Find("frame")!);
        play.Host.Run(2);
        Assert.Equal("modal_hourly_farm", MonoModal.OpenModals[^1].type!.getString("key"));
    }

    /// <summary>By a link of its own, or by an action of the design.</summary>
    [Theory]
    [InlineData("news_link", "")]
    [InlineData("news_call_to_action", "open_shop")]
    [InlineData("news_call_to_action", "open_deeplink")]
    public void A_piece_of_news_leads_to_its_window_once(string kind, string action)
    {
        using Play play = Followers.Everything();
        // The service has to be in place before the window is made, because that is when the news
        // are fetched.
        BrazeContentCardController.Service = new News((kind, action));
        ModalSocial.Make(static modal => modal.setStartTabIndex(ModalSocial.NewsTabID));
        play.Host.Run(2);
        List<string> opened = Opened();
        play.Host.Tap(MonoModal.OpenModals[^1].Object.GetBelow<AbstractVuzavoviSocialNews>()!.Object.Find("button")!);
        play.Host.Run(3);
        Assert.Equal(["modal_shop"], opened);
        // The lobby and the shop: the window with the news has made way and doesn't lie beneath.
        Assert.Equal(2, MonoModal.OpenModals.Count);
    }

    /// <summary>News come from outside: they make nothing but news, and each of their buttons leads somewhere or says why not.</summary>
    [Fact]
    public void News_open_nothing_but_what_their_buttons_stand_for()
    {
        using Play play = Followers.Everything();
        List<string> wrong = [], opened = Opened();
        // Every prefab key that is no news, and one that looks like a path, is offered as a kind
        // of news. None of them may create the prefab it names.
        string[] kinds = [.. TypeSelect.Select("prefabs")!.rows.Select(static row => row.getString("key")).Where(static key => !key.StartsWith("news_")), "../modal"];
        BrazeContentCardController.Service = new News(Array.ConvertAll(kinds, static kind => (kind, "")));
        ModalSocial.Make(static modal => modal.setStartTabIndex(ModalSocial.NewsTabID));
        Followers.Look(play, 0.1f);
        Assert.Equal(["modal_social"], opened);
        // A kind that isn't known still gives a piece, shown as a plain message, so the pieces are
        // as many as the kinds.
        Assert.Equal(kinds.Length, MonoModal.OpenModals[^1].Object.GetAllBelow<AbstractVuzavoviSocialNews>().Count(static piece => piece.Get<VuzavoviSocialNewsMessage>() != null));
        Followers.CloseAll(play);
        foreach (string action in TypeSelect.Select("news_call_to_action")!.rows.Select(static row => row.getString("action_key")).Where(static key => key != "open_fb_page"))
        {
            BrazeContentCardController.Service = new News(("news_call_to_action", action));
            ModalSocial.Make(static modal => modal.setStartTabIndex(ModalSocial.NewsTabID));
            play.Host.Run(1);
            // Forgets the window with the news, so that what is counted afterwards was opened by
            // the button.
            opened.Clear();
            play.Host.Tap(MonoModal.OpenModals[^1].Object.GetBelow<AbstractVuzavoviSocialNews>()!.Object.Find("button")!);
            play.Host.Run(5);
            // Collected rather than asserted at once, so that one run names every action that
            // leads nowhere.
            if (opened.Count == 0 && action != "open_events") // they lie in the lobby
                wrong.Add($"{action} leads nowhere");
            play.GoToLobby(action);
            opened.Clear();
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    /// <summary>
    /// Delivers one card for each pair, with its position as the id and 1000 seconds to live. All
    /// cards carry the shop link, so a kind or an action that follows links ends in the shop.
    /// </summary>
    sealed class News(params (string Kind, string Action)[] pieces) : IContentCardService
    {
        /// <summary>
        /// Hands the cards over before it returns, so they are there as soon as the caller goes on.
        /// </summary>
        public void Refresh(Action<string> deliver) => deliver(Json.Write(new Map
        {
            ["mContentCards"] = pieces.Select(static object? (piece, i) => new Map
            {
                ["id"] = $"{i}", ["ca"] = ServerTime.Now, ["ea"] = ServerTime.Now + 1000, ["tt"] = "News", ["u"] = Shop,
                ["e"] = new Map { ["prefab_key"] = piece.Kind, ["action_key"] = piece.Action },
            }).ToList(),
        }));

        /// <summary>
        /// The three reports about a card are dropped, since no test asks for them.
        /// </summary>
        public void Seen(Map card) { }

        public void Clicked(Map card) { }

        public void Dismissed(Map card) { }
    }

    [Fact]
    public void A_round_may_end_with_a_message_but_not_every_one()
    {
        using Play play = Followers.Everything();
        List<string> received = [];
        NotificationWrapper.OnNotificationReceived += payload => received.Add(Json.Write(payload.data));
        // A last claim at second 1 lies so far back that the payout is long due when the rounds
        // end.
        Give.Cell(play, "payouts_timed", 3, "last_claim_time", 1);
        play.Await(static () => SocketManager.ChatRooms.Count > 0);
        Round();
        Assert.Empty(received); // nobody has asked for them
        play.Ask(static done => NotificationWrapper.SetUserPushNotificationState(NotificationProvider.NotificationPermission.Authorized, done));
        Round();
        play.Await(() => received.Count > 0);
        Round();
        play.Ask(static done => _ = new Sent(done)); // comes after whatever the round has sent
        play.Await(() => received.Count > 1);
        // Three rounds and one Sent give two messages: none from the first round, for lack of
        // permission, one from the second, none from the third, and one from Sent. A message from
        // the third would have come before it and made three.
        Assert.Equal([.. Enumerable.Repeat("""{"openModal":"modal_hourly_farm"}""", 2)], received);

        // Begins and ends a round by commands alone, without opening the game's windows, and waits
        // for the server's answer to each.
        void Round()
        {
            play.Ask(static done => _ = new Ridar.Server.BingoGameBegin(2, 1, 1, after: _ => done()));
            play.Host.Run(20, 0.5f);
            play.Ask(static done => _ = new Ridar.Server.BingoGameEnd(2, 1, [new Map { ["bingos"] = 0 }],
                0, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: _ => done()));
        }
    }

    /// <summary>
    /// The server's end: sends a push message to the player who calls. Sent reaches it by the name
    /// "SendPush", so the two have to be renamed together.
    /// </summary>
    sealed class SendPush : Command
    {
        protected override void Run() => Push.Send(Call, Me.Id, 415001);
    }

    /// <summary>
    /// Calls done when the server answers, which is what lets play.Ask return.
    /// </summary>
    sealed class Sent(Action done) : ServerBase.ServerCommand("SendPush", null, _ => done());
}
