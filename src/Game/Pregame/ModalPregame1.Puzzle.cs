namespace Ridar;

// The picture that rounds in these rooms bring pieces of, and what it pays.
public sealed partial class ModalPregame1
{
    /// <summary>There only where rooms have a picture.</summary>
    [Field] SceneObject _puzzleArea;
    [Field] PuzzleDisplay _episodePuzzleDisplay;
    [Field] SharedProgressBar _puzzleBar;
    [Field] List<SharedVXMProgressText> _progressTexts;
    [Field] MLDisplay _puzzleRewardDisplay;
    [Field] PregamePuzzlePiece? _puzzleDisplayController;

    public PregamePuzzlePiece? pregamePuzzlePiece => _puzzleDisplayController;

    void setupPuzzle()
    {
        if (IsEvent)
            Game.Me!.getRowSet(EventPuzzles.Pieces).OnFrameAfterChange += puzzleChanged;
        updatePuzzleDisplay();
    }

    /// <summary>With the next picture, bingos bring more.</summary>
    void puzzleChanged()
    {
        updatePuzzleDisplay();
        updateVuzavovisOnBingoRoomChange();
    }

    void updatePuzzleDisplay()
    {
        ExchangeNode? puzzle = IsEvent ? EventPuzzles.Current(bingoRoomParent) : bingoRoomParent;
        _puzzleArea.Active = puzzle != null;
        if (puzzle == null)
            return;
        VexmorMLNode requirement = puzzle.getReq();
        foreach (SharedVXMProgressText text in _progressTexts)
            text.initialize(requirement);
        _puzzleBar.fillAmount = requirement.progressPercentHuman();
        _episodePuzzleDisplay.setPuzzle(puzzle);
        _puzzleDisplayController?.showRank(puzzle.sequenceNumber);
        _puzzleRewardDisplay.fillDisplay(EventPuzzles.PayoutOf(puzzle));
    }

    void cleanUpPuzzle()
    {
        if (IsEvent && Game.Me is { } me)
            me.getRowSet(EventPuzzles.Pieces).OnFrameAfterChange -= puzzleChanged;
    }
}
