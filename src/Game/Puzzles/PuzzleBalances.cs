namespace Ridar;

/// <summary>Which pieces the player had of the puzzle that the room belongs to.</summary>
public sealed class PuzzleBalances : BalancesBefore
{
    readonly Dictionary<int, int> _puzzleItemsTotal = [];

    public int puzzleProgress { get; private set; }

    /// <summary>None is missing, with those that were added since.</summary>
    public bool isPuzzleComplete() => _puzzleItemsTotal.Values.All(static owned => owned != 0);

    /// <summary>Counts in what the round has brought. Pieces of other puzzles make no difference.</summary>
    public void addAqcuiredPuzzlePieces(IEnumerable<PuzzlePiece> pieces)
    {
        foreach (PuzzlePiece piece in pieces)
            if (_puzzleItemsTotal.TryGetValue(piece.id, out int owned))
                _puzzleItemsTotal[piece.id] = owned + 1;
    }

    public override void cacheEndGameBeforeProcess(ExchangeNode room)
    {
        if (room.isRootNode() || room.parent is not { } parent)
            return;
        puzzleProgress = (int)parent.getReq().progressHuman();
        if ((room.typeTableName == "bingo_rooms" ? parent : EventPuzzles.Current(parent)) is not { } puzzle)
            return;
        foreach (TypeRow piece in PuzzleDisplay.PiecesOf(puzzle))
            _puzzleItemsTotal[piece.id] = Game.Me!.getRowSet(piece.table.name).getOrCreate(piece.id).getInt("amount");
    }
}
