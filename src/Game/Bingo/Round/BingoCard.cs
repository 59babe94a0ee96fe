using static Ridar.BingoGameInfo;

namespace Ridar;

/// <summary>
/// A card of the round: its cells and numbers, what is daubed, the bingos found and claimed, and the cells that are one daub
/// away from one. It draws nothing; screens and tests play it through the same operations.
/// </summary>
public sealed partial class BingoCard : ICarriesPuzzlePieces
{
    readonly BingoCardCell[,] _cellMap = new BingoCardCell[5, 5];
    readonly Dictionary<int, BingoCardCell> _cellToNumberMap = [];
    readonly List<BingoCardCell> _cells = [], _freeCells = [], _cellsCanBeDaubbed = [], _cellsCantBeDaubbed = [];
    readonly List<BingoCardCell> _cellsBallWillBeCalled = [], _cellsBallWontBeCalled = [], _totalWhiteCells = [];
    readonly List<BingoCardCell> _cellsWithCollectionBingoCardItem = [], _startCells = [];
    readonly List<Bingo> _bingosClaimed = [], _bingosPending = [];
    readonly BingoState _gameState;
    readonly BingoBallCaller _bingoBallCaller;
    readonly BingoGameGenerator _bingoGenerator;
    readonly BingoGameGenerator.BingoCardData _data;

    /// <summary>Every daub of the card; those of a lucky shot only once they are shown.</summary>
    public event Action<Daub>? onDaub;
    public event Action<IReadOnlyList<Bingo>>? onBeforeBingosClaimed;

    /// <summary>The bingos of one claim.</summary>
    public event Action<IReadOnlyList<Bingo>>? onBingosClaimed;
    public event Action<BingoCardCell>? onBadDaub;
    public event Action<IReadOnlyList<PuzzlePiece>>? onPuzzlePieceClaimed;

    internal BingoCard(int cardNum, BingoGameGenerator.BingoCardData data, BingoState state)
    {
        this.cardNum = cardNum;
        _data = data;
        _gameState = state;
        bingoGameInfo = state.Get<BingoGameInfo>()!;
        _bingoBallCaller = state.Get<BingoBallCaller>()!;
        bingoCardItems = state.Get<BingoCardItems>()!;
        _bingoGenerator = state.Get<BingoGameGenerator>()!;
        bingosMax = bingoGameInfo.maxBingosPerCard;
        puzzleItems = [.. data.puzzlePieces.Select((row, i) => new PuzzlePiece(row, this, i))];
        MakeCells();
        _startCells.AddRange(data.startCells.Select(at => _cellMap[at.Column, at.Row]));
        if (data.goalCell is { } goal)
            goalCell = _cellMap[goal.Column, goal.Row];
        _bingoBallCaller.onAfterBallCalled += AfterBallCalled;
    }

    public int cardNum { get; }
    public BingoGameInfo bingoGameInfo { get; }
    public BingoCardItems bingoCardItems { get; }

    /// <summary>Where paths end; null in rooms without them.</summary>
    public BingoCardCell? goalCell { get; }

    /// <summary>The most that it can have. A lucky shot changes that to what the server grants with it.</summary>
    public int bingosMax { get; internal set; }
    public IReadOnlyList<PuzzlePiece> puzzleItems { get; }

    /// <summary>Picked by the room for the fire bonus.</summary>
    public bool isFireCard { get; set; }

    /// <summary>Called balls whose cells wait to be daubed, less the daubs made.</summary>
    public int availableDaubs { get; private set; }
    public int daubsOnCard { get; private set; }
    public int skelpinBonusAmount { get; private set; }
    public int numOfCollectionBingoCardItems { get; private set; }

    /// <summary>By column and row.</summary>
    public BingoCardCell[,] cellMap => _cellMap;
    public IReadOnlyDictionary<int, BingoCardCell> cellToNumberMap => _cellToNumberMap;
    public IReadOnlyList<BingoCardCell> cells => _cells;
    public IReadOnlyList<BingoCardCell> cellsCanBeDaubed => _cellsCanBeDaubbed;
    public IReadOnlyList<BingoCardCell> cellsCantBeDaubbed => _cellsCantBeDaubbed;
    public IReadOnlyList<BingoCardCell> cellsBallWillBeCalled => _cellsBallWillBeCalled;
    public IReadOnlyList<BingoCardCell> cellsBallWontBeCalled => _cellsBallWontBeCalled;
    public IReadOnlyList<BingoCardCell> cellsWithCollectionBingoCardItem => _cellsWithCollectionBingoCardItem;
    public IReadOnlyList<BingoCardCell> startCells => _startCells;
    public List<BingoCardCell> freeCellsCopy => [.. _freeCells];

    /// <summary>The bingos that the server planned for this card.</summary>
    public int desiredBingoTotal => _data.bingosTotal;
    public Map itemsGenerated => _data.itemsGenerated;
    public IReadOnlyList<Bingo> listOfBingosClaimed => _bingosClaimed;
    public IReadOnlyList<Bingo> bingosPending => _bingosPending;
    public int bingosClaimed => _bingosClaimed.Count;
    public int totalBingoCount => _bingosClaimed.Count + _bingosPending.Count;
    public bool hasPendingBingos => _bingosPending.Count > 0;
    public bool hasPendingBingosDaubbed => _bingosPending.Exists(static bingo => bingo.bingoCells.All(static cell => cell.daubed));
    public bool canEarnBingos => totalBingoCount < bingosMax;
    /// <summary>Whether a basic or magnet shot daubs anything on it.</summary>
    public bool takesShots => bingosClaimed == 0;
    public bool canClaimBingos => active && bingosClaimed < bingosMax;

    /// <summary>Has all the bingos it may have, in a room that then locks it.</summary>
    public bool complete => bingosClaimed >= Math.Max(1, bingosMax) && bingoGameInfo.lockOnMax;

    /// <summary>The round is at a point where the card can be played.</summary>
    public bool active => _gameState.state is BingoState.StateGame or BingoState.StateAdditionalDaubs;

    internal bool InAdditionalDaubs => _gameState.state is BingoState.StateAdditionalDaubs;

    internal bool WasCalled(BingoCardCell cell) => _bingoBallCaller.wasBallCalled(cell.number);

    public bool isCellBlacklisted(BingoCardCell cell) => _cellsCantBeDaubbed.Contains(cell);

    public bool willCellBeCalled(BingoCardCell cell) => _bingoGenerator.ballsWillBeCalled.Contains(cell.number);

    public int getCurrentMissedDaubCount() => _cells.Count(static cell => cell.isMissedCell);

    /// <summary>Tells those who listen to daubs of a daub that was held back for its animation.</summary>
    public void callDaubAction(BingoCardCell cell) => onDaub?.Invoke(cell.currentDaub!);

    void MakeCells()
    {
        bool rigged = Helpers.settingBool("bingo_rigging_update_enabled");
        int without = 0;
        for (int column = 0; column < 5; column++)
            for (int row = 0; row < 5; row++)
            {
                bool given = (column, row) == (2, 2) && !bingoGameInfo.UsesCentre || _data.startCells.Contains((column, row));
                int number = _data.cellNums[column, row];
                var cell = new BingoCardCell(this, column, row, number != 0 ? number : -without++);
                if (given)
                    cell.daub(BingoCardCell.DaubReason.Free);
                _cellMap[column, row] = cell;
                _cells.Add(cell);
                _cellToNumberMap.Add(cell.number, cell);
                cell.onDaubEvent += AfterDaub;
                cell.onBadDaubEvent += bad => onBadDaub?.Invoke(bad);
                if (given)
                    continue;
                bool called = _data.whitelist[column, row], barred = _data.blacklist[column, row];
                (barred ? _cellsCantBeDaubbed : _cellsCanBeDaubbed).Add(cell);
                (called ? _cellsBallWillBeCalled : _cellsBallWontBeCalled).Add(cell);
                _freeCells.Add(cell);
                if (rigged && !barred && !called)
                    _totalWhiteCells.Add(cell);
            }
        Rng.Shuffle(_freeCells);
        Rng.Shuffle(_cellsCanBeDaubbed);
        Rng.Shuffle(_cellsCantBeDaubbed);
        foreach (BingoCardCell cell in _cells)
            foreach ((int column, int row) in (ReadOnlySpan<(int, int)>)[(0, -1), (0, 1), (-1, 0), (1, 0)])
                if (At(cell.column + column, cell.row + row) is { } neighbour)
                    cell.addAdjacentCell(neighbour);
    }

    internal BingoCardCell? At(int column, int row) => column is >= 0 and < 5 && row is >= 0 and < 5 ? _cellMap[column, row] : null;

    internal void CountRacingBall(BingoCardCell cell)
    {
        if (Skelpin.countsRound && Skelpin.checkBonusBalls(cell.number))
            skelpinBonusAmount++;
    }

    void AfterDaub(BingoCardCell cell)
    {
        blockingBingoCells.Remove(cell);
        _freeCells.Remove(cell);
        if (!_cellsCanBeDaubbed.Remove(cell))
            _cellsCantBeDaubbed.Remove(cell);
        if (Helpers.settingBool("bingo_rigging_update_enabled"))
        {
            _cellsBallWillBeCalled.Remove(cell);
            _totalWhiteCells.Remove(cell);
        }
        availableDaubs--;
        if (bingoGameInfo.bingoTypesAllowed != BingoTypesAllowed.CardItem)
            checkForBingosFromCell(cell);
        if (cell.daubReason == BingoCardCell.DaubReason.AdditionalDaubs)
            return;
        daubsOnCard++;
        onDaub?.Invoke(cell.currentDaub!);
    }

    void AfterBallCalled(int ball)
    {
        if (!_cellToNumberMap.TryGetValue(ball, out BingoCardCell? cell))
            return;
        if (!cell.daubed)
            availableDaubs++;
        checkForBingosFromCell(cell);
    }
}
