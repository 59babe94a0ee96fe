namespace Ridar;

/// <summary>
/// The small game of an event, which the bingos in its rooms pay for. The server has drawn what a play brings before the player
/// chooses, and keeps what was not played: a game that was left goes on where it was.
/// </summary>
public abstract class ModalEventMinigameBase : MonoModal
{
    /// <summary>There when the player may leave: before a round, and after something went wrong.</summary>
    [Field] SceneObject _closeButton;

    /// <summary>Explains the event, when the window's row names a lesson ("modal_education_key").</summary>
    [Field] SceneObject? _educationButton;

    /// <summary>The event's track of prizes; null for events without one.</summary>
    protected PayoutsMilestones? _milestones;

    /// <summary>The event; null in the first lesson.</summary>
    protected ExchangeNode? _bingoRoomExchangeNode;

    /// <summary>The plays that this opening is about, and how far the track was before them.</summary>
    protected int _currencyGained, _currencyBefore;

    protected bool _userCanClose;

    int _roomBoost;

    int Group => _bingoRoomExchangeNode?.typeId ?? Constants.EventBingoRoomGroups.Vantorels;

    /// <summary>It is played, and may be left all the same: the lobby has it again the next time.</summary>
    public bool canBeLeft { get; set; }

    /// <summary>Prizes are read at it: players who pay more for their cards win more.</summary>
    protected float RewardMultiplier => BingoPlays.Factor(RuleWorld.Instance, Group);

    /// <summary>The same, and what the first bingo will make of it when the player looks at the prizes before a round.</summary>
    public float prizeMultiplier => _roomBoost == 0 || _currencyGained > 0 ? RewardMultiplier : BingoPlays.FactorIn(RuleWorld.Instance, Group, _roomBoost);

    /// <summary>The numbers on the screen wait for what was won.</summary>
    protected Held? _numbers { get; private set; }

    /// <summary>
    /// Opens the game of that key with all that it is handed, or another window that an event has in its place. Ends when it is closed,
    /// and at once when there is none.
    /// </summary>
    public static Task Make(string prefabKey, PayoutsMilestones? milestones, ExchangeNode? bingoRoomExchangeNode, int currencyGained, bool canUserClose,
        Action<ModalEventMinigameBase>? initialization = null) => MonoModal.Make(window =>
    {
        if (window is not ModalEventMinigameBase game)
            return;
        game.setMilestone(milestones);
        game.setBingoGameInfo(bingoRoomExchangeNode, currencyGained);
        initialization?.Invoke(game);
        game.initialize(canUserClose);
    }, prefabKey);

    public void setMilestone(PayoutsMilestones? milestones) => _milestones = milestones;

    /// <summary>The track is to be set before.</summary>
    public void setBingoGameInfo(ExchangeNode? bingoRoomExchangeNode, int currencyGained)
    {
        (_bingoRoomExchangeNode, _currencyGained) = (bingoRoomExchangeNode, currencyGained);
        if (_milestones != null)
            _currencyBefore = _milestones.progress - currencyGained;
    }

    /// <summary>The room that the player is about to choose.</summary>
    public virtual void setUpPregameVariables(int boostLevel, int cardCount) => _roomBoost = boostLevel;

    /// <summary>Games set up their board here, before the window is on the screen.</summary>
    /// <param name="canUserClose">The player only looks at it before a round. Nobody is kept where nothing waits to be played.</param>
    public virtual void initialize(bool canUserClose)
    {
        _userCanClose = canUserClose || _currencyGained < 1;
        _closeButton.Active = _userCanClose || canBeLeft;
        _educationButton?.Active = Helpers.GetPrefabRow(Education) != null;
        if (Game.CurrentContext == Constants.Contexts.Bingo)
            SharedMascot.GetInstance().animateOut();
    }

    /// <summary>Who knows the game taps, and what it only shows runs faster.</summary>
    public override void make()
    {
        base.make();
        Hurry.BetweenTurns(this, () => isTheirTurn);
    }

    /// <summary>The game waits for the player, who has time then.</summary>
    protected virtual bool isTheirTurn => isInteractable;

    /// <summary>When the player has had a look at what came last.</summary>
    protected void CloseAfter(float seconds)
    {
        interactabilityPause(0);
        _ = new Sequence().Owner(this).AppendInterval(seconds).Append(close);
    }

    protected override void processInput()
    {
        if (_userCanClose || canBeLeft)
            close();
    }

    string Education => data!.GetValueForKey("modal_education_key", "");

    public void tapEducation() => MonoModal.Make(window =>
    {
        if (window is ModalEducationPanels pages && _bingoRoomExchangeNode != null)
            pages.setPanelData(Constants.EducationPanelKeys.BingoEpisode, _bingoRoomExchangeNode);
    }, Education);

    /// <summary>All plays are used up: what the track counted so far are none anymore. Null when the window is closed.</summary>
    protected Task<ServerRequest?> cacheConfirmedAmount() => Ask(() => new Server.EventRoomsAmountLog(_bingoRoomExchangeNode!.typeId));

    /// <summary>After a round, counters begin at what there was before that. What the round itself has paid they leave out until its results are seen.</summary>
    public virtual void updateInventoriesMinusPostGame(VexmorML currentPayout)
    {
        if (Context.Get<BingoGameInfo>() != null)
            InventoryBar.GetInstance().updateMinus(currentPayout);
    }

    /// <summary>Asks the server until it has done it: <see cref="AskAgain"/>. Null when the window is closed.</summary>
    protected Task<ServerRequest?> Ask(Func<ServerBase.ServerCommand> command) => AskAgain.For(this, command);

    /// <summary>Claims the prize that the track has reached. The numbers on the screen wait for <see cref="Present"/>. Null when the player leaves without it.</summary>
    protected async Task<VexmorMLNode?> ClaimPrize() => await Claim(_milestones!.progress) is { } reply ? Helpers.ServerRequestPayout(reply) : null;

    /// <summary>The same up to a target of the track. Gives the server's reply.</summary>
    protected Task<ServerRequest?> Claim(int target) => Ask(() => _milestones!.claimToTarget(target, HoldNumbers));

    /// <summary>For a command whose prize the player takes by <see cref="Present"/>: until then, the numbers on the screen wait.</summary>
    protected void HoldNumbers(ServerRequest request)
    {
        if (request.wasSuccessful)
            _numbers = Held.By(this, MonoShared.PauseUpdates(120));
    }

    /// <summary>Lets the player take what was won. Ends when all of it has landed.</summary>
    protected Task Present(VexmorML paid, string prefabKey = ModalItemsReceived.DefaultPrefab)
    {
        updateInventoriesMinusPostGame(paid);
        return ModalItemsReceived.Make(paid, _numbers?.HandOver(), static modal => modal.setRetainWithNoTokens(true), prefabKey);
    }

    public static bool payoutHasPack(VexmorML payout) => payout.tokens.Any(IsPack);

    /// <summary>The packs of cards of a payout, or all the rest of it.</summary>
    public static VexmorMLNode stripHyperBoxFromPayout(VexmorML payout, bool onlyHyperBox)
    {
        VexmorMLNode stripped = VexmorML.Make("[]");
        foreach (VexmorML token in payout.tokens)
            if (IsPack(token) == onlyHyperBox)
                stripped.merge(token);
        return stripped;
    }

    /// <summary>Lets the player open packs of cards.</summary>
    public static Task checkPackCollection(VexmorML payout, Action? callback = null) => ModalItemsReceived.Make(payout, modal =>
    {
        modal.setRetainWithNoTokens(true);
        modal.onClose += callback;
    });

    static bool IsPack(VexmorML token) => (token as VexmorMLLeaf)?.data.GetValueOrDefault("rowSet") is "event_hyper_boxes" or "seasons_boxes";
}
