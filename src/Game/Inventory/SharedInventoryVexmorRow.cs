namespace Ridar;

/// <summary>How much the player has of something. What flies in lands on the icon, and is counted then.</summary>
public sealed class SharedInventoryVexmorRow : MonoShared
{
    const float CountTime = 0.25f;

    static readonly List<SharedInventoryVexmorRow> _shown = [];

    [Field] string _rowSet = "currencies", _column = "amount";
    [Field] string _rowKey;
    [Field] Text _text;
    [Field] SceneObject _icon;

    VexmorRow? _row;
    double _displayed;
    Tween _count;

    static SharedInventoryVexmorRow() => Statics.OnReset(_shown.Clear);

    /// <summary>Where flying rewards land.</summary>
    public SceneObject icon => _icon;

    /// <summary>The counter on the screen for what a payout gives, if there is one.</summary>
    public static SharedInventoryVexmorRow? Showing(VexmorML token) => token is VexmorMLLeafCell cell
        ? _shown.FindLast(counter => (counter._rowSet, counter._rowKey, counter._column) == (cell.rowSet, cell.rowKey, cell.column))
        : null;

    protected override void OnEnable()
    {
        if (Game.Me is not { } me)
            return;
        _row = me.getRowSet(_rowSet).getOrCreate(_rowKey);
        _row.OnFrameAfterChange += RowChanged;
        _shown.Add(this);
        Show(_row.getDouble(_column));
    }

    protected override void OnDisable()
    {
        _shown.Remove(this);
        if (_row != null)
            _row.OnFrameAfterChange -= RowChanged;
    }

    /// <summary>Counts to what the player has, also while the others are held.</summary>
    public void updateDisplayValue(float duration = CountTime)
    {
        _count.Kill();
        _count = Tween.To(this, static counter => counter._displayed, static (counter, amount) => counter.Show(amount), _row!.getDouble(_column), duration);
    }

    protected override void handleDirtyUpdate() => updateDisplayValue();

    void RowChanged(VexmorRow row) => setDirtyData();

    void Show(double amount)
    {
        _displayed = amount;
        _text.Value = Helpers.Number(amount);
    }
}
