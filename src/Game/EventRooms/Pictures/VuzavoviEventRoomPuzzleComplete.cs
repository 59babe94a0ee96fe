/*
 * Turns a finished picture's badge into its pieces and back. initalize has to run first: it fills
 * the badge and background and keeps the puzzle data that animatePuzzlePieces needs. That method
 * creates one object per outline, builds a burst and a return sequence for them, and nests both in
 * a longer one that it returns for its caller to await.
 */
using System.Numerics;

namespace Ridar;

/// <summary>The badge of a picture that is complete. It bursts into the picture's pieces, which come back together.</summary>
public sealed class VuzavoviEventRoomPuzzleComplete : MonoVuzavovi
{
    const float Look = 0.5f, BurstTime = 0.8f, ReturnTime = 0.7f, Spread = 1.25f;

    [Field] Image _backgroundImage, _godRays;
    [Field] SharedVXMProgressText _puzzleProgressText;
    [Field] PregamePuzzlePiece _puzzleDisplayController;

    /// <summary>As large as the pieces spread.</summary>
    [Field] SceneObject _pieces;
    [Field] Particles _puzzleExplosionStartPFX, _puzzleExplosionEndPFX;

    PuzzleData _puzzle = null!;

    public void initalize(ExchangeNode eventGroup, ExchangeNode puzzle)
    {
        VexmorMLNode requirement = puzzle.getReq();
        _puzzleProgressText.initialize(requirement);
        // The target is given as the count too, so surplus pieces do not show.
        _puzzleProgressText.updateCustomValue((int)requirement.targetHuman());
        _puzzleDisplayController.showRank(puzzle.sequenceNumber);
        if (Helpers.EventTheme(eventGroup.typeRow)!.getJsonList("vuzavovi_sprites") is [var picture, ..])
            Helpers.SetContent(_backgroundImage, picture);
        _puzzle = PuzzleData.Of(puzzle)!;
        // Zero scale hides the rays until the last part of the sequence grows them.
        _godRays.Object.Scale = default;
    }

    public Sequence animatePuzzlePieces()
    {
        SceneObject badge = _puzzleDisplayController.Object;
        PuzzleOutlines outlines = PuzzleOutlines.Of(_puzzle.sizeX, _puzzle.sizeY);
        Sequence burst = new(), back = new();
        for (int i = 0; i < outlines.Pieces.Count; i++)
        {
            // Places are fractions of the picture, and the index is shared with pieceSprite, so
            // both need the same piece order.
            Rect place = outlines.Places[i];
            Picture? picture = _puzzle.pieceSprite(i);
            SceneObject piece = new($"piece{i}", _pieces) { Size = place.Size * _pieces.Size, Scale = default };
            piece.Add<Image>(image => (image.Picture, image.CatchesPointer) = (picture, false));
            // Measured from the middle and pushed out by Spread: a centre of (0.75, 0.5) on a 400
            // by 400 area gives (0.25, 0) * 400 * 1.25 = (125, 0).
            Vector2 home = (place.Center - new Vector2(0.5f)) * _pieces.Size * Spread;
            burst.Insert(0, piece.MoveTo(new Vector3(home, 0), BurstTime).Ease(Ease.OutCubic)).Insert(0, piece.ScaleTo(1, BurstTime).Ease(Ease.OutCubic));
            back.Insert(0, piece.MoveTo(Vector3.Zero, ReturnTime).Ease(Ease.InBack)).Insert(0, piece.ScaleTo(0, ReturnTime).Ease(Ease.InBack));
        }
        return new Sequence().Owner(this)
            .AppendInterval(Look)
            .Append(badge.ScaleTo(0, 0.3f).Ease(Ease.OutCubic))
            .AppendSound("kit/burst")
            .Append(() => _puzzleExplosionStartPFX.Restart())
            .Append(burst).Join(Object.PunchScale(new(-0.1f), 0.4f, 10, 1))
            .AppendInterval(0.05f)
            .Append(back)
            .AppendSound("episodes/puzzle-complete")
            .Append(() =>
            {
                // The pieces have shrunk to nothing by now, so their removal is not seen.
                _pieces.DestroyChildren();
                _puzzleExplosionEndPFX.Restart();
            })
            .Append(Object.PunchScale(new(-0.1f), 0.5f, 10, 1)).Join(_godRays.Object.ScaleTo(1, 0.5f).Ease(Ease.OutCubic)).Join(_backgroundImage.DOFlashWhite(0.5f))
            .Append(_backgroundImage.Object.ScaleTo(5, 0.5f).Ease(Ease.InCubic));
    }
}
