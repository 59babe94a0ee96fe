namespace Ridar;

/// <summary>
/// A piece of a picture that players collect: of an episode's, or of an event's. One that a card of the round carries is won by that
/// card's first bingo.
/// </summary>
public sealed class PuzzlePiece
{
    public const string EpisodePieces = "bingo_episode_items";

    readonly ICarriesPuzzlePieces? _card;

    public PuzzlePiece(TypeRow pieceRow, ICarriesPuzzlePieces? card = null, int index = 0)
    {
        (typeRow, _card, this.index) = (pieceRow, card, index);
        puzzleNode = NodeOf(pieceRow);
        puzzleData = puzzleNode == null ? null : PuzzleData.Of(puzzleNode);
        (xPos, yPos) = (pieceRow.getInt("index_x"), pieceRow.getInt("index_y"));
    }

    public TypeRow typeRow { get; }

    /// <summary>Among the pieces of its card.</summary>
    public int index { get; }
    public ExchangeNode? puzzleNode { get; }

    /// <summary>Null where the design has no picture for it.</summary>
    public PuzzleData? puzzleData { get; }
    public int xPos { get; }
    public int yPos { get; }
    public int id => typeRow.id;
    public string puzzleTableName => puzzleNode?.typeTableName ?? "";

    /// <summary>The table of the pieces, and the player's row set of those they own.</summary>
    public string puzzlePieceTableName => typeRow.table.name;
    public int numPiecesX => puzzleData?.sizeX ?? 0;
    public int numPiecesY => puzzleData?.sizeY ?? 0;
    public int pieceShaderIndex => puzzleData?.mapPuzzleIndex(xPos, yPos) ?? 0;

    public bool unlocked => _card is null or { bingosClaimed: > 0 };
    public bool isNew => Owned(typeRow) == 0;

    /// <summary>Every other piece of the picture is there.</summary>
    public bool isLast => Siblings(typeRow).All(row => row.id == id || Owned(row) > 0);
    public bool isFullPuzzleComplete => Siblings(typeRow).All(static row => Owned(row) > 0);

    /// <summary>The pieces that a token of a payout gives, as many as there are of it.</summary>
    public static IReadOnlyList<PuzzlePiece> Of(VexmorML token) =>
        token is VexmorMLLeafCell cell && TypeSelect.Select(cell.rowSet, cell.rowKey) is { } row && (row.hasColumn("puzzle_id") || cell.rowSet == EpisodePieces)
            ? [.. Enumerable.Range(0, (int)cell.target()).Select(_ => new PuzzlePiece(row))] : [];

    static ExchangeNode? NodeOf(TypeRow piece) => piece.table.name == EpisodePieces
        ? Exchanges.Get(Constants.ExchangeIds.Episodes).getNode(piece.getInt("episode"))
        : TypeSelect.Select("puzzle_group_exchange_map")?.firstWith("puzzle_piece_type_table", piece.table.name) is { } map
            ? Exchanges.Get(map.getInt("puzzle_group_exchange_id")).child?.getNode(piece.getInt("puzzle_id")) : null;

    /// <summary>All pieces of the same picture.</summary>
    static IEnumerable<TypeRow> Siblings(TypeRow piece)
    {
        string column = piece.table.name == EpisodePieces ? "episode" : "puzzle_id";
        int puzzle = piece.getInt(column);
        return piece.table.rows.Where(row => row.getInt(column) == puzzle);
    }

    static int Owned(TypeRow piece) => Game.Me!.getRowSet(piece.table.name).getOrCreate(piece.id).getInt("amount");
}
