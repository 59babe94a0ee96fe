/*
 * Shows the current picture with its pieces, progress and reward, and leads to the event's
 * pictures. In an event the picture comes from EventPuzzles and follows changes of the piece rows;
 * elsewhere the room's parent itself is the picture. setupPuzzle subscribes and draws, and
 * cleanUpPuzzle has to undo it when the window goes.
 */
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

    /// <summary>Leads to the pictures of the event.</summary>
    public async void tapPuzzle()
    {
        // Outside events, or when no feature shows pictures, a tap does nothing. Otherwise the
        // first such feature is used.
        if (!IsEvent || Features.Of<IShowsEventPictures>() is not [var pictures, ..])
            return;
        await pictures.Show(bingoRoomParent);
        // The window may have closed while the pictures were open.
        if (!IsClosed)
            updatePuzzleDisplay();
    }

    /// <summary>
    /// The redraw is handed over as a callback, so the display can play its reaction before the
    /// next picture is set.
    /// </summary>
    public void showNewRank() => _puzzleDisplayController?.puzzlePrestigeUpReaction(updatePuzzleDisplay);

    /// <summary>The last round has brought the last piece.</summary>
    sealed class PuzzleReady : PregameStep
    {
        public override string Name => "checkEventPuzzleReady";
        public override bool IsDue => Pregame.IsEvent && EventPuzzles.Current(Pregame.bingoRoomParent)?.isClaimable() == true;

        /// <summary>
        /// The step ends at once if no feature can celebrate, and the queue goes on.
        /// </summary>
        public override Task Run() => Features.Of<IShowsEventPictures>() is [var pictures, ..] ? pictures.Celebrate(Pregame.bingoRoomParent) : Task.CompletedTask;
    }

    void setupPuzzle()
    {
        // The same condition guards the unsubscribing in cleanUpPuzzle, so the two must change
        // together.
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
        // No current picture in an event hides the whole area, and the rest is left undrawn.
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
        // The player may already be gone when the window is cleaned up, and then there are no rows
        // to unsubscribe from.
        if (IsEvent && Game.Me is { } me)
            me.getRowSet(EventPuzzles.Pieces).OnFrameAfterChange -= puzzleChanged;
    }
}
