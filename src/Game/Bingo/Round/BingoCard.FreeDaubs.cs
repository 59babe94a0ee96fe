using static Ridar.BingoCardCell;

namespace Ridar;

public sealed partial class BingoCard
{
    /// <summary>Cells around or in line with a cell that an item daubs together.</summary>
    public enum DaubPattern { Siblings = 0, Row = 1, Column = 2, RowColumn = 3, ConnectedLines = 4, LeftDiagonal = 5, RightDiagonal = 6 }

    /// <summary>
    /// Daubs a cell of the card's choice, null when there is none left. The order of the cells was fixed when the card was made;
    /// cells that would spoil the planned result are kept out as long as there are others.
    /// </summary>
    public Daub? requestFreeDaub(DaubReason reason, bool shouldChooseWhiteCell, bool force) => CellForFreeDaub(reason, shouldChooseWhiteCell)?.requestDaub(reason, force);

    internal BingoCardCell? CellForFreeDaub(DaubReason reason = DaubReason.Free, bool shouldChooseWhiteCell = true)
    {
        if (ZEMBTutorials.IsActive(Constants.Tutorial.MainFtue.Key) && _cellsBallWillBeCalled.Find(_freeCells.Contains) is { } taught)
            return taught;

        IReadOnlyList<BingoCardCell> candidates = _freeCells;
        if (reason == DaubReason.AdditionalDaubs)
        {
            if (Rng.Float() < ForcedBingoChance() && canEarnBingos && MissingForBingo([]) is [var winning, ..])
                return winning;
        }
        else if (_cellsCanBeDaubbed.Count > 0 && Helpers.settingInt("free_daubs_ignore_blacklist") != 1)
            candidates = !Helpers.settingBool("bingo_rigging_update_enabled") ? _cellsCanBeDaubbed :
                !shouldChooseWhiteCell && _cellsBallWillBeCalled.Count > 0 ? _cellsBallWillBeCalled :
                _totalWhiteCells.Count > 0 ? _totalWhiteCells : _cellsBallWillBeCalled;

        return candidates.FirstOrDefault(cell => IsOpen(cell, false)) ?? _freeCells.Find(cell => IsOpen(cell, false)) ?? _freeCells.Find(cell => IsOpen(cell, true));

        // A lucky shot completes nothing more on a card that has all that the shot may bring.
        bool IsOpen(BingoCardCell cell, bool allowInstantBingo) => isAvailableForFreeDaub(cell, allowInstantBingo) && !cell.IsLeftOpen &&
            (reason == DaubReason.AdditionalDaubs || KeepsPlan(cell));
    }

    /// <summary>Whether all lines that are to stay open do so when these cells are daubed, and everything that items on the card daub.</summary>
    bool KeepsPlan(params IEnumerable<BingoCardCell?> daubed)
    {
        HashSet<BingoCardCell> gone = [];
        foreach (BingoCardCell? cell in daubed)
            Daub(cell);
        BingoCardCell[] barred = [.. gone.Where(isCellBlacklisted)];
        if (barred.Length == 0)
            return true;
        foreach (BingoCardItems.CardItem item in bingoCardItems.cardItems)
            if (item is BingoCardItems.CardItemDaubPattern && item.cell.card == this && !StaysOpen(item.cell))
                Daub(item.cell);
        return bingoGameInfo.bingoTypesAllowed == BingoGameInfo.BingoTypesAllowed.Default &&
            barred.SelectMany(static cell => BingoPatterns.Through(cell.column, cell.row)).Distinct().All(line => _completed.Contains(line) ||
                BingoPatterns.Lines[line].Any(at => _cellMap[at.Column, at.Row] is var other && StaysOpen(other) && !gone.Contains(other)));

        void Daub(BingoCardCell? cell)
        {
            if (cell is not { daubed: false } || !gone.Add(cell))
                return;
            foreach (BingoCardItems.CardItem item in bingoCardItems.itemMap.GetValueOrDefault(cell) ?? [])
                if (item is BingoCardItems.CardItemDaubPattern tool)
                    foreach (BingoCardCell? other in Cells(cell, tool.Pattern))
                        Daub(other);
        }
    }

    /// <summary>Whatever items the player collects.</summary>
    bool StaysOpen(BingoCardCell cell) => isCellBlacklisted(cell) && !_bingoGenerator.ballsOfItems.Contains(cell.number);

    /// <summary>How likely a lucky shot completes a pattern, by the grade of the round and the number of the shot.</summary>
    float ForcedBingoChance()
    {
        if (bingoGameInfo.riggedGameRow?.getFloat("additional_daub_bingo") is > 0 and var rigged)
            return rigged;
        TypeRow grade = bingoGameInfo.bingoGameGrade;
        List<object?> shots = grade.hasColumn("force_additional_daub_multiple") ? grade.getJsonList("force_additional_daub_multiple") ?? [] : [];
        int shot = _gameState.Get<BingoAdditionalDaubs>()?.getLuckyShotTryCount() ?? 0;
        return shots.Count == 0 ? grade.getFloat("force_addition_daub_bingo") :
            Values.TryDouble(shots[Math.Min(shot, shots.Count - 1)], out double chance) ? (float)chance : 0;
    }

    public bool isAvailableForFreeDaub(BingoCardCell cell, bool allowInstantBingo) => !cell.daubed && !bingoCardItems.isBlockingCell(cell) &&
        (allowInstantBingo || !bingoCardItems.hasInstantBingo(cell));

    /// <summary>Daubs all cells of a pattern that can be, and returns the daubs.</summary>
    public List<Daub> requestDaubPattern(BingoCardCell originCell, DaubPattern pattern, DaubReason reason, bool force)
    {
        List<Daub> daubs = [];
        foreach (BingoCardCell? cell in Cells(originCell, pattern))
            if (cell?.requestDaub(reason, force) is { } daub)
                daubs.Add(daub);
        return daubs;
    }

    IEnumerable<BingoCardCell?> Cells(BingoCardCell o, DaubPattern pattern)
    {
        IEnumerable<BingoCardCell?> Line(int id) => BingoPatterns.Lines[id].Select(at => _cellMap[at.Column, at.Row]);
        int row = o.row, column = BingoPatterns.FirstColumn + o.column;
        return pattern switch
        {
            DaubPattern.Siblings => [At(o.column - 1, o.row), At(o.column + 1, o.row), At(o.column, o.row - 1), At(o.column, o.row + 1)],
            DaubPattern.Row => Line(row),
            DaubPattern.Column => Line(column),
            DaubPattern.RowColumn => Line(row).Concat(Line(column)),
            DaubPattern.ConnectedLines => Line(row).Concat(Line(column)).Concat(Line(BingoPatterns.Falling)).Concat(Line(BingoPatterns.Rising)),
            DaubPattern.LeftDiagonal => Line(BingoPatterns.Falling),
            _ => Line(BingoPatterns.Rising),
        };
    }

    /// <summary>Whether an item on that cell leaves all lines open that are to stay so.</summary>
    internal bool KeepsPlan(int itemId, BingoCardCell cell) => itemId switch
    {
        3 => KeepsPlan(cell),
        14 or 34 => KeepsPlan([cell, .. Cells(cell, DaubPattern.Siblings)]),
        18 => KeepsPlan(Cells(cell, DaubPattern.RowColumn)),
        17 or 25 or 30 => !_bingoGenerator.ballsOfItems.Contains(cell.number),
        _ => true,
    };

    /// <summary>The magnet collects what lies on the cards, all but the items that daub.</summary>
    public void forceCollectAllCardItems()
    {
        foreach (BingoCardItems.CardItem item in bingoCardItems.cardItems.ToArray())
            if (item is not BingoCardItems.CardItemDaubPattern)
                item.forceCollect();
    }
}
