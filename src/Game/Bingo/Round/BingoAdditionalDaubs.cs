/*
 * Runs the extra shots between the last ball and the end of the round. When the round enters
 * StateAdditionalDaubs, Begin notes the results so far and, if a shot is worth offering, holds
 * that state open with a thread and hands fire and finish to the screen. fire sends a request to
 * the server, Shoot applies a successful reply to the cards, and after the animation finish either
 * offers another ball, waits for pending bingos or calls Close. Only Close ends the thread, so
 * each path of an opened offer has to lead there.
 */
namespace Ridar;

/// <summary>
/// The lucky shot after the last ball: a ball that daubs some more cells. It is applied once the server has taken the payment.
/// </summary>
public sealed class BingoAdditionalDaubs : Component
{
    /// <summary>The player's choice. The server knows the magnet as 2 and the cosmic ball as 3.</summary>
    public enum GolfBalls { Basic = 0, Magnet = 1, Cosmic = 2 }

    const int MagnetExpirable = 2, CosmicExpirable = 3;

    IAdditionalDaubsScreen? _modal;
    /// <summary>
    /// Ends the thread that holds the round in this state. It is set only while an offer is open,
    /// so finish takes null to mean there is nothing to close.
    /// </summary>
    Action? _endContextThread;
    /// <summary>
    /// _firing spans the time from sending a request to its failure or the end of the animation.
    /// _mayRepeat is set by a paid or special shot and used up when finish offers the next one.
    /// </summary>
    bool _firing, _mayRepeat;

    /// <summary>Opens the offer; it calls the first action when a ball is fired and the second when the player goes on.</summary>
    public static Action<BingoAdditionalDaubs, Action<GolfBalls>, Action, Action<IAdditionalDaubsScreen>>? Open { get; set; } = ModalAdditionalDaubs.Open;

    static BingoAdditionalDaubs() => Statics.OnReset(() => Open = ModalAdditionalDaubs.Open);

    public event Action? onAddtionalDaubPrompted;

    BingoCards Cards => Get<BingoCards>()!;
    BingoGameInfo Info => Get<BingoGameInfo>()!;

    /// <summary>
    /// Counts from 0, which is also the answer before the screen exists. It selects the price of
    /// the next shot and the slot in which Record files its result.
    /// </summary>
    public int getLuckyShotTryCount() => _modal?.retryCount ?? 0;

    /// <summary>Whether the next basic shot is free.</summary>
    public static bool IsFree => RoundCost.IsShotFree(RuleWorld.Instance);

    /// <summary>How many balls of a kind the player owns.</summary>
    public static int Balance(GolfBalls ball) => Game.Me!.getRowSet("expirables").Count(row => row.getInt("type") == Expirable(ball) && row.getInt("expiry") > ServerTime.Now);

    /// <summary>
    /// Anything but the magnet is mapped to the cosmic type, so Basic must not be passed here or to
    /// Balance.
    /// </summary>
    internal static int Expirable(GolfBalls ball) => ball == GolfBalls.Magnet ? MagnetExpirable : CosmicExpirable;

    protected override void OnCreate() => Get<BingoState>()!.onSetStateThreads += () =>
    {
        if (Get<BingoState>()!.state is BingoState.StateAdditionalDaubs state && Helpers.settingBool("additional_daubs_enabled"))
            Begin(state);
    };

    void Begin(BingoState.StateAdditionalDaubs state)
    {
        onAddtionalDaubPrompted?.Invoke();
        // Claiming comes first, so that the counts below already include what these claims change.
        if (Helpers.settingBool("game_end_auto_call_bingos"))
            foreach (BingoCard card in Cards.bingoCards)
                card.requestClaimBingos();
        Info.keepResults();
        // Both start out equal, so a round without a shot shows no gain; Close overwrites the
        // second one.
        Info.cardsBingoedBeforeLuckyShot = Info.cardsBingoedAfterLuckyShot = Info.cardsWithClaimedAndPendingBingos;
        Info.closeToBingoPreLuckyShot = Info.getCellsCloseToBingoCount();
        // With a limit of 3, two cells close to a bingo bring no offer, three do, provided the
        // price is affordable and some card has no bingo yet.
        bool offered = VexmorML.Make(Helpers.settingString("additional_daubs_req_ml") ?? "[]").canAfford() && !Cards.allBingoedOrPending &&
            Info.closeToBingoPreLuckyShot >= Helpers.settingInt("lucky_shot_highlight_limit");
        if (!offered || Open == null)
        {
            Get<BingoAnimator>()?.modal?.concealUI();
            return;
        }
        // Taken before the screen opens, because finish ignores calls without it. The early return
        // above takes no thread and so doesn't delay the round.
        _endContextThread = state.addThread();
        Open(this, fire, finish, screen => _modal = screen);
    }

    void fire(GolfBalls ball)
    {
        if (_firing)
            return;
        // The order matters: a free shot is used before a paid one, and the later Basic case is
        // reached only when the shot is neither free nor affordable. A special ball the player
        // doesn't own ends in the default.
        switch (ball)
        {
            case GolfBalls.Basic when IsFree:
                _firing = true;
                _ = new Server.LogFreeLuckyShotUsed(Cards.InReach(BingoCards.BasicShot), Cards.shotMustWin, after: reply => Shoot(ball, reply, false));
                break;
            case GolfBalls.Basic when Info.additionalDaubsCost(getLuckyShotTryCount()).canAfford():
                _firing = true;
                _ = new Server.BingoGameAdditionalDaubs(Info.bingoRoomExchange.typeId, getLuckyShotTryCount(), Info.additionalDaubsCardNumberMultiplier,
                    Cards.InReach(BingoCards.BasicShot), Cards.shotMustWin, after: reply => Shoot(ball, reply, true));
                break;
            case GolfBalls.Magnet or GolfBalls.Cosmic when Balance(ball) > 0:
                _firing = true;
                _ = new Server.ExpirablesGolfBallExchange(Expirable(ball), Cards.InReach(BingoCards.MagnetShot), Cards.shotMustWin, after: reply => Shoot(ball, reply, true));
                break;
            case GolfBalls.Basic: HelpToPay(); break;
            default: _modal!.resetButtons(); break;
        }
    }

    /// <summary>
    /// Who can't pay for a shot is offered special balls, and goes on without a shot if they want none. Where none are for sale there is what this
    /// place has to offer, and then the help that all get who can't pay.
    /// </summary>
    async void HelpToPay()
    {
        // Remembered so that a purchase can be told from a mere visit to the shop: 1 before and 2
        // after means there is a new ball to fire.
        int balls = SpecialBalls;
        bool wereOffered = Features.Of<IOffersShots>() is [var shop, ..] && await shop.Offer();
        if (!wereOffered)
            await IPlaceReached.Tell(Constants.RollCallLocations.LuckyShotPostgame);
        // The waits above may outlast the room.
        if (!Exists(this))
            return;
        if (SpecialBalls > balls)
            _modal!.offerAgain();
        else if (wereOffered && !Info.additionalDaubsCost(getLuckyShotTryCount()).canAfford())
            GoOn();
        else
            IHelpsToPay.For(Info.additionalDaubsCost(getLuckyShotTryCount()), () => fire(GolfBalls.Basic), GoOn);

        void GoOn()
        {
            _modal!.offerAgain(); // there may be something at stake, and another ball
            _modal.tapSkip();
        }
    }

    static int SpecialBalls => Balance(GolfBalls.Magnet) + Balance(GolfBalls.Cosmic);

    void Shoot(GolfBalls ball, ServerRequest reply, bool repeatable)
    {
        if (!Exists(this))
            return; // the player has left the room meanwhile
        // Nothing has been daubed yet, so it is enough to unlock firing and let the player try
        // again.
        if (!reply.wasSuccessful)
        {
            _firing = false;
            _modal!.resetButtons();
            return;
        }
        AnalyticsManager.LogEvent("used_lucky_shot");
        if (ball != GolfBalls.Basic)
            AnalyticsManager.LogEvent(ball == GolfBalls.Magnet ? "used_lucky_shot_magnet" : "used_lucky_shot_cosmic");
        _mayRepeat = repeatable;
        // A reply without a list of bingos counts as one that grants none.
        Cards.grantShotBingos(reply.parsed!.GetValueOrDefault("bingos") as List<object?> ?? []);
        switch (ball)
        {
            case GolfBalls.Basic: Cards.applyAdditionalDaubs(BingoCards.BasicShot); break;
            case GolfBalls.Magnet: Cards.applyAdditionalDaubs(BingoCards.MagnetShot); break;
            case GolfBalls.Cosmic:
                Info.usedCosmicGB = true;
                Cards.applyCosmicGolfBallDaubs();
                break;
        }
        // The first callback lets the magnet collect items during the animation, the second ends
        // the shot. _firing must be cleared before finish, which otherwise returns at once.
        _modal!.animateShot(ball, () =>
        {
            if (ball == GolfBalls.Magnet)
                Cards.applyMagnetGolfCallCollectAllItems();
        }, () =>
        {
            _firing = false;
            Record();
            finish();
        });
    }

    void Record()
    {
        Info.luckyShotsUsed++;
        int close = Info.getCellsCloseToBingoCount();
        // A fourth shot still adds to luckyShotsUsed but has no slot of its own.
        switch (getLuckyShotTryCount())
        {
            case 0: Info.closeToBingoFirstLuckyShot = close; break;
            case 1: Info.closeToBingoSecondLuckyShot = close; break;
            case 2: Info.closeToBingoThirdLuckyShot = close; break;
        }
        Info.keepResults();
    }

    void finish()
    {
        if (_firing || _endContextThread == null)
            return;
        int most = Helpers.settingInt("max_lucky_shot_basic_gb_uses");
        // -1 means no limit. With a limit of 3, the second shot (count 1) allows another since 3 >
        // 2, the third (count 2) doesn't.
        if (_mayRepeat && !Cards.allBingoedOrPending && (most == -1 || most > getLuckyShotTryCount() + 1))
        {
            // Cleared so that going on without firing again leads to Close.
            _mayRepeat = false;
            _modal!.resetBasicGolfBall();
        }
        else if (_mayRepeat && Cards.allBingoedOrPending && !Cards.allBingoed)
            Cards.onBingosClaimed += CloseWhenClaimed;
        else
            Close();
    }

    /// <summary>
    /// Stays subscribed over several claims, since one claim may leave other cards pending; the
    /// round is held until all are claimed.
    /// </summary>
    void CloseWhenClaimed(IReadOnlyList<Bingo> _)
    {
        if (!Cards.allBingoed)
            return;
        Cards.onBingosClaimed -= CloseWhenClaimed;
        Close();
    }

    void Close()
    {
        Info.cardsBingoedAfterLuckyShot = Info.cardsWithClaimedAndPendingBingos;
        // The field is emptied before the animation, so a further finish does nothing while it
        // plays, and the round goes on only once it is done.
        Action? end = _endContextThread;
        _endContextThread = null;
        _modal!.animateDone(() => end?.Invoke());
    }
}
