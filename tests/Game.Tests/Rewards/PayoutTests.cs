/*
 * Follows a payout from the player's balance to the counter in the lobby. Lobby opens the lobby
 * and returns its coin text, Set changes the balance as a server's reply would, and
 * Helpers.AnimatePayout lets the reward fly. The counter has to lag behind the balance until the
 * flight is over and then agree with it, whatever comes between. The last two tests follow a
 * joker's lesson, in the lobby and during a round.
 */
namespace GameTests;

public class PayoutTests
{
    /// <summary>
    /// The joker tests replace the text "type": 2 in Magnet by "type": 1. If its spacing or number
    /// changes here, Replace finds nothing and they go on with the wrong reward.
    /// </summary>
    const string Coins = """{"type": "cell", "rowSet": "currencies", "rowKey": "1", "column": "amount", "operator": "+=", "target": 40}""",
        Magnet = """{"type": "row", "rowSet": "expirables", "operation": "insert", "key": {}, "data": {"type": 2}}""";

    /// <summary>
    /// Nothing or a single reward opens no window. Three tokens do, and there the two equal magnets
    /// are shown as one item with the amount 2.
    /// </summary>
    [Theory]
    [InlineData("[]", "")]
    [InlineData($"[{Coins}]", "")]
    [InlineData($"[{Magnet}]", "")]
    [InlineData($"[{Coins}, {Magnet}, {Magnet}]", "Coins 40, Magnet balls 2")]
    public void What_was_paid_is_seen_before_it_is_counted(string tokens, string inWindow)
    {
        using var play = new Play();
        Text coins = Lobby(play);
        VexmorMLNode paid = VexmorML.Make(tokens);
        if (tokens.Contains("currencies"))
            Set(1040);
        string seen = "";
        bool done = false;
        Helpers.AnimatePayout(paid, onComplete: () => done = true);
        play.Host.Run(0.4f);
        // The balance may be 1040 already, but nothing has landed after 0.4 seconds, so the old
        // number must still stand.
        Assert.Equal("1,000", coins.Value);
        play.Host.Until(() =>
        {
            // Looks on each step for the window on top of the lobby, reads it once and claims,
            // since the payout does not complete while the window waits. Without a window this
            // just waits for done.
            if (MonoModal.OpenModals is [_, ModalItemsReceived window] && seen.Length == 0)
            {
                seen = string.Join(", ", window.Object.GetAllBelow<VuzavoviMLToken>().Select(static item => $"{Text(item, "name")} {Text(item, "reward/amount")}"));
                window.tapClaim();
            }
            return done;
        });
        play.Host.Run(1);
        Assert.Equal((inWindow, tokens.Contains("currencies") ? "1,040" : "1,000"), (seen, coins.Value));

        static string Text(Component item, string path) => item.Object.Find(path)!.Get<Text>()!.Value;
    }

    /// <summary>
    /// The order counts: the last assertion expects two completions up to AWindowOfItsOwn and one
    /// after it. A case that starts a second payout belongs before that border.
    /// </summary>
    public enum Meanwhile { AnotherReward, AWindowOfItsOwn, TheSourceIsGone, TheFlightIsStopped, TheReplyIsLate, TheCountersAreGone }

    [Theory]
    [InlineData(Meanwhile.AnotherReward)]
    [InlineData(Meanwhile.AWindowOfItsOwn)]
    [InlineData(Meanwhile.TheSourceIsGone)]
    [InlineData(Meanwhile.TheFlightIsStopped)]
    [InlineData(Meanwhile.TheReplyIsLate)]
    [InlineData(Meanwhile.TheCountersAreGone)]
    public void Whatever_happens_meanwhile_counters_end_at_what_the_player_has(Meanwhile what)
    {
        using var play = new Play();
        Text coins = Lobby(play);
        VexmorMLNode paid = VexmorML.Make($"[{Coins}]");
        SceneObject source = Scene.Add("source");
        int done = 0;
        if (what != Meanwhile.TheReplyIsLate)
            Set(1040);
        Sequence flight = Helpers.AnimatePayout(paid, source, onComplete: () => done++);
        play.Host.Run(0.5f);
        switch (what)
        {
            case Meanwhile.AnotherReward:
                Set(1080);
                Helpers.AnimatePayout(paid, onComplete: () => done++);
                // The counter must stop at the first reward's 1,040 on its way, and not jump to
                // the 1,080 the player has by now.
                play.Host.Until(() => coins.Value == "1,040", within: 3);
                break;
            case Meanwhile.AWindowOfItsOwn:
                Set(1120);
                // Two more rewards of 40 make 1040 + 80 = 1120. The scheduler brings done++ back
                // to the context of the test, where it cannot run beside the other callbacks.
                ModalItemsReceived.Make(VexmorML.Make($"[{Coins}, {Coins}]"), afterMake: static modal => modal.tapClaim())
                    .ContinueWith(_ => done++, TaskScheduler.FromCurrentSynchronizationContext());
                break;
            case Meanwhile.TheSourceIsGone: source.Destroy(); break;
            case Meanwhile.TheFlightIsStopped: flight.Kill(); break;
            case Meanwhile.TheReplyIsLate: play.Host.Run(2); Set(1040); break;
            case Meanwhile.TheCountersAreGone:
                MonoModal.CloseAll();
                play.Host.Run(3);
                // The old text went with its lobby, so the new one has to be read.
                coins = Lobby(play);
                break;
        }
        play.Host.Run(6);
        // Completion is told even if the source is gone or the flight was killed. Updates may not
        // stay paused, or the counters would stand still from then on.
        Assert.Equal((Helpers.Number(Row.getDouble("amount")), what <= Meanwhile.AWindowOfItsOwn ? 2 : 1, false), (coins.Value, done, MonoShared.AreUpdatesPaused));
    }

    static VexmorRow Row => Game.Me!.getRowSet("currencies").getOrCreate(1);

    static void Set(int coins) => Row["amount"] = coins;

    /// <summary>The lobby's counter of coins.</summary>
    static Text Lobby(Play play)
    {
        // Called a second time when the counters are gone; the layers exist by then and must not
        // be made twice.
        if (Scene.Root.Find("Game") == null)
            play.MakeLayers();
        ModalLobby.Make();
        play.Host.Run(0.5f);
        return MonoModal.OpenModals[0].Object.Find("content/coins/body/amount")!.Get<Text>()!;
    }

    [Fact]
    public void The_first_joker_is_explained_where_it_is_used()
    {
        using var play = new Play(Give.Allow());
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        Game.loadContext(Constants.Contexts.Lobby);
        play.Host.Until(static () => Context.Get<LobbyMainQueue>() is { completed: true });
        Give.Cell(play, "expirables", 50, "type", Constants.Expirables.WildPuzzlePiece);
        ModalItemsReceived.Make(VexmorML.Make($"[{Magnet.Replace("\"type\": 2", "\"type\": 1")}]"), afterMake: static modal => modal.tapClaim());
        // The lesson is expected only once the reward window has closed and the lobby stands
        // alone.
        play.Host.Until(static () => ZEMBTutorials.IsActive("ftue_wild_puzzle_piece") && MonoModal.OpenModals is [ModalLobby]);
        play.Host.Run(2); // Before it is lit, the player looks at something else, and then opens the choice of cards and leaves it at once.
        ModalSettings.Make();
        play.Host.Run(5);
        // Another window over the lobby suspends the lesson. Closing it must bring the lesson
        // back, as the wait below requires.
        Assert.Null(ZEMBTutorials.ActiveTutorial);
        MonoModal.OpenModals[^1].close();
        play.Host.Until(static () => ZEMBTutorials.IsActive("ftue_wild_puzzle_piece"));
        play.Host.Run(2);
        var lobby = (ModalLobby)MonoModal.OpenModals[0];
        lobby.openRooms(lobby.activeVuzavovi!.exchangeNode);
        play.Host.Until(static () => MonoModal.OpenModals[^1] is ModalPregame1);
        play.Host.Run(0.1f);
        ((ModalPregame1)MonoModal.OpenModals[^1]).tapClose();
        play.Host.Until(static () => MonoModal.OpenModals is [ModalLobby]);
        // After the choice of cards was left, the lesson must light its button again. Tapping it
        // ends the lesson and opens the same choice.
        play.Host.Until(static () => Lit != null);
        play.Host.Run(1);
        play.Host.Tap(Lit!);
        play.Host.Until(static () => ZEMBTutorials.ActiveTutorial == null);
        Assert.Equal([typeof(ModalLobby), typeof(ModalPregame1)], MonoModal.OpenModals.Select(static modal => modal.GetType()));
        Assert.False(MonoShared.AreUpdatesPaused);
    }

    /// <summary>The lesson leads to the lobby.</summary>
    [Fact]
    public void A_joker_that_comes_in_a_round_ends_neither_the_round_nor_its_results()
    {
        using var player = new RoomPlayer(Give.Allow());
        player.Enter(1, 1);
        player.PlayTo<BingoState.StateGame>();
        Give.Cell(player.Play, "expirables", 50, "type", Constants.Expirables.WildPuzzlePiece);
        Receive();
        Assert.IsType<BingoState.StateGame>(RoomPlayer.Round.state);
        player.PlayTo<BingoState.StatePostGame>();
        player.Run(1);
        Receive();
        Assert.NotNull(RoomPlayer.Open<ModalPostGame>());
        // Neither in the round nor at its results may the lesson be used up, so it is still to
        // come.
        Assert.True(ZEMBTutorials.TutorialAvailable("ftue_wild_puzzle_piece"));

        void Receive()
        {
            Task seen = ModalItemsReceived.Make(VexmorML.Make($"[{Magnet.Replace("\"type\": 2", "\"type\": 1")}]"), afterMake: static modal => modal.tapClaim());
            // The window claims itself as soon as it is made; the task ends when it is done, so
            // the checks after Receive see what it left behind.
            player.Host.Until(() => seen.IsCompleted);
        }
    }

    /// <summary>
    /// Null as long as nothing is lit. It searches anew at each call, so it can be waited for.
    /// </summary>
    static SceneObject? Lit => Scene.Root.GetAllBelow<Button>().Find(static button => button.Object.Name == "TutorialHighlightButton")?.Object;
}
