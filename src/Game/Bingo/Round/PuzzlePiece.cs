namespace Ridar;

/// <summary>A piece of a puzzle that a card carries. The card's first bingo unlocks it.</summary>
public sealed class PuzzlePiece(TypeRow pieceRow, BingoCard? card, int index)
{
    public TypeRow typeRow { get; } = pieceRow;
    public int index { get; } = index;
    public int id => typeRow.id;

    /// <summary>The table of the pieces, and the player's row set of those they own.</summary>
    public string puzzlePieceTableName => typeRow.table.name;
    public bool unlocked => card is null or { bingosClaimed: > 0 };
    public bool isNew => (Game.Me?[puzzlePieceTableName]?.get(id)?.getInt("amount") ?? 0) == 0;
}
