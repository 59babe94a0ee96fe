/*
 * Runs the peg board from bet to prize. Start reads the bets, rewards and rounds, and Load fetches
 * payouts that the server drew ahead, which wait in a queue. When the touch controller reports a
 * drop, handleChipDropped has the server settle it, takes that many payouts from the queue, lets
 * the chips fall, shows jackpot and round, and calls ready for the next play. The state guards
 * this path: drops and bet changes are accepted only in StateReady. The pause events tell the host
 * when to block its own input.
 */
using System.Numerics;

namespace Ridar;

/// <summary>
/// The peg board of teams. A member bets one or more tokens, and drops as many chips from a place of their choice; what each will win the
/// server has drawn before.
/// </summary>
public sealed class SharedTeamsZobrik : MonoStateMachine
{
    const float Between = 0.25f, AfterLast = 1, AfterJackpot = 2, Rises = 130, RiseTime = 1, FadeTime = 0.25f;

    [Field] ZobrikBoard _board;
    [Field] SharedZobrikBoardTouchController _touchController;
    [Field] Text _betAmountText, _chipBetAmountText, _tokens;
    [Field] StringLocalized _betString = new("{0} chips");
    [Field] SceneObject _chipParent, _currencyBoard, _jackpot, _retry, _locked;
    [Field] Text _lockedText;
    [Field] Button _betButtonMinus, _betButtonPlus;
    [Field] AnimatedZobrikRound _round, _nextRound;

    /// <summary>What lies below the last pegs, from the left.</summary>
    [Field] List<MLDisplay> _rewardDisplays;
    [Field] Sound _dropStartSfx, _dropSfx, _multiDropSfx, _prizeSfx, _firstPrizeSfx, _jackpotSfx;

    /// <summary>
    /// In the server's order; the front falls next.
    /// </summary>
    readonly Queue<AnimatedZobrikDrop> _cachedZobrikDrops = [];
    /// <summary>
    /// The chips of the running play, kept until its round has been shown.
    /// </summary>
    readonly List<AnimatedZobrikDrop> _currentZobrikDrops = [];
    List<int> _zobrikBets = [];
    int _betIndex;

    /// <summary>A play begins and ends; whoever shows the board keeps its own buttons to itself meanwhile.</summary>
    public event Action? onRequestPause, onReleasePause;

    /// <summary>
    /// The chosen bet, which may exceed the tokens held; handleChipDropped lowers it then. Needs
    /// the list that Start fills.
    /// </summary>
    public int betAmount => _zobrikBets[_betIndex];

    /// <summary>What the next chips will win.</summary>
    public IEnumerable<int> cachedPayouts => _cachedZobrikDrops.Select(static drop => drop.payoutId);

    public static bool IsUnlocked => Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Zobrik);

    /// <summary>How far the player has come here.</summary>
    static VexmorRow Mine => Game.Me!.getRowSet("teams_zobrik").getOrCreate(1);

    static int Tokens => Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.TeamsZobrikToken).getInt("amount");

    static VexmorMLNode Price => Exchanges.Get(Constants.ExchangeIds.TeamsZobrik)!.getNode(1)!.getCost();

    protected override void OnCreate()
    {
        base.OnCreate();
        _touchController.canPlayGame = () => state is StateReady;
        _touchController.sendPlay = column => handleChipDropped(column, betAmount);
        _touchController.onNoToken = openShop;
        toState<StateLoading>();
    }

    protected override void Start()
    {
        // Sorted, because the buttons and changeBetText take a lower index for a smaller bet.
        _zobrikBets = [.. Helpers.settingListInt("teams_zobrik_bet_amounts").Order()];
        // IndexOf gives -1 for a bet that is no longer offered, which becomes the smallest one.
        _betIndex = Math.Max(0, _zobrikBets.IndexOf(Mine.getInt("last_bet_amount")));
        setUpRewards();
        setUpRounds();
        ShowTokens();
        _locked.Active = !IsUnlocked;
        _round.Object.Active = _nextRound.Object.Active = IsUnlocked;
        // A locked board never loads, so it stays in StateLoading and takes no drops.
        if (IsUnlocked)
            Load();
        else
            _lockedText.Value = (Helpers.OpensLater(Constants.ExchangeNodeIds.FeatureUnlocks.Zobrik) ??
                new("Needs level {0}", Helpers.GetFeatureUnlockLevel(Constants.ExchangeNodeIds.FeatureUnlocks.Zobrik))).value;
    }

    /// <summary>Asks for what the next chips will win.</summary>
    async void Load()
    {
        _retry.Active = false;
        ServerRequest reply = await new Server.TeamsZobrikStart();
        if (!Exists(this))
            return;
        if (!reply.wasSuccessful)
        {
            // The state is left as it was, so no chip can be dropped until a retry succeeds, but
            // the host gets its input back.
            _retry.Active = true;
            onReleasePause?.Invoke();
            return;
        }
        cacheZobrikInfo(reply);
        ready();
    }

    public void tapRetry() => Load();

    public void playZobrikDragHint() => _touchController.startChipDragHint();

    void ready()
    {
        ShowTokens();
        // Must precede onReleasePause, whose listener in ModalTeamsZobrik checks for StateReady.
        toState<StateReady>();
        _touchController.zobrikGameReady();
        onReleasePause?.Invoke();
    }

    public void ShowTokens()
    {
        _tokens.Value = Helpers.Number(Tokens);
        changeBetText();
    }

    /// <summary>Nobody is offered more chips than they have.</summary>
    void changeBetText()
    {
        // Steps down while the next smaller bet would still use up all tokens. With bets 1, 5, 10
        // and 4 tokens, 10 drops to 5 and stays there, as 1 is less than 4.
        while (_betIndex > 0 && _zobrikBets[_betIndex - 1] >= Tokens)
            _betIndex--;
        // In that example 4 chips are shown for the bet of 5. Without tokens it still shows 1.
        int chips = Math.Clamp(Tokens, 1, betAmount);
        _betButtonMinus.Interactable = _betIndex > 0;
        _betButtonPlus.Interactable = _betIndex < _zobrikBets.Count - 1 && betAmount < Tokens;
        _betAmountText.Value = new StringLocalized(_betString.key, chips).value;
        _chipBetAmountText.Value = chips > 1 ? $"×{chips}" : "";
    }

    public void tapMinus() => tapChangeBet(-1);

    public void tapPlus() => tapChangeBet(1);

    public void tapChangeBet(int increment)
    {
        if (state is not StateReady)
            return;
        _betIndex = Math.Clamp(_betIndex + increment, 0, _zobrikBets.Count - 1);
        changeBetText();
        // Finishes a running punch, so that quick taps don't start the next one from a shifted
        // place.
        Tweens.Complete(_currencyBoard);
        _ = _currencyBoard.PunchPosition(new(0, -10, 0), 0.35f, 3);
    }

    /// <summary>Who can't pay for the bet plays with what is left.</summary>
    async void handleChipDropped(int column, int drops)
    {
        if (state is not StateReady)
            return;
        VexmorMLNode cost = Price;
        cost.multiplyBy(drops);
        if (!cost.canAfford())
        {
            // With a bet of 5 and 3 tokens it plays 3. The second call can't come back here, since
            // drops then equals Tokens.
            if (Tokens > 0 && Tokens < drops)
                handleChipDropped(column, Tokens);
            else
                openShop();
            return;
        }
        // Left before the await, so that another drop during the request is turned away by the
        // check above.
        toState<StatePlaying>();
        onRequestPause?.Invoke();
        ServerRequest reply = await new Server.TeamsZobrikEnd(drops);
        if (!Exists(this))
            return;
        if (!reply.wasSuccessful)
        {
            _cachedZobrikDrops.Clear(); // without a reply nobody knows here which chips have fallen
            // With the queue empty, cacheZobrikInfo takes the server's whole list. The pause holds
            // until Load ends.
            Load();
            return;
        }
        ShowTokens();
        // Taken before the reply's new payouts are queued, so these chips are the ones drawn
        // earliest.
        for (int i = 0; i < drops && _cachedZobrikDrops.TryDequeue(out AnimatedZobrikDrop? drop); i++)
            _currentZobrikDrops.Add(drop);
        cacheZobrikInfo(reply);
        await Fall(column, reply);
        if (!Exists(this))
            return;
        toState<StatePostGame>();
        bool jackpot = reply.parsed!.GetValueForKey("jackpot", 0) == 1;
        AnalyticsManager.LogAttribute("last_zobrik_drop", Clock.Provider.GetLocalNow().DateTime);
        // Leaves the last prize time to rise, and a jackpot longer, before any window covers the
        // board.
        await Await.Callback(done => Game.DelayedCallback(done, jackpot ? AfterJackpot : AfterLast));
        if (jackpot && Exists(this))
            await ModalItemsReceived.Make(VexmorML.Make(reply.parsed!["jackpot_paid"]), static window => window.setTitleText(new("Jackpot!")),
                prefabKey: "modal_super_items_received");
        if (Exists(this))
            await ShowRound(Helpers.ServerRequestPayout(reply, "round_paid"));
        foreach (AnimatedZobrikDrop drop in _currentZobrikDrops)
            drop.dispose();
        // Emptied before ready, because the next play fills the same list and Fall counts it.
        _currentZobrikDrops.Clear();
        if (Exists(this))
            ready();
    }

    Task Fall(int column, ServerRequest reply)
    {
        var all = new TaskCompletionSource();
        // Shared by the callbacks below; the chip that brings it to 0 completes the task.
        int left = _currentZobrikDrops.Count;
        SoundPlayer.PlaySoundClip(left < 2 ? _dropSfx : _multiDropSfx);
        SoundPlayer.PlaySoundClip(_dropStartSfx);
        _chipParent.Active = false;
        for (int i = 0; i < _currentZobrikDrops.Count; i++)
        {
            AnimatedZobrikDrop drop = _currentZobrikDrops[i];
            // Kept per chip, since i has moved on when the callback runs. It marks the chip that
            // starts first, whichever lands first.
            bool isFirst = i == 0;
            drop.onDropComplete += landed =>
            {
                Win(landed, isFirst);
                if (--left == 0)
                    all.TrySetResult();
            };
            // Three chips start at delays of 0, 0.25 and 0.5.
            Helpers.DelayedCallback(this, () => drop.startChipAnimation(column, _chipParent), i * Between);
        }
        return all.Task;
    }

    /// <summary>The prize rises from its place.</summary>
    void Win(AnimatedZobrikDrop drop, bool isFirst)
    {
        SoundPlayer.PlaySoundClip(_prizeSfx);
        if (isFirst)
            SoundPlayer.PlaySoundClip(_firstPrizeSfx);
        if (drop.gotJackpot)
        {
            SoundPlayer.PlaySoundClip(_jackpotSfx);
            _ = _jackpot.PunchScale(new(0.35f), 1.2f, 5);
            return;
        }
        // drop.prize is a position among the final pegs, so the displays must stand in the same
        // order. An empty display lets nothing rise.
        if (_rewardDisplays[drop.prize].chicklets.FirstOrDefault() is not { } token)
            return;
        // A copy rises, so the prize on the board stays for later chips; the copy destroys itself
        // at the end.
        SceneObject risen = token.Copy(token.Parent);
        risen.SetParent(Object, keepPlace: true);
        risen.GetBelow<Text>()?.Color = Color.White; // it leaves its light ground
        Group fades = risen.GetOrAdd<Group>();
        new Sequence().Owner(risen).Append(risen.OffsetYTo(risen.Offset.Y + Rises, RiseTime).Ease(Ease.OutQuad)).Join(risen.ScaleTo(risen.Scale * 1.5f, RiseTime))
            .Append(fades.FadeTo(0, FadeTime)).Append(risen.Destroy);
    }

    /// <summary>The server tells all that it has drawn ahead, and how much of it is new.</summary>
    void cacheZobrikInfo(ServerRequest reply)
    {
        List<object?> ids = reply.parsed!.GetValueOrDefault("cached_zobrik_payouts") as List<object?> ?? [];
        int added = reply.parsed!.GetValueForKey("zobrik_payouts_added", 0);
        // An empty queue takes the whole list, otherwise only its tail: of 8 ids with 3 added, the
        // last 3. Min keeps the range valid if more are reported than listed.
        foreach (object? id in _cachedZobrikDrops.Count == 0 ? ids : ids[^Math.Min(added, ids.Count)..])
            _cachedZobrikDrops.Enqueue(new(Values.Int(id), _board));
    }

    void setUpRewards()
    {
        float multiplier = Helpers.GetEconomyMultiplier("teams_zobrik_payout_multiplier");
        foreach (TypeRow row in TypeSelect.Select("teams_zobrik_payouts")!)
            if (row.getInt("jackpot") == 0)
                _rewardDisplays[row.getInt("index")].fillDisplay(row.getVXM("payout_ml", multiplier));
    }

    void setUpRounds()
    {
        List<TypeRow> rounds = TypeSelect.Select("teams_zobrik_rounds")!.rows;
        int now = Mine.getInt("current_round");
        // The rounds repeat: with 5 of them, round 4 shows the last and names the first as next.
        _round.init(rounds[now % rounds.Count], Mine.getInt("current_round_progress"), isLocked: false);
        _nextRound.init(rounds[(now + 1) % rounds.Count], 0, isLocked: true);
    }

    async Task ShowRound(VexmorMLNode paid)
    {
        // Nothing paid means that the round goes on, so only its progress moves.
        if (paid.tokens.Count == 0)
        {
            await Await.Callback(done => _round.updateProgress(Mine.getInt("current_round_progress")).Append(done));
            return;
        }
        await Await.Callback(done => _round.playCompleteAnimation().Append(done));
        await ModalItemsReceived.Make(paid);
        if (!Exists(this))
            return;
        await Await.Callback(done => _nextRound.playUnlockAnimation().Append(done));
        // Redrawn only now, so that the finished and the unlocked round stay in view through their
        // animations.
        setUpRounds();
    }

    async void openShop()
    {
        await MonoModal.Make<MonoModal>(null, "modal_shop_zobrik_tokens");
        if (!Exists(this))
            return;
        // The balance may have changed in the shop, and with it the bets on offer.
        ShowTokens();
        _touchController.zobrikGameReady();
    }

    /// <summary>
    /// The states carry no code; the guards above ask only for their type.
    /// </summary>
    public sealed class StateLoading : MonoState;

    public sealed class StateReady : MonoState;

    public sealed class StatePlaying : MonoState;

    public sealed class StatePostGame : MonoState;
}
