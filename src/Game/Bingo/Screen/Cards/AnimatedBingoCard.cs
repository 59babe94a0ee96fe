using static Ridar.BingoGameInfo;

namespace Ridar;

/// <summary>
/// A card as the player sees it: its cells, what is found and claimed on it, and what lies on it. It holds no rules: it shows the
/// round's card, and asks that one to claim. Rounds that don't show all cards at once have a small copy of each beside it.
/// </summary>
public sealed partial class AnimatedBingoCard : MonoStateMachine
{
    const int OneAwayHaptic = 11;

    [Field] Group _cells;
    [Field] Template _cell;
    [Field] Image? _backgroundImage;
    [Field] bool _isNavigationCard;
    [Field] Text? _textCardText;

    /// <summary>What moves on the card for a moment, in front of all cells.</summary>
    [Field] public SceneObject animationLayer { get; set; }

    /// <summary>Shows the rest of the room that something happened here.</summary>
    [Field] BoostLevelParticleTrailCreator? _particleTrails;

    readonly AnimatedBingoCardCell[,] _cellViews = new AnimatedBingoCardCell[5, 5];
    readonly Dictionary<int, AnimatedBingoCardCell> _cellNumberMap = [];
    readonly List<AnimatedBingoCardCell> _highlightCells = [], _blockingBingoCells = [];

    public CardClaim claim => field ??= Object.GetOrAdd<CardClaim>();
    public CardPatterns patterns => field ??= Object.GetOrAdd<CardPatterns>();
    public CardPuzzle puzzle => field ??= Object.GetOrAdd<CardPuzzle>();
    public CardTray tray => field ??= Object.GetOrAdd<CardTray>();

    /// <summary>The round shows players which cells they can daub.</summary>
    public bool highlightsActive { get; private set; }

    public BingoCard bingoCard { get; private set; } = null!;
    public BingoGameInfo bingoGameInfo { get; private set; } = null!;
    public Color daubHighlightColour { get; private set; }

    /// <summary>What the card collects, in rounds with words.</summary>
    public string bingoWord { get; private set; } = "";
    public bool isNavigationCard => _isNavigationCard;
    public bool complete => bingoCard.complete;

    /// <summary>It is in front, not on the hidden page.</summary>
    public bool parentPageActive { get; set; }

    /// <summary>Rocks that were broken on this card.</summary>
    public int blockerDaubed { get; set; }
    public BoostLevelParticleTrailCreator? particleTrails => _particleTrails;
    public IReadOnlyDictionary<int, AnimatedBingoCardCell> cellNumberMap => _cellNumberMap;

    public event Action<BingoCardCell>? onTapCell;

    /// <param name="highlightDelay">Seconds until a called cell shows itself.</param>
    public void initialize(BingoCard card, BingoGameInfo info, bool highlights, float highlightDelay, Color highlightColour, string word)
    {
        (bingoCard, bingoGameInfo, highlightsActive, daubHighlightColour, bingoWord) = (card, info, highlights, highlightColour, word);
        if (_backgroundImage != null && info.backgroundOverridePath.Length > 0)
            Helpers.SetContent(_backgroundImage, info.backgroundOverridePath);
        for (int row = 4; row >= 0; row--)
            for (int column = 0; column < 5; column++)
            {
                BingoCardCell cell = card.cellMap[column, row];
                var view = _cell.Create(_cells.Object).Get<AnimatedBingoCardCell>()!;
                view.initialize(this, cell, highlights, highlightDelay);
                view.onTapped += handleCellTapped;
                view.OnPathComplete += patterns.handlePathComplete;
                _cellViews[column, row] = _cellNumberMap[cell.number] = view;
            }
        _particleTrails?.init(info.boostLevel);
        puzzle.initialize();
        claim.initialize();
        tray.initialize();
        toState<StateReady>();
    }

    public void setCardNum(int number) => _textCardText?.Value = Values.Text(number);

    void handleCellTapped(BingoCardCell cell) => onTapCell?.Invoke(cell);

    public AnimatedBingoCardCell getAnimatedCell(BingoCardCell cell) => _cellViews[cell.column, cell.row];

    public SceneObject getAnimatedCellTransform(BingoCardCell cell) => getAnimatedCell(cell).Object;

    public SceneObject getAnimatedCellItemParent(BingoCardCell cell) => getAnimatedCell(cell).itemParent;

    public Color getAnimatedCellTrailColor(BingoCardCell cell) => getAnimatedCell(cell).animatedCardItem?.trailColor ?? Color.White;

    /// <summary>A called ball: the card daubs it for players who have that done, or shows where it lies.</summary>
    public void animateBallCallEvent(int number)
    {
        if (!_cellNumberMap.TryGetValue(number, out AnimatedBingoCardCell? view))
            return;
        if (AutoDaub)
        {
            view.tapCell();
            return;
        }
        view.animateDaubHighlight();
        _highlightCells.Add(view);
    }

    /// <summary>The daub of one cell, and what it means for others.</summary>
    public Sequence animateDaub(Daub daub, Action? oneAway = null)
    {
        BingoCardCell cell = daub.bingoCardCell;
        if (cell.card != bingoCard)
            return new();
        if (bingoCard.daubedToBlockingCellMap.TryGetValue(cell, out List<BingoCardCell>? near))
        {
            if (!isNavigationCard)
                Haptics.Vibrate(OneAwayHaptic);
            foreach (BingoCardCell other in near)
            {
                oneAway?.Invoke();
                if (other.daubed)
                    continue; // by what came with the daub
                if (!bingoCard.bingoCardItems.isBlockingCell(other) && bingoCard.canEarnBingos)
                    getAnimatedCell(other).animatePreBingoHighlight();
                if (other.isBlockingBingo)
                    _blockingBingoCells.Add(getAnimatedCell(other));
            }
        }
        Sequence shown = getAnimatedCell(cell).handleDaub(daub, skipItemOut: false);
        claim.ShowPendingBingos(cell);
        return shown;
    }

    public Sequence animateBadDaub(BingoCardCell cell) => getAnimatedCell(cell).animateDaubedFailed();

    /// <param name="itemActive">Whether it is seen at once, or only when the room shows it.</param>
    public Sequence animateItemIn(BingoCardItems.CardItem item, bool itemActive = true, bool skipAnimateIn = false)
    {
        AnimatedBingoCardCell cell = getAnimatedCell(item.cell);
        Sequence sequence = cell.animateItemIn(item, skipAnimateIn);
        bool blocks = item is BingoCardItems.CardItemBlockerBase && isNavigationCard;
        if (blocks || itemActive)
            cell.ShowItem();
        else
            cell.itemParent.Active = false;
        return sequence;
    }

    public Sequence animateItemOut(BingoCardItems.CardItem item) => getAnimatedCell(item.cell).animateItemOut();

    public void stopHighlighters()
    {
        foreach (AnimatedBingoCardCell view in _cellViews)
            view.stopHighlightIfNotDaubbed();
    }

    /// <summary>For the rest of the round.</summary>
    public void Lock()
    {
        foreach (AnimatedBingoCardCell view in _blockingBingoCells)
            view.stopPreBingoHighlight();
        foreach (AnimatedBingoCardCell view in _highlightCells)
            view.animateDaubHighlightOut();
        _blockingBingoCells.Clear();
        _highlightCells.Clear();
        toState<StateLocked>();
    }

    public sealed class StateReady : MonoState<AnimatedBingoCard>;

    public sealed class StateLocked : MonoState<AnimatedBingoCard>
    {
        public override void enter(Map? parameters = null)
        {
            base.enter(parameters);
            _m.claim.ShowClaimButton(false);
        }

        public override void exit()
        {
            base.exit();
            if (_m.bingoCard.active && _m.bingoGameInfo.Get<BingoState>()!.state is BingoState.StateGame)
                _m.claim.ShowClaimButton(true);
            else
                _m.animateOutBottom();
        }
    }
}
