namespace Ridar;

/// <summary>The picture that rounds in these rooms bring pieces of, and what it pays.</summary>
public sealed class PregamePuzzle : PregamePart
{
    /// <summary>There only where rooms have a picture that isn't complete.</summary>
    [Field] SceneObject _puzzleArea;
    [Field] PuzzleDisplay _episodePuzzleDisplay;
    [Field] SharedProgressBar _puzzleBar;
    [Field] List<SharedVXMProgressText> _progressTexts;
    [Field] MLDisplay _puzzleRewardDisplay;
    [Field] PregamePuzzlePiece? _puzzleDisplayController;

    /// <summary>The way to a joker for it.</summary>
    [Field] SceneObject _joker;

    /// <summary>The pieces of an event's pictures.</summary>
    VexmorRowSet? _pieces;

    public PregamePuzzlePiece? pregamePuzzlePiece => _puzzleDisplayController;

    /// <summary>Leads to the pictures of the event.</summary>
    public async void tapPuzzle()
    {
        if (!Pregame.IsEvent || Features.Of<IShowsEventPictures>() is not [var pictures, ..])
            return;
        await pictures.Show(Pregame.bingoRoomParent);
        if (!Pregame.IsClosed)
            updatePuzzleDisplay();
    }

    public void showNewRank() => _puzzleDisplayController?.puzzlePrestigeUpReaction(updatePuzzleDisplay);

    /// <summary>The last round has brought the last piece.</summary>
    sealed class PuzzleReady : PregameStep
    {
        public override string Name => "checkEventPuzzleReady";
        public override bool IsDue => Pregame.IsEvent && EventPuzzles.Current(Pregame.bingoRoomParent)?.isClaimable() == true;

        public override Task Run() => Features.Of<IShowsEventPictures>() is [var pictures, ..] ? pictures.Celebrate(Pregame.bingoRoomParent) : Task.CompletedTask;
    }

    internal void setupPuzzle()
    {
        _episodePuzzleDisplay.allowWildSpending = !Pregame.IsEvent; // those of events are used in the window of their pictures
        _joker.Active = !Pregame.IsEvent;
        _pieces = (Pregame.IsEvent ? EventPuzzles.PiecesOf(Pregame.bingoRoomParent) : PuzzlePiece.EpisodePieces) is { } pieces ? Game.Me!.getRowSet(pieces) : null;
        _pieces?.OnFrameAfterChange += puzzleChanged;
        updatePuzzleDisplay();
    }

    /// <summary>An episode's picture shows by itself how a joker comes into it. With the next one of an event, bingos bring more.</summary>
    void puzzleChanged()
    {
        if (!Pregame.IsEvent)
        {
            ShowProgress(PuzzleData.Sought(Pregame.bingoRoomParent));
            return;
        }
        updatePuzzleDisplay();
        Pregame.updateVuzavovisOnBingoRoomChange();
    }

    void updatePuzzleDisplay()
    {
        ExchangeNode? puzzle = PuzzleData.Sought(Pregame.bingoRoomParent);
        _puzzleArea.Active = puzzle != null;
        if (puzzle == null)
            return;
        VexmorMLNode requirement = puzzle.getReq();
        foreach (SharedVXMProgressText text in _progressTexts)
            text.initialize(requirement);
        ShowProgress(puzzle);
        _episodePuzzleDisplay.setPuzzle(puzzle);
        _puzzleDisplayController?.showRank(puzzle.sequenceNumber);
        _puzzleRewardDisplay.fillDisplay(EventPuzzles.PayoutOf(puzzle));
    }

    void ShowProgress(ExchangeNode? puzzle) => _puzzleBar.fillAmount = puzzle?.getReq().progressPercentHuman() ?? 1;

    protected override void OnDestroy()
    {
        _pieces?.OnFrameAfterChange -= puzzleChanged;
        base.OnDestroy();
    }
}
