namespace Ridar;

/// <summary>Counts what stands in one cell of the player's: a currency, or a thing of which they have some.</summary>
public class SharedInventoryVexmorRow : SharedInventory
{
    [Field] string _observedRowSetName = "currencies", _observedRowKey = "", _observedColumnName = "amount";
    [Field] Image? _icon;

    /// <summary>By what is counted: paid already, but not to be seen yet.</summary>
    static readonly Dictionary<string, long> _keptBack = [];

    bool _displayValueInitialized;

    static SharedInventoryVexmorRow() => Statics.OnReset(_keptBack.Clear);

    public string observedRowSetName => _observedRowSetName;
    public int observedRowId => Values.IntOrZero(_observedRowKey);
    public string observedColumnName => _observedColumnName;
    public VexmorRow? observedRow { get; private set; }

    /// <summary>Counters leave out so much of what the player has, which was paid already but is only shown later, until the returned action is called.</summary>
    public static Action KeepBack(string rowSet, int rowKey, long amount)
    {
        string what = $"{rowSet}:{rowKey}";
        Change(amount);
        return Release.Once(() => Change(-amount));

        void Change(long by)
        {
            _keptBack[what] = _keptBack.GetValueOrDefault(what) + by;
            foreach (SharedInventoryVexmorRow counter in Scene.Root.GetAllBelow<SharedInventoryVexmorRow>())
                if (counter.counted == what)
                    counter.setDirtyData();
        }
    }

    public override void initialize()
    {
        if (hasBeenInitialized || !Bind())
            return;
        base.initialize();
        updateDisplayValue();
    }

    /// <summary>Counts another cell from now on.</summary>
    /// <param name="image">What data says of its picture; empty leaves the one that is there.</param>
    public void overrideSetupValues(string rowSet, string rowKey, string column, object? image = null)
    {
        bool listens = _listenForUpdates;
        listenForUpdates = false;
        (_observedRowSetName, _observedRowKey, _observedColumnName) = (rowSet, rowKey, column);
        if (image is not (null or "") && Exists(_icon))
            Helpers.SetContent(_icon, image);
        bool isBound = Bind();
        listenForUpdates = listens;
        if (!isBound)
            return;
        base.initialize();
        ShowAtOnce();
    }

    public void updateInventoryToCurrentValueFromCell() => updateDisplayValue();

    public override long getCurrentValue() => (observedRow?.getLong(_observedColumnName) ?? 0) - _keptBack.GetValueOrDefault(counted);

    /// <summary>While updates are held it waits, unless it has never shown anything.</summary>
    public override void updateDisplayValue(Action? onComplete = null, float duration = CountTime)
    {
        if (AreUpdatesPaused && _displayValueInitialized)
        {
            setDirtyData();
            onComplete?.Invoke();
            return;
        }
        _displayValueInitialized = true;
        base.updateDisplayValue(onComplete, duration);
    }

    public override void updateMinusValue(VexmorMLLeafCell leafCell, Action? onComplete = null)
    {
        if (IsSameRow(leafCell))
            hardSetValue(getCurrentValue() - Math.Round(leafCell.targetHuman()), PolishingTextTween.AnimationMode.Default, onComplete);
    }

    public override void updateMinusValue(VexmorML payout)
    {
        if (_observedColumnName.Length == 0)
            return;
        double paid = 0;
        foreach (VexmorML token in Tokens(payout))
            if (token is VexmorMLLeafCell cell && IsSameRow(cell))
                paid += Math.Round(cell.targetHuman());
        hardSetValue(getCurrentValue() - paid, PolishingTextTween.AnimationMode.Default);
    }

    public override bool checkML(VexmorML ml, out long tokenValue)
    {
        tokenValue = 0;
        bool found = false;
        foreach (VexmorML token in Tokens(ml))
            if (token is VexmorMLLeafCell cell && IsSameRow(cell) && cell.column == _observedColumnName)
            {
                tokenValue += (long)Math.Round(cell.target());
                found = true;
            }
        return found;
    }

    protected override void addListeners() => observedRow!.OnFrameAfterChange += setDirtyData;

    protected override void removeListeners() => observedRow!.OnFrameAfterChange -= setDirtyData;

    bool IsSameRow(VexmorMLLeafCell cell) => cell.rowSet == _observedRowSetName && cell.rowKey == _observedRowKey;

    /// <summary>What it counts is another thing than before, which needs no count from one to the other.</summary>
    protected virtual void ShowAtOnce() => hardSetValue(getCurrentValue());

    bool Bind()
    {
        if (_observedRowSetName.Length == 0 || _observedRowKey.Length == 0 || Game.Me is not { } me)
            return false;
        observedRow = me.getRowSet(_observedRowSetName).getOrCreate(_observedRowKey);
        Counts($"{_observedRowSetName}:{_observedRowKey}");
        return true;
    }
}
