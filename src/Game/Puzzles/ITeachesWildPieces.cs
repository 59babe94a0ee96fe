namespace Ridar;

/// <summary>A window from which players come to the puzzle that they can use a joker in, and that shows them the way.</summary>
public interface ITeachesWildPieces
{
    void playWildPuzzlePieceTutorial();
}
