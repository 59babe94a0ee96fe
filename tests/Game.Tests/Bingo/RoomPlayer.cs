using System.Numerics;
using static Common.Constants;

namespace GameTests;

/// <summary>
/// Plays rounds through their screen, with nothing but taps on what can be seen: cells whose ball was called, the button that calls a
/// bingo, power-ups, and whatever opens afterwards. A tap that something else would take is an error.
/// </summary>
sealed class RoomPlayer : IDisposable
{
    const float Notices = 0.3f, Paging = 0.6f, Frame = 1 / 30f;

    readonly Dictionary<int, float> _called = [];
    float _now;

    public RoomPlayer(Func<GameServer.ServerOptions, GameServer.ServerOptions>? change = null, int width = 1280, int height = 720, string? folder = null)
    {
        Play = new(change, folder);
        Screen.Resize(width, height);
        Scene.Load("Game");
        Host.Until(static () => BootStrap.Complete);
        Game.loadContext(Contexts.Lobby);
        Arrive();
    }

    /// <summary>Somebody who came to a room by themselves.</summary>
    public RoomPlayer(Play play) => Play = play;

    public Play Play { get; }
    public HeadlessHost Host => Play.Host;
    public bool UsesPowerups { get; init; }

    /// <summary>Lets its last shots pass.</summary>
    public bool Skips { get; set; }

    /// <summary>Taps whatever it is a second time at once.</summary>
    public bool TapsTwice { get; init; }

    /// <summary>Does now and then what people do: looks at what glows before the called number, and at something else for a while.</summary>
    public Random? Whims { get; init; }

    /// <summary>Calls bingos.</summary>
    public bool Claims { get; set; } = true;

    public ModalBingo Room => Open<ModalBingo>()!;
    public static BingoState Round => Context.Get<BingoState>()!;
    public static BingoCards Cards => Context.Get<BingoCards>()!;

    public static T? Open<T>() where T : MonoModal => MonoModal.OpenModals.OfType<T>().FirstOrDefault();

    /// <summary>In the lobby, until nothing waits there any more.</summary>
    void Arrive() => Host.Until(static () =>
    {
        MonoModal.OpenModals.LastOrDefault(static window => window is not ModalLobby)?.processBackInput(); // what has begun today is announced
        return Context.Get<LobbyMainQueue>()?.completed == true;
    });

    /// <summary>Goes to a room, until its screen is there.</summary>
    public void Enter(int room, int cards, int exchange = ExchangeIds.BingoRooms)
    {
        if (Game.CurrentContext == Contexts.Lobby)
            Arrive();
        Helpers.StartBingoGame(exchange, room, cards);
        Host.Until(static () => Open<ModalBingo>() != null && !SharedLoadingScreenController.hasOpenScreen);
        Listen();
    }

    /// <summary>To the balls of the round that is open now.</summary>
    public void Listen()
    {
        _called.Clear();
        Context.Get<BingoBallCaller>()!.onBallCalled += ball => _called[ball] = _now;
    }

    public void Run(float seconds, float frame = Frame)
    {
        for (float end = _now + seconds; _now < end; _now += frame)
            Host.Step(frame);
    }

    /// <summary>Plays until the round is in that state, or beyond it.</summary>
    public void PlayTo<TState>(float longest = 300) where TState : BingoState.ParentState
    {
        bool reached = false;
        Round.onStateChanged += (state, _) => reached |= state is TState;
        for (float end = _now + longest; !reached && Context.Get<BingoState>() is { state: not TState } round;)
        {
            Assert.True(_now < end, $"the round hangs in {round.state?.GetType().Name} with {string.Join(", ", MonoModal.OpenModals)}");
            Run(0.1f);
            if (Open<ModalBingo>() != null) // a round that has brought nothing is soon left
                Act();
        }
    }

    /// <summary>Plays to the end and looks at what it has brought, until the room is left.</summary>
    public void PlayOut()
    {
        PlayTo<BingoState.StatePostGame>();
        while (Game.CurrentContext == Contexts.Bingo)
            Run(0.3f);
    }

    public void PlayFor(float seconds)
    {
        for (float end = _now + seconds; _now < end - Frame / 2;)
        {
            Run(MathF.Min(0.1f, end - _now));
            Act();
        }
    }

    public void Act()
    {
        if (Whims?.Next(40) == 0)
        {
            Run(Whims.Next(3, 20));
            return;
        }
        if (Whims?.Next(3) == 0)
            UsePowerups();
        if (Round.state is BingoState.StateGame)
        {
            foreach (AnimatedBingoCard view in Room.animatedBingoCards)
                if (view.parentPageActive && view.state is AnimatedBingoCard.StateReady)
                    ActOn(view);
            if (Room.animatedBingoCards.Any(static view => !view.parentPageActive && (view.bingoCard.hasPendingBingos || view.bingoCard.getCurrentMissedDaubCount() > 0)))
            {
                Tap(Room.Object.Find("room/tools/pages/button"));
                Run(Paging);
            }
        }
        if (SharedMascot.GetInstance().Object.Find("button/button") is { IsLive: true } answer && Scene.Root.Rect.Contains(answer.WorldRect.Center))
        {
            Run(0.5f); // he is coming in
            Tap(answer);
            Run(1);
        }
        if (Room.Object.GetAllBelow<Button>().FirstOrDefault(static button => button.Object.Name == "TutorialHighlightButton") is { } lit)
            Tap(lit.Object);
        else if (UsesPowerups)
            UsePowerups();
        if (Open<ModalAdditionalDaubs>() is { isInteractable: true } shots)
            Answer(shots);
    }

    void UsePowerups()
    {
        foreach (AnimatedPowerup powerup in Room.Object.GetAllBelow<AnimatedPowerup>())
            if (powerup.Get<Button>()!.IsUsable && powerup.Object.WorldRect.Size.X > 50 && !IsDark(powerup.Object)) // it pops up
                Tap(powerup.Object);
    }

    /// <summary>The first shot of all is free, and can only be taken.</summary>
    void Answer(ModalAdditionalDaubs shots)
    {
        SceneObject skip = shots.Object.Find("container/panel/skip/button")!;
        Button? button = Skips && skip.IsLive ? skip.Get<Button>() : shots.Object.GetAllBelow<LuckyShotPanel>().Find(static panel => panel.Object.IsLive)?.fireButton;
        if (button is not { IsUsable: true })
            return;
        Run(0.7f); // it comes up from below
        Tap(button.Object.Find("TutorialHighlightButton") ?? button.Object);
    }

    void ActOn(AnimatedBingoCard view)
    {
        foreach (BingoCardCell cell in view.bingoCard.cells)
            if (!view.complete && cell.isMissedCell && !view.bingoCard.bingoCardItems.isBlockingCell(cell) && _called[cell.number] + Notices < _now &&
                Round.state is BingoState.StateGame && !IsDark(view.getAnimatedCellTransform(cell)))
            {
                Tap(view.getAnimatedCellTransform(cell));
                Assert.True(cell.daubed || view.complete || Round.state is not BingoState.StateGame, "a tap on a called cell daubs it at once");
            }
        if (Claims && view.bingoCard.hasPendingBingosDaubbed)
            Tap(view.Object.Find("foot/claim/ready") is { IsLive: true } lit ? lit : view.Object.Find("foot/claim/normal"));
    }

    /// <summary>Something else is to be looked at first.</summary>
    static bool IsDark(SceneObject o) => Input.ObjectAt(o.WorldRect.Center)?.GetAbove<TutorialDimAndHighlight>() != null;

    void Tap(SceneObject? o)
    {
        if (o is not { IsLive: true })
            return;
        Vector2 place = o.WorldRect.Center;
        Host.Tap(o);
        if (TapsTwice)
            Host.Tap(place);
    }

    public void Dispose() => Play.Dispose();
}
