namespace Ridar;

/// <summary>
/// Shows what the player has just been given. A tap lets it all fly to its counters, a second one hurries it along; then come
/// whatever features have to add (<see cref="IFollowsRewards"/>) and the window's <c>onClose</c>. Numbers on the screen wait until
/// the rewards have landed.
/// </summary>
public partial class ModalItemsReceived : MonoModalAnimated, ILocalized
{
    public const string DefaultPrefab = "modal_items_received";

    [Field] Text _textTitle;
    [Field] Group _titleCanvas;
    [Field] SharedItemsReceivedDisplay _itemsReceivedDisplay;

    /// <summary>Takes taps all over the window.</summary>
    [Field] Button _buttonClaim;

    /// <summary>Says so.</summary>
    [Field] Group _buttonText;

    /// <summary>Goes with the things.</summary>
    [Field] Group? _fadeOnClaim;

    /// <summary>Where what follows hangs.</summary>
    [Field] SceneObject _mirDisplayParent;

    readonly List<VuzavoviMLToken> _miscVuzavovis = [], _cardPackVuzavovis = [];
    readonly Queue<IMIRDisplay> _displays = [];
    StringLocalized? _title;
    Action _pause = static () => { };
    string _atobOverride = "";
    InventoryBar _inventories = null!;
    InventoryBarUpdateRequest _updateRequest = null!;
    bool _retainWithNoTokens, _hasVipPoints, _wasPaidBefore;

    /// <summary>The player takes it.</summary>
    public event Action? onClaimStart;

    /// <summary>All has landed; what follows is still to come.</summary>
    public event Action? onClaimComplete;

    /// <summary>It knows what to show, and shows nothing yet.</summary>
    public Action? AfterInitalize;

    /// <summary>The counters have what flew to them.</summary>
    public Action? AfterInventoryTween;

    public VexmorMLNode payout { get; private set; } = null!;
    public InventoryBar inventories => _inventories;
    public SceneObject mirDisplayParent => _mirDisplayParent;
    public bool isSeasonReward { get; set; }
    public bool isEventPuzzleComplete { get; set; }
    public bool mascotAppears { get; set; } = true;

    /// <summary>Whether what lies behind can be seen again while things fly.</summary>
    public bool fadeBlocker { private get; set; } = true;

    /// <summary>What else follows. It has to close the window in the end.</summary>
    public List<IMIRDisplay> extraDisplays { get; } = [];

    /// <summary>Opens it; the initialization comes before anything is sorted, the other action after the window is there. Ends when it is closed.</summary>
    public static Task Make(VexmorML payout, Action<ModalItemsReceived>? initialization = null, Action<ModalItemsReceived>? afterMake = null, string prefabKey = DefaultPrefab) =>
        Open(payout, MonoShared.PauseUpdates(-1), initialization, afterMake, prefabKey, "", null, null);

    /// <summary>Shows what a claim has paid; nothing when the server has refused it.</summary>
    public static Task Make(ServerRequest claim, StringLocalized title) =>
        claim.wasSuccessful ? Make(Helpers.ServerRequestPayout(claim), modal => modal.setTitleText(title)) : Task.CompletedTask;

    /// <summary>Shows what was paid while the player was away. The counters have it already, and don't count it once more.</summary>
    public static Task MakeLeftOver(VexmorML paid, StringLocalized title) => Make(paid, modal =>
    {
        modal._wasPaidBefore = true;
        modal.setTitleText(title);
    });

    /// <param name="monoSharedPause">What lets the numbers on the screen go on, if they wait already.</param>
    /// <param name="atobOverride">The name of the receiver that all of it flies to.</param>
    /// <param name="bonusPayout">Shown with a banner, as something on top.</param>
    public static Task Make(VexmorML payout, Action? monoSharedPause, Action<ModalItemsReceived>? initialization = null, string prefabKey = DefaultPrefab, string atobOverride = "",
        InventoryBar? inventories = null, VexmorML? bonusPayout = null) =>
        Open(payout, monoSharedPause, initialization, null, prefabKey, atobOverride, inventories, bonusPayout);

    static async Task Open(VexmorML payout, Action? pause, Action<ModalItemsReceived>? initialization, Action<ModalItemsReceived>? afterMake, string prefabKey, string atobOverride,
        InventoryBar? inventories, VexmorML? bonusPayout)
    {
        await Make<ModalItemsReceived>(modal =>
        {
            initialization?.Invoke(modal);
            modal.initialize(payout, pause, atobOverride, inventories, bonusPayout);
        }, prefabKey, afterMake);
        pause?.Invoke(); // also when there was no such window
    }

    public void initialize(VexmorML payout, Action? pause = null, string atobOverride = "", InventoryBar? inventories = null, VexmorML? bonusPayout = null)
    {
        this.payout = Helpers.ParseExpirableTokens(Merged(payout));
        _pause = pause ?? _pause;
        _atobOverride = atobOverride;
        _inventories = inventories ?? InventoryBar.GetInstance();
        VexmorMLNode source = VexmorML.Make("[]");
        foreach (VexmorML token in payout.tokens)
            if (!IsVipPoints(token) && token is VexmorMLLeaf leaf && PlaceOf(leaf) == RewardPlace.Flies)
                source.merge(token);
        if (bonusPayout != null)
            source.merge(bonusPayout);
        _updateRequest = _inventories.initialize(source, isCovered: true, wasPaidBefore: _wasPaidBefore);
        InitializeDisplays(bonusPayout ?? VexmorML.Make("[]"));
        AfterInitalize?.Invoke();
    }

    public void setTitleText(StringLocalized text)
    {
        _title = text;
        updateLanguage();
    }

    public void updateLanguage()
    {
        if (_title != null)
            _textTitle.Value = _title.value;
    }

    /// <summary>They have no counter, but fly to the badge of the player's tier.</summary>
    public static bool IsVipPoints(VexmorML token) => token is VexmorMLLeafCell { rowSet: "currencies" } cell && Values.IntOrZero(cell.rowKey) == Constants.Currencies.VIPPoints;

    /// <summary>Keeps the window for what follows, also when nothing is listed.</summary>
    public void setRetainWithNoTokens(bool retain) => _retainWithNoTokens = retain;

    /// <summary>Things that stand elsewhere fly along.</summary>
    public void addVuzavovis(IEnumerable<VuzavoviMLToken> chicklets) => _miscVuzavovis.AddRange(chicklets);

    /// <summary>The player has got more meanwhile, which is shown elsewhere.</summary>
    public void add(VexmorML more, IEnumerable<VuzavoviMLToken> chicklets)
    {
        payout.merge(Helpers.ParseExpirableTokens(Merged(more)));
        _updateRequest = _inventories.initialize(payout, isCovered: true);
        addVuzavovis(chicklets);
    }

    public override void make()
    {
        base.make();
        if (_miscVuzavovis.Count + _cardPackVuzavovis.Count > 0)
        {
            if (_playOnAwake)
                play();
            else
                Hide();
            return;
        }
        _titleCanvas.Object.Active = _itemsReceivedDisplay.Object.Active = _buttonText.Object.Active = false;
        if (_displays.Count > 0 || _retainWithNoTokens)
            tapClaim();
        else
            close();
    }

    protected override void processInput() => tapClaim();

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        _pause();
        _updateRequest?.updateSlots(0);
        base.OnDestroy();
    }

    static VexmorMLNode Merged(VexmorML payout)
    {
        VexmorMLNode merged = VexmorML.Make("[]");
        merged.merge(payout);
        return merged;
    }
}
