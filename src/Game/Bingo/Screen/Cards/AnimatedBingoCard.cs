namespace Ridar;

/// <summary>
/// A card as the player sees it: its cells, what is found and claimed on it, and what lies on it. It holds no rules: it shows the
/// round's card, and asks that one to claim.
/// </summary>
public sealed partial class AnimatedBingoCard : MonoStateMachine
{
    [Field] SceneObject _face;
    [Field] Group _cells;
    [Field] Template _cell;

    /// <summary>What moves on the card for a moment, in front of all cells.</summary>
    [Field] public SceneObject animationLayer { get; set; }

    readonly AnimatedBingoCardCell[,] _cellViews = new AnimatedBingoCardCell[5, 5];
    readonly Dictionary<int, AnimatedBingoCardCell> _cellNumberMap = [];

    public BingoCard bingoCard { get; private set; } = null!;
    public BingoGameInfo bingoGameInfo { get; private set; } = null!;
    public Color daubHighlightColour { get; private set; }

    /// <summary>The round shows players which cells they can daub.</summary>
    public bool highlightsActive { get; private set; }

    public IReadOnlyDictionary<int, AnimatedBingoCardCell> cellNumberMap => _cellNumberMap;
    public bool complete => bingoCard.complete;

    public event Action<BingoCardCell>? onTapCell;

    /// <summary>An item has reached a cell that it daubs: the room shows the daub.</summary>
    public event Action<Daub>? onTriggerDaubAnimation;

    /// <param name="highlightDelay">Seconds until a called cell shows itself.</param>
    public void initialize(BingoCard card, BingoGameInfo info, bool highlights, float highlightDelay, Color highlightColour)
    {
        (bingoCard, bingoGameInfo, highlightsActive, daubHighlightColour) = (card, info, highlights, highlightColour);
        for (int row = 4; row >= 0; row--)
            for (int column = 0; column < 5; column++)
            {
                BingoCardCell cell = card.cellMap[column, row];
                var view = _cell.Create(_cells.Object).Get<AnimatedBingoCardCell>()!;
                view.initialize(this, cell, highlights, highlightDelay);
                view.onTapped += handleCellTapped;
                _cellViews[column, row] = _cellNumberMap[cell.number] = view;
            }
        InitializeClaim();
        toState<StateReady>();
    }

    void handleCellTapped(BingoCardCell cell) => onTapCell?.Invoke(cell);

    public AnimatedBingoCardCell getAnimatedCell(BingoCardCell cell) => _cellViews[cell.column, cell.row];

    public SceneObject getAnimatedCellTransform(BingoCardCell cell) => getAnimatedCell(cell).Object;

    public SceneObject getAnimatedCellItemParent(BingoCardCell cell) => getAnimatedCell(cell).itemParent;

    /// <summary>A called ball: the card daubs it for players who have that done, or shows where it lies.</summary>
    public void animateBallCallEvent(int number)
    {
        if (!_cellNumberMap.TryGetValue(number, out AnimatedBingoCardCell? view))
            return;
        if (BingoGameInfo.AutoDaub)
            view.tapCell();
        else
            view.animateDaubHighlight();
    }

    /// <summary>The daub of one cell, and what follows from it for others.</summary>
    public Sequence animateDaub(Daub daub)
    {
        if (daub.bingoCardCell.card != bingoCard)
            return new();
        ShowChances();
        return getAnimatedCell(daub.bingoCardCell).handleDaub(daub, skipItemOut: false);
    }

    public Sequence animateBadDaub(BingoCardCell cell) => getAnimatedCell(cell).animateDaubedFailed();

    public Sequence animateItemIn(BingoCardItems.CardItem item) => getAnimatedCell(item.cell).animateItemIn(item);

    public Sequence animateItemOut(BingoCardItems.CardItem item) => getAnimatedCell(item.cell).animateItemOut();

    public void stopHighlighters()
    {
        foreach (AnimatedBingoCardCell view in _cellViews)
            view.stopHighlightIfNotDaubbed();
    }

    /// <summary>Lets the room show a daub that an item has made.</summary>
    public void triggerDaubAnimation(Daub daub) => onTriggerDaubAnimation?.Invoke(daub);

    public sealed class StateReady : MonoState<AnimatedBingoCard>;
    public sealed class StateLocked : MonoState<AnimatedBingoCard>;
}
