namespace Ridar;

/// <summary>
/// Where every reward of the game lands. Counters that the screen always shows take theirs in; for all others a strip of counters
/// slides in, counts and leaves: <see cref="initialize"/>, <see cref="animateOnScreen"/>, fly something at the
/// <see cref="inventoryAtoBReceivers"/>, and <see cref="InventoryBarUpdateRequest.updateSlots"/> when it lands.
/// </summary>
public sealed class InventoryBar : MonoStateMachine
{
    const float SlideTime = 0.5f;

    static InventoryBar? _instance;

    [Field] SharedInventory _bingoTokenInventoryItem, _daubHighlighterInventoryItem;

    /// <summary>Shows how long an event's doubler lasts, whichever event that is.</summary>
    [Field] SharedInventoryVexmorRow _eventDoublerInventory;

    /// <summary>Everything that has a counter of its own, in the order in which they get a place.</summary>
    [Field] List<SharedInventory> _inventories;

    /// <summary>Count whatever else comes.</summary>
    [Field] List<SharedInventoryVexmorRow> _spareInventories = [];
    [Field] List<InventorySlot> _inventorySlots;
    [Field] bool _slotsPauseInventoryUpdates = true;

    VexmorML _rewardML = null!;
    List<InventorySlot> _loaded = [];
    readonly List<InventoryBarUpdateRequest> _underWay = [];
    bool _made, _wasPaidBefore;

    static InventoryBar() => Statics.OnReset(static () => _instance = null);

    /// <summary>The counters belong to one player.</summary>
    sealed class Cache : IPlayerCache
    {
        void IPlayerCache.Clear()
        {
            if (Exists(_instance))
                _instance.Object.Destroy();
        }
    }

    public SharedInventory bingoTokenInventoryItem => _bingoTokenInventoryItem;
    public SharedInventory daubHighlighterInventoryItem => _daubHighlighterInventoryItem;

    /// <summary>The receivers of all counters. Those of the last payout come first.</summary>
    public List<AtoBReceiverAnimator> inventoryAtoBReceivers => [.. _loaded.Select(static slot => slot.inventory).Concat(All)
        .Where(static inventory => Exists(inventory)).Select(static inventory => inventory!.receiver).OfType<AtoBReceiverAnimator>().Distinct()];

    IEnumerable<SharedInventory> All => _inventories.Concat(_spareInventories);

    /// <summary>The one for the whole game, in front of what is on its layer.</summary>
    public static InventoryBar GetInstance()
    {
        if (!Exists(_instance) || _instance.Object.IsDestroyed)
            _instance = Helpers.CreatePrefab<InventoryBar>("inventory_bar", CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy))!.make();
        _instance.Object.MoveToFront();
        return _instance;
    }

    public InventoryBar make()
    {
        if (_made)
            return this;
        _made = true;
        _inventorySlots = [.. _inventorySlots.OrderBy(static slot => slot.slotPriority)];
        foreach (SharedInventory inventory in All)
        {
            inventory.hideInventory();
            inventory.initialize();
        }
        return this;
    }

    /// <summary>Gets the counters ready for what a payout gives.</summary>
    /// <param name="animateImmediately">Otherwise <see cref="animateOnScreen"/> is still to be called.</param>
    /// <param name="clear">Sends away what is there from before.</param>
    /// <param name="isCovered">A window is about to cover the counters of the screen.</param>
    /// <param name="wasPaidBefore">They have shown it already, and stay as they are.</param>
    public InventoryBarUpdateRequest initialize(VexmorML source, bool animateImmediately = false, bool clear = false, bool isCovered = false, bool wasPaidBefore = false)
    {
        (_rewardML, _wasPaidBefore) = (source, wasPaidBefore);
        if (clear)
            clearSlots();
        var request = new InventoryBarUpdateRequest(setTokens(isCovered));
        if (animateImmediately)
            animateOnScreen(SlideTime);
        else
            _underWay.Add(request);
        return request;
    }

    public List<InventorySlot> setTokens(bool isCovered = false)
    {
        _loaded = [];
        PointDoubler();
        foreach (InventorySlotStatic standing in isCovered ? [] : InventorySlotStatic.InFront)
            if (standing.inventory!.checkML(_rewardML, out long amount))
                Load(standing, amount);
        foreach (SharedInventory inventory in _inventories)
            if (!IsLoaded(inventory.counted) && inventory.checkML(_rewardML, out long amount))
                Place(inventory, amount);
        foreach (VexmorML token in _rewardML.tokens)
            if (token is VexmorMLLeafCell cell && Helpers.GetReceiver(cell) is var counted && !_loaded.Exists(slot => slot.inventory!.checkML(cell, out _)) &&
                !AtoBReceiverAnimator.CanBeSeen(counted) && Helpers.GetSprite(cell) is not (null or "") and var sprite && SpareFor(cell) is { } spare)
            {
                if (!spare.isVisible())
                    spare.overrideSetupValues(cell.rowSet, cell.rowKey, cell.column, sprite);
                Place(spare, (long)Math.Round(cell.target()));
            }
        return _loaded;
    }

    /// <summary>Lets the counters slide in that something is on its way to.</summary>
    public Sequence animateOnScreen(float duration) => Slides(slot => slot.slotPendingUpdates ? slot.animateOnScreen(SlideTime) : default);

    public Sequence forceAnimateOnScreen(float duration) => Slides(slot => slot.animateOnScreen(duration));

    public Sequence forceAnimateOffScreen(float duration) => Slides(slot => slot.forceAnimateOffScreen(duration));

    public void clearSlots()
    {
        foreach (InventorySlot slot in _inventorySlots)
        {
            slot.clearUpdateQueue();
            slot.emptySlot();
        }
    }

    /// <summary>Lets all counters go to what the player has.</summary>
    public void updateInventories(float duration)
    {
        foreach (InventorySlot slot in _inventorySlots)
            slot.clearUpdateQueue();
        foreach (SharedInventory inventory in All)
            inventory.updateDisplayValue(duration: duration);
    }

    /// <summary>Lets all counters show what there was before that was paid.</summary>
    public void updateMinus(VexmorML payoutML)
    {
        foreach (SharedInventory inventory in All)
            inventory.updateMinusValue(payoutML);
    }

    public void updateMinus(VexmorMLLeafCell leafCell)
    {
        foreach (SharedInventory inventory in All)
            inventory.updateMinusValue(leafCell);
    }

    /// <summary>Of several bars, rewards go to the one with the highest.</summary>
    public void setRecieversPriority(int newPriority)
    {
        foreach (SharedInventory inventory in All)
            inventory.receiver?.setAnimatorPriority(newPriority);
    }

    public void setButtonEnabled(bool enabled)
    {
        foreach (SharedInventory inventory in All)
            inventory.setButtonEnabled(enabled);
    }

    protected override void Start() => make();

    protected override void OnCreate()
    {
        base.OnCreate();
        MonoModal.OnModalClose += GiveWay;
    }

    protected override void OnDestroy()
    {
        MonoModal.OnModalClose -= GiveWay;
        base.OnDestroy();
    }

    protected override void Update()
    {
        base.Update();
        GiveWay();
    }

    /// <summary>The window that covered the counters of the screen may go while something flies, or is still being counted here.</summary>
    void GiveWay(MonoModal? closed = null)
    {
        if (this == _instance)
            foreach (InventorySlot slot in _inventorySlots)
                if (slot is { slotFilled: true, slotPendingUpdates: false } && InventorySlotStatic.IsCountedInFront(slot.inventory!))
                    slot.vanish();
        for (int i = _underWay.Count - 1; i >= 0; i--)
            if (_underWay[i].updated)
                _underWay.RemoveAt(i);
            else
                _underWay[i].landInFront();
    }

    /// <summary>Gives a counter a place, or what is coming to the one that it has. Without a free one it isn't shown.</summary>
    void Place(SharedInventory inventory, long amount)
    {
        if (_inventorySlots.Find(slot => slot.inventory == inventory) is { } held)
        {
            inventory.hideInventory(false);
            Load(held, amount);
        }
        else if (_inventorySlots.Find(static slot => !slot.slotFilled) is { } free)
        {
            free.setInventory(inventory, _slotsPauseInventoryUpdates);
            Load(free, amount);
        }
    }

    void Load(InventorySlot slot, long amount)
    {
        slot.addPayout(_wasPaidBefore ? 0 : amount);
        _loaded.Add(slot);
    }

    bool IsLoaded(string counted) => _loaded.Exists(slot => slot.inventory!.counted == counted);

    SharedInventoryVexmorRow? SpareFor(VexmorMLLeafCell cell) =>
        _spareInventories.Find(spare => spare.isVisible() && spare.checkML(cell, out _)) ?? _spareInventories.Find(static spare => !spare.isVisible());

    Sequence Slides(Func<InventorySlotAnimated, Tween> slide)
    {
        var slides = new Sequence();
        foreach (InventorySlot slot in _inventorySlots)
            if (slot is InventorySlotAnimated { slotFilled: true } animated)
                slides.Join(slide(animated));
        return slides;
    }

    void PointDoubler()
    {
        foreach (VexmorML token in _rewardML.tokens)
            if (token is VexmorMLLeafCell { rowSet: "event_bingo_groups", column: "doubler_end_time" } cell)
                _eventDoublerInventory.overrideSetupValues(cell.rowSet, cell.rowKey, cell.column, Helpers.GetSprite(cell));
    }
}
