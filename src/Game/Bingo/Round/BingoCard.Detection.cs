using static Ridar.BingoGameInfo;

namespace Ridar;

public sealed partial class BingoCard
{
    /// <summary>A card that has to be full is near a bingo when it lacks no more than that.</summary>
    const int FewLeft = 5;

    readonly HashSet<int> _completed = [];
    readonly Dictionary<BingoCardCell, List<BingoCardCell>> _daubedToBlockingCellMap = [];

    /// <summary>Cells whose daub would complete a pattern.</summary>
    public List<BingoCardCell> blockingBingoCells { get; } = [];

    /// <summary>What is missing for a bingo that is near: those cells, or the last ones of a card that has to be full.</summary>
    public IEnumerable<BingoCardCell> cellsCloseToBingo => !CountsFull ? blockingBingoCells.Where(static cell => !cell.daubed) : _freeCells.Count <= FewLeft ? _freeCells : [];

    internal bool CountsFull => bingoGameInfo.bingoTypesAllowed == BingoTypesAllowed.Blackout;

    /// <summary>Whether a daub of that cell completes a pattern.</summary>
    internal bool LacksOnly(BingoCardCell cell) => bingoGameInfo.bingoTypesAllowed switch
    {
        BingoTypesAllowed.Blackout => _freeCells is [var last] && last == cell,
        BingoTypesAllowed.CardItem => !cell.daubed && _cellsWithCollectionBingoCardItem.Contains(cell) && LettersLeft == 1,
        _ => blockingBingoCells.Contains(cell),
    };

    /// <summary>Which of them came up with which daub or ball.</summary>
    public IReadOnlyDictionary<BingoCardCell, List<BingoCardCell>> daubedToBlockingCellMap => _daubedToBlockingCellMap;

    /// <summary>Paths from a start cell to the goal, as they were found. Whoever shows them takes them out.</summary>
    public List<IReadOnlyList<BingoCardCell>> pathsPending { get; } = [];

    /// <summary>Looks for bingos that a cell may have completed. In rooms that claim by themselves they are claimed at once.</summary>
    public void checkForBingosFromCell(BingoCardCell cell)
    {
        BingoTypesAllowed rule = bingoGameInfo.bingoTypesAllowed;
        if (rule == BingoTypesAllowed.Default)
            foreach (int line in BingoPatterns.Through(cell.column, cell.row))
                CheckLine(line, cell);
        else if (rule == BingoTypesAllowed.Wendrake)
            CheckPaths(cell);
        else if (canEarnBingos)
            switch (rule)
            {
                case BingoTypesAllowed.Blackout when _freeCells.Count == 0 && _completed.Add(BingoPatterns.Blackout): addBingo(_cells, rule); break;
                case BingoTypesAllowed.CardItem when numOfCollectionBingoCardItems == DefaultCollect5ItemRequirement &&
                                                     _bingosPending.Count < bingosMax && _completed.Add(BingoPatterns.Collection):
                    addBingo(_cellsWithCollectionBingoCardItem, rule);
                    break;
            }
        if (bingoGameInfo.bingoClaimMethod == BingoClaimMethod.Auto && rule is BingoTypesAllowed.Default or BingoTypesAllowed.Blackout)
            requestClaimBingos();
    }

    /// <summary>A line counts once, however often its cells are looked at again.</summary>
    void CheckLine(int line, BingoCardCell cause)
    {
        if (_completed.Contains(line))
            return;
        BingoCardCell? missing = null;
        foreach ((int column, int row) in BingoPatterns.Lines[line])
            if (!_cellMap[column, row].daubed)
            {
                if (missing != null)
                    return;
                missing = _cellMap[column, row];
            }
        if (missing != null)
        {
            MarkBlocking(missing, cause);
            return;
        }
        _completed.Add(line);
        addBingo([.. BingoPatterns.Lines[line].Select(at => _cellMap[at.Column, at.Row])], BingoTypesAllowed.Default);
    }

    void MarkBlocking(BingoCardCell blocking, BingoCardCell cause)
    {
        if (!_daubedToBlockingCellMap.TryGetValue(cause, out List<BingoCardCell>? found))
            _daubedToBlockingCellMap[cause] = found = [];
        found.Add(blocking);
        if (!blockingBingoCells.Contains(blocking))
            blockingBingoCells.Add(blocking);
    }

    void CheckPaths(BingoCardCell cause)
    {
        if (_completed.Contains(BingoPatterns.Path))
            return;
        List<BingoCardCell> found = [];
        bool allConnected = true;
        foreach (BingoCardCell start in _startCells)
        {
            if (start.hasCompletedPath)
                continue;
            if (checkForValidPath(start, goalCell!) is not { } path)
            {
                allConnected = false;
                continue;
            }
            start.hasCompletedPath = true;
            found.AddRange(path);
            pathsPending.Add(path);
        }
        if (allConnected)
        {
            _completed.Add(BingoPatterns.Path);
            if (canEarnBingos)
                addBingo(found, BingoTypesAllowed.Wendrake);
            return;
        }
        foreach (BingoCardCell cell in _cells)
            if (!cell.daubed && cell.adjacentCells.Any(static near => near.daubed) && checkForValidPath(cell, goalCell!) != null &&
                _startCells.TrueForAll(start => start.hasCompletedPath || checkForValidPath(cell, start) != null))
                MarkBlocking(cell, cause);
    }

    /// <summary>A shortest path over daubed cells; the first cell need not be daubed.</summary>
    static List<BingoCardCell>? checkForValidPath(BingoCardCell startCell, BingoCardCell goalCell)
    {
        Dictionary<BingoCardCell, BingoCardCell?> cameFrom = new() { [startCell] = null };
        Queue<BingoCardCell> next = new([startCell]);
        while (next.TryDequeue(out BingoCardCell? cell))
        {
            if (cell == goalCell)
            {
                List<BingoCardCell> path = [];
                for (BingoCardCell? at = cell; at != null; at = cameFrom[at])
                    path.Insert(0, at);
                return path;
            }
            foreach (BingoCardCell near in cell.adjacentCells)
                if (near.daubed && cameFrom.TryAdd(near, cell))
                    next.Enqueue(near);
        }
        return null;
    }

    Bingo addBingo(IReadOnlyList<BingoCardCell> bingoCells, BingoTypesAllowed bingoType)
    {
        var bingo = new Bingo(this, bingoCells, bingoType);
        _bingosPending.Add(bingo);
        return bingo;
    }

    /// <summary>Claims all pending bingos, as far as the card may have more. What the player sees as pressing the bingo button.</summary>
    public void requestClaimBingos()
    {
        if (!canClaimBingos || !hasPendingBingos)
            return;
        List<Bingo> claimed = [];
        for (int i = 0; i < _bingosPending.Count; i++)
        {
            Bingo bingo = _bingosPending[i];
            if (bingoGameInfo.bingoTypesAllowed != BingoTypesAllowed.CardItem)
                foreach (BingoCardCell cell in bingo.bingoCells)
                    cell.requestDaub(BingoCardCell.DaubReason.BallCalled);
            if (bingosClaimed >= bingosMax || bingo.claimed)
                continue;
            _bingosClaimed.Add(bingo);
            bool brings = bingosClaimed <= puzzleItems.Count;
            bingo.claim(brings ? puzzleItems : null, claimed.Count);
            if (brings)
                onPuzzlePieceClaimed?.Invoke(puzzleItems);
            claimed.Add(bingo);
        }
        _bingosPending.Clear();
        if (claimed.Count == 0)
            return;
        onBeforeBingosClaimed?.Invoke(claimed);
        onBingosClaimed?.Invoke(claimed);
    }

    /// <summary>A bingo of one cell, claimed at once. It comes on top of what a lucky shot brings.</summary>
    public Bingo? requestInstantBingo(BingoCardCell cell)
    {
        if (InAdditionalDaubs)
            bingosMax = Math.Min(bingosMax + 1, bingoGameInfo.maxBingosPerCard);
        if (!canClaimBingos)
            return null;
        while (_bingosPending.Count >= bingosMax)
            _bingosPending.RemoveAt(_bingosPending.Count - 1);
        Bingo bingo = addBingo([cell], BingoTypesAllowed.Default);
        requestClaimBingos();
        return bingo;
    }

    public void addCollectionBingoItem(BingoCardCell cell)
    {
        if (!_cellsWithCollectionBingoCardItem.Contains(cell))
            _cellsWithCollectionBingoCardItem.Add(cell);
    }

    /// <summary>
    /// One more of them that lay nowhere. Where no bingo is planned the collection stays incomplete: a cell with another one is kept open
    /// for it, and where there is none to keep, nothing comes.
    /// </summary>
    public bool bringCollectionItem(BingoCardCell cell)
    {
        if (!canEarnBingos)
            return false;
        if (totalBingoCount >= desiredBingoTotal)
        {
            if (_cellsWithCollectionBingoCardItem.Find(other => !other.daubed && !willCellBeCalled(other) && !isCellBlacklisted(other)) is not { } open)
                return false;
            _cellsCantBeDaubbed.Add(open);
        }
        collectBingoCollectionCardItem(cell);
        return true;
    }

    /// <summary>One more of the items that make a bingo together.</summary>
    public void collectBingoCollectionCardItem(BingoCardCell cell)
    {
        numOfCollectionBingoCardItems++;
        if (numOfCollectionBingoCardItems == DefaultCollect5ItemRequirement)
            checkForBingosFromCell(cell);
        else if (numOfCollectionBingoCardItems == DefaultCollect5ItemRequirement - 1)
            foreach (BingoCardCell missing in _cellsWithCollectionBingoCardItem)
                if (!missing.daubed && !blockingBingoCells.Contains(missing))
                    blockingBingoCells.Add(missing);
    }
}
