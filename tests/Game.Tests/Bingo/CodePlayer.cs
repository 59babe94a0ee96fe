/*
 * Drives a round in steps of 0.3 seconds and stands in for both of its screens, so that no
 * animation holds the round up. Called balls fill a queue of daubs, which Act works off once they
 * are due before it claims bingos. When additional daubs are offered, Decide fires or skips a
 * frame later, and the screen callbacks lead back to it until the shots are used up. The Open
 * hooks are static, so the player constructed last gets the screens.
 */
using static Ridar.BingoGameInfo;

namespace GameTests;

/// <summary>
/// Plays rounds through the operations that the room's screen calls, and looks at everything on the way that a player could
/// complain about.
/// </summary>
sealed class CodePlayer : IBingoScreen, IAdditionalDaubsScreen, IDisposable
{
    readonly Play play;
    readonly SceneObject context;
    /// <summary>
    /// Stays in order of time, because now only grows and Slowness is the same for each entry; Act
    /// therefore needs to look at the head alone.
    /// </summary>
    readonly Queue<(float At, BingoCardCell Cell)> toDaub = [];
    /// <summary>
    /// Cells hit by earlier shots, so that animateShot picks out only the new ones.
    /// </summary>
    readonly HashSet<BingoCardCell> shown = [];
    float now;
    /// <summary>
    /// The count of uncollected items taken just before a shot is fired, for animateShot to
    /// compare.
    /// </summary>
    int itemsLeft;

    public CodePlayer(Play play, ExchangeNode room, ServerRequest begin)
    {
        this.play = play;
        BingoAnimator.Open = (_, _, opened) => opened(this);
        // Both callbacks must be stored before Decide runs, since it may hand skip on right away.
        BingoAdditionalDaubs.Open = (_, fire, finish, opened) =>
        {
            (this.fire, skip) = (fire, finish);
            opened(this);
            Decide();
        };
        context = Template.Create("bingo/contextBingo", Scene.Add("Round"));
        context.Get<BingoExiter>()!.Remove(); // there is no lobby to go to
        context.Get<ContextBingo>()!.SetContextData(new ContextBingo.BingoContextData(room, begin));
        Info = context.Get<BingoGameInfo>()!;
        Cards = context.Get<BingoCards>()!;
        Caller = context.Get<BingoBallCaller>()!;
        Caller.onBallCalled += Called;
        Cards.onAfterDaub += ClearBlockers;
        State = context.Get<BingoState>()!;
        // A wild daub needs a target, so one is picked at random from the cells that were
        // available when it was created.
        context.Get<BingoPowerups>()!.onPowerUpUsed += powerup =>
        {
            if (UsesPowerups && powerup is BingoPowerups.PowerupWildDaub wild)
                wild.requestUseOnCell(Rng.Pick(wild.availableCellsAtCreation));
        };
    }

    /// <summary>Seconds between a ball and its daubs.</summary>
    public float Slowness { get; init; } = 0.4f;

    /// <summary>The share of balls that the player doesn't notice.</summary>
    public double Misses { get; init; }

    /// <summary>Taps cells whose ball wasn't called, and claims bingos that aren't there.</summary>
    public bool Cheats { get; init; }
    /// <summary>
    /// Compared with the number of balls called, in each step of the game state; the default is out
    /// of reach, so the player stays.
    /// </summary>
    public int QuitsAfter { get; set; } = int.MaxValue;
    public bool UsesPowerups { get; init; }
    /// <summary>
    /// The upper limit for retryCount: with 2, shots go off at counts 0 and 1, and at 2 the offer
    /// is skipped.
    /// </summary>
    public int Shots { get; init; }
    public BingoAdditionalDaubs.GolfBalls Ball { get; init; }

    /// <summary>Called before the server is asked for something: "power-up", "shot" or "end".</summary>
    public Action<string>? Before { get; init; }

    public BingoGameInfo Info { get; }
    public BingoCards Cards { get; }
    public BingoBallCaller Caller { get; }
    public BingoState State { get; }
    public BingoGameGenerator Generator => context.Get<BingoGameGenerator>()!;
    public bool GotMoreBalls => Info.bingoCardItems.cardItems.Any(static item => item is BingoCardItems.CardItemMoreBalls { collected: true });
    public int retryCount { get; private set; }

    int ItemsLeft => Info.bingoCardItems.cardItems.Count(static item => !item.collected);

    Action<BingoAdditionalDaubs.GolfBalls>? fire;
    Action? skip;

    public event Action? onReady;
    public event Action? onQuitRequested;

    /// <summary>Plays to the end of the round.</summary>
    public void Run()
    {
        while (State.state is not (BingoState.StateAfterPostGame or BingoState.StateQuit))
            Step();
    }

    public void Step()
    {
        // Time is the played time, not the clock's: 900 seconds at 0.3 each make about 3000 steps
        // before a round counts as hanging.
        const float step = 0.3f, longest = 900;
        play.Host.Step(step);
        now += step;
        Assert.True(now < longest, $"the round hangs in {State.state?.GetType().Name}, with {Caller.numBallsCalled} balls called");
        if (State.state is BingoState.StateGame)
            Act();
        // Subscribers hear this once, after the step's actions, and are then dropped.
        onReady?.Invoke();
        onReady = null;
    }

    void Called(int ball)
    {
        // Chance is drawn for each card that has the number, so a ball can be missed on one card
        // and noticed on another.
        foreach (BingoCard card in Cards.bingoCards)
            if (card.cellToNumberMap.TryGetValue(ball, out BingoCardCell? cell) && Rng.Double() >= Misses)
                toDaub.Enqueue((now + Slowness, cell));
    }

    void Act()
    {
        // A ball heard when now is 3.0 is due at 3.4 with the default Slowness: the step ending at
        // 3.3 leaves it queued, the one ending at 3.6 daubs it.
        while (toDaub.TryPeek(out (float At, BingoCardCell Cell) next) && next.At <= now)
            toDaub.Dequeue().Cell.requestDaub(BingoCardCell.DaubReason.BallCalled);
        if (Cheats)
        {
            BingoCard card = Rng.Pick(Cards.bingoCards);
            BingoCardCell cell = Rng.Pick(card.cells);
            if (!cell.daubed && !Caller.wasBallCalled(cell.number))
                Assert.Null(cell.requestDaub(BingoCardCell.DaubReason.BallCalled));
            // Pending bingos may rightly be claimed here: with 1 claimed and 2 pending, up to 3
            // are allowed afterwards, and a fourth fails the test.
            int before = card.bingosClaimed + card.bingosPending.Count;
            card.requestClaimBingos();
            Assert.True(card.bingosClaimed <= before);
        }
        foreach (BingoCard card in Cards.bingoCards)
            card.requestClaimBingos();
        if (UsesPowerups)
            foreach (BingoPowerups.PowerupSlot slot in context.Get<BingoPowerups>()!.powerupSlots)
                if (slot.banked is { used: false } powerup)
                    Use(powerup);
        if (Caller.numBallsCalled >= QuitsAfter)
            onQuitRequested?.Invoke();
    }

    void Use(BingoPowerups.Powerup powerup)
    {
        Before?.Invoke("power-up");
        powerup.requestUse();
    }

    static void ClearBlockers(Daub daub)
    {
        // Loops over a copy, so collecting a blocker may change the cell's own list.
        foreach (BingoCardItems.CardItemBlockerAdjacent blocker in daub.bingoCardCell.adjacentBlockerCardItems.ToArray())
            blocker.collectBlocker();
    }

    void IBingoScreen.animatePregame(Action complete) => complete();
    void IBingoScreen.animatePostGameBeforeAdditionalDaubs(Action complete) => complete();
    void IBingoScreen.animatePostGameBeforeBingoEnd(Action complete)
    {
        Before?.Invoke("end");
        complete();
    }

    void IBingoScreen.animatePostGameAfterbingoGameEnd(Action complete) => complete();
    void IBingoScreen.concealUI() { }
    void IBingoScreen.close() { }

    /// <summary>Decides about the lucky shot when the offer opens, is repeated, or nothing came of the last tap.</summary>
    void Decide(bool refused = false)
    {
        // Only the basic ball is checked for being free or affordable, at the price for the
        // current retryCount; other balls are limited by Shots alone.
        if (!refused && retryCount < Shots && (Ball != BingoAdditionalDaubs.GolfBalls.Basic || BingoAdditionalDaubs.IsFree || Info.additionalDaubsCost(retryCount).canAfford()))
            Game.WaitOneFrame(() =>
            {
                Before?.Invoke("shot");
                itemsLeft = ItemsLeft;
                fire!(Ball);
            });
        else
            Game.WaitOneFrame(skip);
    }

    void IAdditionalDaubsScreen.animateShot(BingoAdditionalDaubs.GolfBalls ball, Action landed, Action complete)
    {
        Assert.Equal(itemsLeft, ItemsLeft); // nothing happens before the ball is seen
        // The filter has a side effect, as Add is true only the first time. The result must be
        // stored at once, because a second pass over the query would find nothing.
        BingoCardCell[] hit = [.. Cards.bingoCards.SelectMany(static card => card.cells)
            .Where(cell => cell.daubReason == BingoCardCell.DaubReason.AdditionalDaubs && shown.Add(cell))];
        Assert.NotEmpty(hit);
        foreach (BingoCardCell cell in hit)
            cell.card.callDaubAction(cell);
        landed();
        foreach (BingoCard card in Cards.bingoCards)
            card.requestClaimBingos();
        complete();
    }

    void IAdditionalDaubsScreen.resetBasicGolfBall()
    {
        // Raised before deciding, so that the limit and the price are those of the next shot.
        retryCount++;
        Decide();
    }

    /// <summary>
    /// A refusal leaves retryCount as it was, so firing again could repeat forever; skipping ends
    /// the offer.
    /// </summary>
    void IAdditionalDaubsScreen.resetButtons() => Decide(refused: true);
    void IAdditionalDaubsScreen.offerAgain() => Decide(refused: true);
    void IAdditionalDaubsScreen.tapSkip() => skip!();
    void IAdditionalDaubsScreen.animateDone(Action complete) => complete();

    /// <summary>
    /// Takes away the "Round" object added in the constructor, and the context below it.
    /// </summary>
    public void Dispose() => context.Parent!.Destroy();
}
