namespace Ridar;

/// <summary>A window from which players come to the puzzle that they can use a joker in, and that shows them the way.</summary>
public interface ITeachesWildPieces
{
    /// <summary>Whether there is such a puzzle behind it now.</summary>
    bool canTeachWildPieces => true;

    void playWildPuzzlePieceTutorial();
}
