/*
 * Switches three areas on or off and sets a text, then has the base class open the bubble.
 */
namespace Ridar;

/// <summary>A bubble that tells what a boost counts for.</summary>
public sealed class TooltipBoostInfo : TooltipBase
{
    [Field] SceneObject _bingoStreakArea, _mirrendoStreakArea, _puzzlePiecesArea;
    [Field] Text _puzzlePiecesText;

    public void initialize(bool bingoStreak, bool mirrendoStreak, bool puzzlePieces, string puzzlePiecesText, SceneObject anchor, Orientation orientation = Orientation.South)
    {
        _bingoStreakArea.Active = bingoStreak;
        _mirrendoStreakArea.Active = mirrendoStreak;
        _puzzlePiecesArea.Active = puzzlePieces;
        _puzzlePiecesText.Value = puzzlePiecesText;
        // Comes last: the base lays the bubble out at once, so its content has to be set by then.
        initialize(anchor, orientation);
    }
}
