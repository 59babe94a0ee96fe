namespace Ridar;

// The picture that rounds in these rooms bring pieces of, and what it pays.
public sealed partial class ModalPregame1
{
    const string EventPieces = "event_puzzle_pieces";

    static readonly Type[] _ranks = [typeof(StateEpisode), typeof(StateBronze), typeof(StateSilver), typeof(StateGold), typeof(StateDiamond)];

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
            Game.Me!.getRowSet(EventPieces).OnFrameAfterChange += puzzleChanged;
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
        ExchangeNode? puzzle = IsEvent ? EventPuzzle() : bingoRoomParent;
        _puzzleArea.Active = puzzle != null;
        if (puzzle == null)
            return;
        VexmorMLNode requirement = puzzle.getReq(), payout = puzzle.getPayout();
        foreach (SharedVXMProgressText text in _progressTexts)
            text.initialize(requirement);
        _puzzleBar.fillAmount = requirement.progressPercentHuman();
        _episodePuzzleDisplay.setPuzzle(puzzle);
        if (puzzle.sequenceNumber is var rank && IsEvent && rank < _ranks.Length)
            _puzzleDisplayController?.toState(_ranks[rank]);
        if (puzzle.exchange.typeRow is { } set && set.hasColumn("economy_scaling_payout_column") && set.getString("economy_scaling_payout_column") == "event_room_puzzle_additive" &&
            EconomyLevel.Of(RuleWorld.Instance) is { } economy)
            payout.merge(economy.Rule("event_room_puzzle_additive", RuleWorld.Instance));
        _puzzleRewardDisplay.fillDisplay(payout);
    }

    /// <summary>The first of the event's pictures that is open; null when it has none.</summary>
    ExchangeNode? EventPuzzle() => bingoRoomParent.typeRow.hasColumn("puzzle_group_exchange_map_id") &&
        bingoRoomParent.typeRow.getRelationalTypeRow("puzzle_group_exchange_map_id", "puzzle_group_exchange_map") is { } map
            ? Exchanges.Get(map.getInt("puzzle_group_exchange_id")).getNode(bingoRoomParent.typeRow.getInt("puzzle_group_id"))?.firstActiveChild()
            : null;

    void cleanUpPuzzle()
    {
        if (IsEvent && Game.Me is { } me)
            me.getRowSet(EventPieces).OnFrameAfterChange -= puzzleChanged;
    }

    sealed class StateEpisode : MonoState;

    sealed class StateBronze : MonoState;

    sealed class StateSilver : MonoState;

    sealed class StateGold : MonoState;

    sealed class StateDiamond : MonoState;
}
