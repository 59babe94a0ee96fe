/*
 * Places items on cells and collects them when those cells are daubed. addCardItem has createItem
 * choose the class by item id, then enters the item in the lists and wires its events. From then
 * on a daub on a card comes in through Collect, which asks each item on that cell to collect
 * itself, and the item's events fill the collected and expired lists. The card and its cells read
 * the same item map to learn whether a cell is blocked or holds an instant bingo.
 */
namespace Ridar;

/// <summary>The prizes and obstacles that lie on the cells of the round's cards.</summary>
public sealed partial class BingoCardItems : Component
{
    readonly List<CardItem> _cardItems = [], _expiredItems = [];
    /// <summary>
    /// Collecting an item adds it to the second map but doesn't take it out of the first, so
    /// readers of _itemMap have to check collected themselves.
    /// </summary>
    readonly Dictionary<BingoCardCell, List<CardItem>> _itemMap = [], _collectedItemMap = [];

    public event Action<CardItem>? onItemGenerated;
    public event Action<CardItem>? onItemCollected;

    public IReadOnlyList<CardItem> cardItems => _cardItems;
    public IReadOnlyList<CardItem> expiredItems => _expiredItems;
    public IReadOnlyDictionary<BingoCardCell, List<CardItem>> itemMap => _itemMap;
    public IReadOnlyDictionary<BingoCardCell, List<CardItem>> collectedItemMap => _collectedItemMap;

    /// <summary>
    /// BingoCards must be available when this component is created.
    /// </summary>
    protected override void OnCreate() => Get<BingoCards>()!.onDaub += Collect;

    void Collect(Daub daub)
    {
        // The loop runs over a copy because an effect may change the cell's list, and changing a
        // list while it is enumerated throws.
        foreach (CardItem item in On(daub.bingoCardCell).ToArray())
            item.requestCollect();
    }

    /// <summary>
    /// Gives an empty list for a cell without items, and adds no entry to the map.
    /// </summary>
    IReadOnlyList<CardItem> On(BingoCardCell cell) => _itemMap.TryGetValue(cell, out List<CardItem>? items) ? items : [];

    /// <summary>An uncollected obstacle keeps the cell from being daubed.</summary>
    public bool isBlockingCell(BingoCardCell cell) => On(cell).Any(static item => item is CardItemBlockerBase { collected: false });

    public bool hasInstantBingo(BingoCardCell cell) => On(cell).Any(static item => item is CardItemInstantBingo);

    /// <summary>Whether another item fits on the cell: it is empty, or holds nothing but one letter of a collection.</summary>
    public bool hasRoom(BingoCardCell cell) => On(cell) is [] or [CardItemCollectionBingo];

    /// <summary>Puts an item on a cell; null when the cell's card can't take it.</summary>
    public CardItem? addCardItem(BingoCardCell cell, int itemId)
    {
        // Null comes only from an instant bingo on a card that can't claim; nothing has been
        // registered by then.
        if (createItem(cell, itemId) is not { } item)
            return null;
        _cardItems.Add(item);
        Add(_itemMap, item);
        // The card keeps its own list of letter cells, from which it works out how many letters
        // are still missing.
        if (item is CardItemCollectionBingo)
            cell.card.addCollectionBingoItem(cell);
        item.onExpired += _expiredItems.Add;
        item.onCollected += collected =>
        {
            Add(_collectedItemMap, collected);
            onItemCollected?.Invoke(collected);
        };
        // Raised last, so that listeners find the item in the lists and a collect they trigger is
        // recorded.
        onItemGenerated?.Invoke(item);
        return item;
    }

    static void Add(Dictionary<BingoCardCell, List<CardItem>> map, CardItem item)
    {
        if (!map.TryGetValue(item.cell, out List<CardItem>? items))
            map[item.cell] = items = [];
        items.Add(item);
    }

    /// <summary>One item on each cell, of which only one can be collected.</summary>
    public List<CardItem> addCardItemSingleUse(IEnumerable<BingoCardCell> cells, int itemId)
    {
        // Cells that refuse the item are dropped, so the result can be shorter than cells.
        List<CardItem> items = [.. cells.Select(cell => addCardItem(cell, itemId)).OfType<CardItem>()];
        // Done in a second pass because the whole group must exist first: of A, B and C, A gets B
        // and C, B gets A and C, and C gets A and B.
        foreach (CardItem item in items)
            item.addRelatedItems(items.FindAll(other => other != item));
        return items;
    }

    /// <summary>
    /// Enters the item in none of the lists, though some constructors already attach it to the
    /// card's events or to neighbouring cells. Use addCardItem to place one.
    /// </summary>
    public CardItem? createItem(BingoCardCell cell, int itemId)
    {
        var info = Get<BingoGameInfo>()!;
        int level = info.boostMultiplier(), cards = info.cardCount;
        // Ids without a class of their own become a plain CardItem, which only has a payout; an id
        // that isn't in bingo_card_items throws in the constructor.
        return itemId switch
        {
            3 => cell.card.canClaimBingos ? new CardItemInstantBingo(this, cell, itemId, level, cards) : null,
            4 => new CardItemMoreBalls(this, cell, itemId, level, cards),
            5 => new CardItemDoubleXp(this, cell, itemId, level, cards),
            14 => new CardItemDaubPattern(this, cell, itemId, level, cards, BingoCard.DaubPattern.Siblings),
            18 => new CardItemDaubPattern(this, cell, itemId, level, cards, BingoCard.DaubPattern.RowColumn),
            34 => new CardItemDaubPatternStreakBomb(this, cell, itemId, level, cards, BingoCard.DaubPattern.Siblings),
            26 or 28 or 33 => new CardItemCollectionBingo(this, cell, itemId, level, cards),
            17 => new CardItemBlockerAdjacent(this, cell, itemId, level, cards),
            25 => new CardItemBlockerSpecial(this, cell, itemId, level, cards),
            30 => new CardItemBlockerShell(this, cell, itemId, level, cards),
            _ => new CardItem(this, cell, itemId, level, cards),
        };
    }
}
