namespace Ridar;

/// <summary>Goes through what the things on the cards have paid, one kind after the other, and stays at the last.</summary>
public sealed class SharedCardItemSummary : MonoStateMachine
{
    const float Stay = 3;

    [Field] Text _itemName;
    [Field] MLDisplay _mlDisplay;

    Sequence _walk;

    /// <summary>By the id of the item.</summary>
    public IReadOnlyDictionary<int, VexmorMLNode> itemPayouts { get; private set; } = new Dictionary<int, VexmorMLNode>();

    public void setUp(IReadOnlyDictionary<int, VexmorMLNode> payouts)
    {
        itemPayouts = payouts;
        _walk.Kill();
        _walk = new Sequence().Owner(this);
        foreach ((int id, VexmorMLNode payout) in payouts)
            _walk.Append(() =>
            {
                _itemName.Value = TypeSelect.Select("bingo_card_items", id)?.getStringLocalized("name") ?? "";
                _mlDisplay.show(payout, clearChildren: true);
            }).AppendInterval(Stay);
    }
}
