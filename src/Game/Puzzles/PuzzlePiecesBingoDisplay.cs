/*
 * Shows the pieces that a bingo card carries and marks those that the player doesn't own.
 * initialize picks the layout for one or two pieces and fills _puzzleVuzavovis, which the other
 * methods work on, so it has to come first. Tags change only when displayNewTag or hideTags is
 * called. The lucky shot animation has a reset of its own, which brings scales and tints back to
 * normal.
 */
namespace Ridar;

/// <summary>The one or two pieces of a card, with a tag for those that the player lacks.</summary>
public sealed class PuzzlePiecesBingoDisplay : MonoStateMachine
{
    [Field] VuzavoviPuzzlePiece _single;
    [Field] List<VuzavoviPuzzlePiece> _pair = [];
    [Field] SceneObject? _newTag, _lastTag;
    [Field] Image? _newTagImage, _lastTagImage;
    [Field] Text? _newTagText;

    /// <summary>Shows the pieces' numbers to developers.</summary>
    [Field] Text? _info;
    [Field] float _luckyShotAnimDuration = 0.4f, _luckyShotAnimScale = 1.25f;

    /// <summary>
    /// Only the views in use: the single one or the pair, refilled by each initialize.
    /// </summary>
    readonly List<VuzavoviPuzzlePiece> _puzzleVuzavovis = [];

    public IReadOnlyList<VuzavoviPuzzlePiece> puzzleVuzavovis => _puzzleVuzavovis;

    public void initialize(IReadOnlyList<PuzzlePiece> pieces)
    {
        _puzzleVuzavovis.Clear();
        // Any other number of pieces keeps the former state and leaves the list empty, so there is
        // nothing to tag, tint or animate.
        switch (pieces.Count)
        {
            case 1:
                toState<StateOne>();
                _puzzleVuzavovis.Add(_single);
                break;
            case 2:
                toState<StateTwo>();
                _puzzleVuzavovis.AddRange(_pair);
                break;
        }
        // Runs over the views, not the pieces, so the pair must not hold more views than the two
        // pieces given.
        for (int i = 0; i < _puzzleVuzavovis.Count; i++)
            _puzzleVuzavovis[i].initialize(pieces[i]);
        if (_info != null)
            _info.Value = Game.Me?.personal.getInt("dev_puzzle_info") == 1 ? string.Join(", ", pieces.Select(static piece => piece.id)) : "";
    }

    /// <summary>
    /// isNew reads the player's row at each call, so the answer changes once the piece has been
    /// paid out.
    /// </summary>
    public bool puzzlePiecesHasNew() => _puzzleVuzavovis.Exists(static view => view.puzzlePiece.isNew);

    /// <summary>Says how many are new, or that it is the last that the picture lacks.</summary>
    public void displayNewTag()
    {
        // Cleared first, since an earlier call may have switched it on and the paths below that
        // only count don't touch it.
        _lastTag?.Active = false;
        if (_newTag == null)
            return;
        int count = 0;
        foreach (VuzavoviPuzzlePiece view in _puzzleVuzavovis)
        {
            // isLast alone isn't enough: it looks only at the other pieces, so it also holds for
            // an owned piece of a full picture. One match decides for the whole card. Without a
            // last tag, the piece is counted as new like others.
            if (view.puzzlePiece is { isLast: true, isNew: true } && _lastTag != null)
            {
                (_lastTag.Active, _newTag.Active) = (true, false);
                return;
            }
            if (view.puzzlePiece.isNew)
                count++;
        }
        _newTag.Active = count > 0;
        // Two new pieces read "2 New", a single one just "New".
        _newTagText?.Value = (count > 1 ? new StringLocalized("{0} New", count) : new("New")).value;
    }

    public void hideTags()
    {
        _newTag?.Active = false;
        _lastTag?.Active = false;
    }

    public void setPuzzlePiecesColor(float r, float g, float b, float a)
    {
        foreach (VuzavoviPuzzlePiece view in _puzzleVuzavovis)
            view.setPuzzleColor(r, g, b, a);
    }

    /// <summary>New pieces that the last shot could still win call for the player.</summary>
    public Sequence playLuckyShotPostgameAnim(Component card)
    {
        // Owned by the card and not by this display, so it is the card that the sequence is tied
        // to.
        Sequence sequence = new Sequence().Owner(card);
        // Tags grow to 1.25 and turn white within 0.4 seconds, then return by 0.8; new pieces do
        // the same up to 1.1. Tags that aren't live are left out.
        foreach (Image? tag in (ReadOnlySpan<Image?>)[_newTagImage, _lastTagImage])
            if (tag is { Object.IsLive: true })
                sequence.Insert(0, tag.Object.ScaleTo(_luckyShotAnimScale, _luckyShotAnimDuration)).Insert(0, tag.DOFadeToWhite(1, _luckyShotAnimDuration))
                    .Insert(_luckyShotAnimDuration, tag.Object.ScaleTo(1, _luckyShotAnimDuration)).Insert(_luckyShotAnimDuration, tag.DOFadeToWhite(0, _luckyShotAnimDuration));
        foreach (VuzavoviPuzzlePiece view in _puzzleVuzavovis)
            if (view.puzzlePiece.isNew)
                sequence.Insert(0, view.Object.ScaleTo(1.1f, _luckyShotAnimDuration)).Insert(_luckyShotAnimDuration, view.Object.ScaleTo(1, _luckyShotAnimDuration));
        return sequence;
    }

    public void resetLuckyShotPostgameAnim()
    {
        // Sets the resting values directly, for a sequence that was stopped halfway. It doesn't
        // stop one that still runs, which would go on changing them.
        foreach (Image? tag in (ReadOnlySpan<Image?>)[_newTagImage, _lastTagImage])
            if (tag != null)
                (tag.Object.Scale, tag.Blend) = (new(1), default);
        foreach (VuzavoviPuzzlePiece view in _puzzleVuzavovis)
            view.Object.Scale = new(1);
    }

    public sealed class StateOne : MonoState<PuzzlePiecesBingoDisplay>;
    public sealed class StateTwo : MonoState<PuzzlePiecesBingoDisplay>;
}
