namespace Ridar;

/// <summary>What has pieces of a puzzle on it, and gives them away with its first bingo.</summary>
public interface ICarriesPuzzlePieces
{
    int bingosClaimed { get; }
}
