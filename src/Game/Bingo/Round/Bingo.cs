namespace Ridar;

/// <summary>A pattern that was completed on a card.</summary>
public sealed class Bingo(BingoCard bingoCard, IReadOnlyList<BingoCardCell> bingoCells, BingoGameInfo.BingoTypesAllowed bingoType)
{
    public BingoCard bingoCard { get; } = bingoCard;
    public IReadOnlyList<BingoCardCell> bingoCells { get; } = bingoCells;
    public BingoGameInfo.BingoTypesAllowed bingoType { get; } = bingoType;

    /// <summary>The number of the bingo on its card, from 1.</summary>
    public int bingosEarned { get; } = bingoCard.totalBingoCount + 1;
    public IReadOnlyList<PuzzlePiece>? puzzlePieces { get; private set; }

    /// <summary>How far the round was when the bingo was claimed: balls or bingos, as the room's end counts.</summary>
    public int endConditionProgress { get; private set; }
    public bool claimed { get; private set; }

    public bool containsCell(BingoCardCell cell) => bingoCells.Contains(cell);

    /// <param name="before">How many were claimed with the same call, each of which has a place of its own.</param>
    internal void claim(IReadOnlyList<PuzzlePiece>? puzzlePieces, int before)
    {
        if (claimed)
            return;
        claimed = true;
        this.puzzlePieces = puzzlePieces;
        BingoGameInfo round = bingoCard.bingoGameInfo;
        endConditionProgress = round.endConditionProgress + (round.endGameCondition == BingoGameInfo.EndGameCondition.BingosRemaining ? before : 0);
    }
}
