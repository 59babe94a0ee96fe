using App;
using Ridar;

namespace AppTests;

/// <summary>The whole program, but for the window.</summary>
public sealed class PlayTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("play").FullName;
    readonly LocalServer server;
    readonly HeadlessHost host;

    public PlayTests()
    {
        var time = new ManualTime();
        server = new(folder, time);
        host = new(1280, 720, time);
        AllFeatures.Begin();
        Config.Server = server.Address;
        Scene.Load("Game");
    }

    public void Dispose()
    {
        host.Dispose();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    static SceneObject? Seen<T>(string path) where T : MonoModal =>
        MonoModal.OpenModals.OfType<T>().FirstOrDefault()?.Object.Find(path) is { IsLive: true } o ? o : null;

    static SceneObject Podium => Seen<ModalLobby>("stage/episode")!.Children[0];

    void Enter()
    {
        host.Until(static () => Seen<ModalWelcome>("StatePlay") != null);
        bool hasPlayed = false;
        _ = new ServerBase.TutorialSeen2("", Constants.Tutorial.MainFtue.Key, _ => hasPlayed = true);
        host.Until(() => hasPlayed);
        host.Tap(Seen<ModalWelcome>("StatePlay")!);
        host.Until(static () => Seen<ModalLobby>("content") != null && Context.Get<LobbyMainQueue>()!.completed);
        host.Step();
    }

    [Fact]
    public void A_tap_leads_into_the_lobby_and_escape_leads_back()
    {
        Enter();
        Assert.Equal("1,000", Seen<ModalLobby>("content/coins/body/amount")!.Get<Text>()!.Value);
        host.Tap(Seen<ModalLobby>("content/coins/body/add")!);
        host.Until(static () => Seen<ModalShop>("stall/tabs") != null);
        host.Press(Key.Escape);
        host.Until(static () => Seen<ModalShop>("stall") == null);
        host.Press(Key.Escape);
        host.Until(static () => Seen<ModalWelcome>("StatePlay") != null);
        Assert.Equal(Constants.Contexts.Welcome, Game.CurrentContext);
        host.Press(Key.Escape);
        host.Run(0.5f);
        host.Tap(Seen<ModalConfirm>("panel/buttons/no")!);
        Assert.False(Device.IsQuitting);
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
        Assert.Equal("1,000", coins.Value);
        host.Tap(Seen<ModalFarmClaim>("area/claim")!);
        host.Until(static () => Seen<ModalHourlyFarm>("farm/claim/StateVideoAdAvailable") != null);
        host.Tap(Seen<ModalHourlyFarm>("farm/close")!);
        host.Until(() => farm.Find("StateVideoAdAvailable")!.IsLive);
        host.Run(0.5f);
        Assert.Equal("1,110", coins.Value);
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
        host.Until(static () => Podium.Find("play/name/label")!.Get<Text>()!.Value == "Sternschnuppen-Jahrmarkt");
        Assert.Equal("Sprache", Seen<ModalLanguageSelect>("panel/title")!.Get<Text>()!.Value);
    }

    [Fact]
    public void A_round_is_played_from_the_lobby_and_back()
    {
        Enter();
        host.Tap(Podium.Find("play/button")!);
        host.Run(2);
        host.Tap(Seen<ModalPregame1>("content/deck/cards")!.Children[1]);
        host.Tap(Seen<ModalPregame1>("content/deck/play")!);
        host.Until(static () => Seen<ModalBingo>("room") != null);

        ModalBingo room = MonoModal.OpenModals.OfType<ModalBingo>().Single();
        Queue<SceneObject> due = [];
        Context.Get<BingoBallCaller>()!.onAfterBallCalled += ball =>
        {
            foreach ((BingoCard card, AnimatedBingoCard view) in room.animatedBingoCardMap)
                if (card.cellToNumberMap.TryGetValue(ball, out BingoCardCell? cell))
                    due.Enqueue(view.getAnimatedCellTransform(cell));
        };
        Screen.Resize(1440, 1080); // while the cards come in
        for (int half = 0; Context.Get<BingoState>()!.state is not BingoState.StatePostGame; half++)
        {
            Assert.True(half < 1200, $"after ten minutes the round is in {Context.Get<BingoState>()?.state}");
            host.Run(0.5f);
            while (Context.Get<BingoState>()!.state is BingoState.StateGame && due.TryDequeue(out SceneObject? cell))
                host.Tap(cell);
            if (room.animatedBingoCardMap.Values.Select(static card => card.Object.Find("foot/claim/ready")!).FirstOrDefault(static claim => claim.IsLive) is { } claim)
                host.Tap(claim);
            if (SharedMascot.GetInstance().Object.Find("button/button") is { IsLive: true } answer && Scene.Root.Rect.Contains(answer.WorldRect.Center))
                TapLater(answer); // he explains the first lucky shot
            else if (MonoModal.OpenModals.OfType<ModalAdditionalDaubs>().FirstOrDefault() is { isInteractable: true } shots &&
                shots.Object.GetAllBelow<LuckyShotPanel>().Find(static panel => panel.Object.IsLive)?.fireButton is { IsUsable: true } fire)
                TapLater(fire.Object.Find("TutorialHighlightButton") ?? fire.Object);
        }
        void TapLater(SceneObject o)
        {
            host.Run(0.7f); // it is coming in
            if (o.IsLive)
                host.Tap(o);
        }

        Assert.Equal(2, room.animatedBingoCardMap.Count);
        Text coins = Seen<ModalPostGame>("main/purse/coins/body/amount")!.Get<Text>()!;
        Assert.Equal("880", coins.Value);
        host.Until(() => coins.Value == Helpers.Number(Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount")));
        host.Until(static () => Seen<ModalPregame1>("content") != null && !SharedLoadingScreenController.hasOpenScreen);
        Assert.Equal("Starfall Carnival", Seen<ModalPregame1>("content/title/label")!.Get<Text>()!.Value);
        host.Run(2);
        host.Press(Key.Escape); // Ridar explains more cards, but nobody has to listen
        host.Until(static () => Seen<ModalLobby>("content") != null);
    }

    [Fact]
    public void Nothing_of_a_context_that_was_left_stays()
    {
        WeakReference left = Visit();
        for (int i = 0; i < 3; i++)
            Visit();
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.False(left.IsAlive);
    }

    WeakReference Visit()
    {
        Enter();
        var lobby = new WeakReference(MonoModal.OpenModals.OfType<ModalLobby>().Single());
        host.Press(Key.Escape);
        return lobby;
    }
}
