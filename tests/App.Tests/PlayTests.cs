/*
 * Plays the whole program headlessly, with a new Gamer for each test, since xUnit constructs the
 * class anew every time. Most tests call Enter first, which goes from the welcome window to a
 * settled lobby, and then tap objects that Seen looks up by window type and path. Host.Until lets
 * the game run on until a condition holds, so it stands between a tap and whatever relies on its
 * outcome. Where the exact taps don't matter, the gamer finds the way with PlayUntil.
 */
namespace AppTests;

/// <summary>The whole program, but for the window.</summary>
public sealed class PlayTests : IDisposable
{
    readonly Gamer gamer = new();

    HeadlessHost host => gamer.Host;

    public void Dispose() => gamer.Dispose();

    /// <summary>
    /// Null unless a T is open and the path in the first one leads to something live. So the same
    /// call serves as a condition to wait for and, with "!", as the thing to tap or read.
    /// </summary>
    static SceneObject? Seen<T>(string path) where T : MonoModal =>
        MonoModal.OpenModals.OfType<T>().FirstOrDefault()?.Object.Find(path) is { IsLive: true } o ? o : null;

    static SceneObject Podium => Seen<ModalLobby>("stage/episode")!.Children[0];

    /// <summary>
    /// Has to come before any use of the lobby. The main tutorial is reported as seen before the
    /// tap on play, and the wait for the reply makes sure that the server knows of it by then.
    /// </summary>
    void Enter()
    {
        host.Until(static () => Seen<ModalWelcome>("StatePlay") != null);
        bool hasPlayed = false;
        _ = new ServerBase.TutorialSeen2("", Constants.Tutorial.MainFtue.Key, _ => hasPlayed = true);
        host.Until(() => hasPlayed);
        host.Tap(Seen<ModalWelcome>("StatePlay")!);
        host.Run(1);
        // The terms don't have to come up: Visit enters several times in one run, so they are
        // accepted only if they are there.
        if (Seen<ModalTOS>("panel/buttons/accept") is { } terms)
            host.Tap(terms);
        // Content that can be seen isn't enough; the lobby's queue must be through as well before
        // a test starts to tap.
        host.Until(static () => Seen<ModalLobby>("content") != null && Context.Get<LobbyMainQueue>()!.completed);
        host.Step();
    }

    [Fact]
    public void A_tap_leads_into_the_lobby_and_escape_asks_whether_to_quit()
    {
        Enter();
        Assert.Equal("1,000", Seen<ModalLobby>("content/coins/body/amount")!.Get<Text>()!.Value);
        host.Tap(Seen<ModalLobby>("content/coins/body/add")!);
        host.Until(static () => Seen<ModalShop>("stall/tabs") != null);
        host.Press(Key.Escape);
        // The shop must be gone before the second Escape, which is meant for the lobby beneath it
        // and brings up the question whether to quit.
        host.Until(static () => Seen<ModalShop>("stall") == null);
        host.Press(Key.Escape);
        host.Run(0.5f);
        host.Tap(Seen<ModalConfirm>("panel/buttons/no")!);
        host.Run(0.5f);
        Assert.Equal((Constants.Contexts.Lobby, false), (Game.CurrentContext, Device.IsQuitting));
    }

    [Fact]
    public void A_harvest_flies_to_its_counter_and_is_gone_for_an_hour()
    {
        Enter();
        Text coins = Seen<ModalLobby>("content/coins/body/amount")!.Get<Text>()!;
        SceneObject farm = MonoModal.OpenModals.OfType<ModalLobby>().Single().Object.GetBelow<SharedHourlyFarmingIcon>()!.Object;
        host.Tap(farm);
        host.Run(2);
        host.Tap(Seen<ModalHourlyFarm>("farm/claim/StateClaimable/collect")!);
        host.Run(4);
        // Collecting alone leaves the counter as it was; it may rise only after the claim in the
        // next window.
        Assert.Equal("1,000", coins.Value);
        host.Tap(Seen<ModalFarmClaim>("area/claim")!);
        host.Until(static () => Seen<ModalHourlyFarm>("farm/claim/StateVideoAdAvailable") != null);
        host.Tap(Seen<ModalHourlyFarm>("farm/close")!);
        host.Until(() => farm.Find("StateVideoAdAvailable")!.IsLive);
        host.Run(0.5f);
        int now = Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");
        Assert.True(now > 1000);
        // The label is compared with the player's own row, grouped by commas whatever the
        // machine's culture, as in "1,000".
        Assert.Equal(now.ToString("N0", System.Globalization.CultureInfo.InvariantCulture), coins.Value);
        // A few seconds of the hour have passed by now, so the label has gone from 60 to 59
        // minutes.
        Assert.StartsWith("59m", farm.Find("StateVideoAdAvailable/label/text")!.Get<Text>()!.Value);
    }

    [Fact]
    public void The_lobby_speaks_the_players_language()
    {
        Enter();
        host.Tap(Seen<ModalLobby>("content/settings")!);
        host.Run(1);
        host.Tap(Seen<ModalSettings>("panel/paper/switches/language")!);
        host.Run(0.5f);
        host.Tap(Seen<ModalLanguageSelect>("panel/paper/list/window/content")!.Children[1]);
        // The name is read in the lobby behind the language window, which is still open: texts
        // already on screen have to change too.
        host.Until(static () => Podium.Find("play/name/label")!.Get<Text>()!.Value == "Sternschnuppen-Jahrmarkt");
        Assert.Equal("Sprache", Seen<ModalLanguageSelect>("panel/title")!.Get<Text>()!.Value);
    }

    [Fact]
    public void A_round_is_played_from_the_lobby_and_back()
    {
        Enter();
        host.Tap(Podium.Find("play/button")!);
        host.Run(2);
        // The second choice stands for two cards, which the count of animated cards confirms after
        // the round.
        host.Tap(Seen<ModalPregame1>("content/deck/cards")!.Children[1]);
        host.Tap(Seen<ModalPregame1>("content/deck/play")!);
        host.Until(static () => Seen<ModalBingo>("room") != null);

        ModalBingo room = MonoModal.OpenModals.OfType<ModalBingo>().Single();
        Screen.Resize(1440, 1080); // while the cards come in
        gamer.PlayUntil(static () => Context.Get<BingoState>()!.state is BingoState.StatePostGame);

        Assert.Equal(2, room.animatedBingoCardMap.Count);
        Text coins = Seen<ModalPostGame>("main/purse/coins/body/amount")!.Get<Text>()!;
        // The counter starts at 880, which is 120 below the 1,000 of a new player, and the next
        // line waits until it has reached the amount in the player's row.
        Assert.Equal("880", coins.Value);
        host.Until(() => coins.Value == Helpers.Number(Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount")));
        host.Until(static () => Seen<ModalPregame1>("content") != null && !SharedLoadingScreenController.hasOpenScreen);
        Assert.Equal("Starfall Carnival", Seen<ModalPregame1>("content/title/label")!.Get<Text>()!.Value);
        host.Run(2);
        host.Press(Key.Escape); // Ridar explains more cards, but nobody has to listen
        host.Run(1);
        host.Press(Key.Escape);
        host.Until(static () => Seen<ModalLobby>("content") != null);
    }

    [Fact]
    public void Who_is_new_finds_the_way_to_the_second_episode()
    {
        gamer.PlayUntil(static () => Context.Get<BingoBallCaller>() is { numBallsCalled: > 0 });
        Assert.InRange(gamer.Taps, 1, 4);
        // A called ball shows that a round is running, and is checked first because the game info
        // is read without a null check.
        gamer.PlayUntil(static () => Context.Get<BingoBallCaller>() is { numBallsCalled: > 0 } && Context.Get<BingoGameInfo>()!.bingoRoomExchange.parent!.typeId == 2);
        Assert.InRange(Game.Me!.getRowSet("stats").getOrCreate("games_completed").getInt("c"), 9, 20);
    }

    [Fact]
    public void Nothing_of_a_context_that_was_left_stays()
    {
        // The lobby is only ever a local of Visit, so no variable of this test can keep it alive.
        WeakReference left = Visit();
        for (int i = 0; i < 3; i++)
            Visit();
        // The second collection takes what was held until the finalizers had run.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.False(left.IsAlive);
    }

    WeakReference Visit()
    {
        Enter();
        var lobby = new WeakReference(MonoModal.OpenModals.OfType<ModalLobby>().Single());
        // Leads back to a welcome window, for which the next Enter waits.
        Game.loadContext(Constants.Contexts.Welcome, onAfterLoad: static () => ModalWelcome.Make(static welcome => welcome.forceWelcome = true));
        return lobby;
    }
}
