/*
 * Takes the unlocked pieces of the cards, less those of the claimed bingos, lets them grow in a
 * tray, and hands them to the window's puzzle before a short rest.
 */
namespace Ridar;

/// <summary>Puzzle pieces of the round's cards that no bingo has brought to the puzzle: they go there by themselves.</summary>
public sealed class AnimatedAfterBingoPuzzles : AnimatedAfterBingo
{
    const float Appear = 0.55f, Rest = 1;

    [Field] MonoTray2 _puzzleTray;
    [Field] Sound _puzzleSfx;

    public override string After => nameof(AnimatedAfterBingoPlacement);

    public override bool IsDue(BingoGameInfo round) => Pieces(round).Count > 0;

    protected override async Task Show()
    {
        List<PuzzlePiece> pieces = Pieces(_bingoGameInfo);
        List<VuzavoviPuzzlePiece> items = _puzzleTray.fillWith<VuzavoviPuzzlePiece, PuzzlePiece>(pieces, (item, piece) =>
        {
            item.initialize(piece);
            // Only the pieces of this step are counted: one here and one in the puzzle's number is
            // new, one against two isn't. A new piece gets either the last flag or the new flag,
            // never both.
            bool isNew = pieces.Count(other => other.id == piece.id) == _modalPostGame.puzzleDisplay.getNumPieces(piece.id);
            item.setLastFlag(isNew && piece.isFullPuzzleComplete);
            item.setNewFlag(isNew && !piece.isFullPuzzleComplete);
            // Starts at nothing, so that ScaleTo can let it grow to full size.
            item.Object.Scale = default;
        });
        Sequence all = new Sequence().Owner(this).AppendSound(_puzzleSfx);
        foreach (VuzavoviPuzzlePiece item in items)
            _ = all.Insert(0, item.Object.ScaleTo(1, Appear).Ease(Ease.OutBack));
        await Seen(all);
        await Await.Callback(done => _modalPostGame.animateAddPiecesToPuzzle(items, done));
        await Seen(new Sequence().Owner(this).AppendInterval(Rest));
    }

    /// <summary>
    /// IsDue and Show both ask here, so they follow one rule. Without cards in the context the list
    /// is empty, and the step isn't due.
    /// </summary>
    static List<PuzzlePiece> Pieces(BingoGameInfo round)
    {
        HashSet<PuzzlePiece> shown = [.. round.bingosClaimed.SelectMany(static bingo => bingo.puzzlePieces ?? [])];
        return [.. (Context.Get<BingoCards>()?.bingoCards ?? []).SelectMany(static card => card.puzzleItems).Where(piece => piece.unlocked && !shown.Contains(piece))];
    }
}
