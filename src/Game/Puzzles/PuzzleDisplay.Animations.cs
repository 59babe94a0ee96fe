/*
 * Builds the sequences for pieces that land and for a picture that is whole. Both are returned to
 * the caller, and both use the glow; the second also tells the shader that the puzzle is complete.
 * The scene parts are optional, and a missing one drops out without stopping the callbacks.
 */
namespace Ridar;

public sealed partial class PuzzleDisplay
{
    [Field] SceneObject? _complete;
    [Field] Glint? _glint;
    [Field] Particles? _completeParticles;
    [Field] AnimationSequenceSkeleton? _glow;
    [Field] Sound? _completeSfx, _pieceAddedSfx, _wildUsedSfx;
    [Field] Curve? _completeScaleEase;
    [Field] float _completeScaleDuration = 2, _completeGlowInsertPoint = 0.35f, _completeGlintInsertPoint = 0.35f;

    /// <summary>
    /// Set by the first animateCompleted; later calls only animate the labels out and run the
    /// callback.
    /// </summary>
    bool _hasCompleted;

    /// <summary>
    /// Hidden by its scale, from which animateCompleted lets it grow to 1.
    /// </summary>
    protected override void OnCreate() => _complete?.Scale = default;

    /// <summary>
    /// Without a glow this is an empty sequence, so callers can join it without a check.
    /// </summary>
    public Sequence playRecieveGlowAnimation() => _glow?.play("glow") ?? new();

    /// <summary>Pieces land.</summary>
    public Sequence animatePuzzleRecieved(Action? callbackOnScale)
    {
        Sequence bounce = new Sequence().Append(_parent.ScaleTo(0.9f, 0.15f)).Append(_parent.ScaleTo(1, 0.3f).Ease(Ease.OutBack));
        return new Sequence().Owner(this).AppendSound(_pieceAddedSfx).Append(bounce).Join(playRecieveGlowAnimation()).Append(callbackOnScale).AppendInterval(0.15f);
    }

    /// <summary>The picture is whole. It celebrates only once.</summary>
    public Sequence animateCompleted(Action? callback)
    {
        foreach (VuzavoviPuzzlePieceUI label in _pieceLabels)
            label.animateOutUIElements();
        Sequence sequence = new Sequence().Owner(this);
        if (!_hasCompleted)
        {
            _hasCompleted = true;
            sequence.Append(() =>
            {
                _complete?.Active = true;
                _completeParticles?.Restart();
                _shader.puzzleComplete = true;
            }).AppendSound(_completeSfx);
            if (_complete != null)
                sequence.Append(_completeScaleEase != null ? _complete.ScaleTo(1, _completeScaleDuration).Ease(_completeScaleEase) : _complete.ScaleTo(1, _completeScaleDuration));
            // Inserted times count from the start of the sequence, not from its end: with the
            // defaults, the glint and the first glow come at 0.35 seconds and the second glow at
            // 0.6, all while the picture is still growing for 2 seconds.
            sequence.Insert(_completeGlintInsertPoint, () => _glint?.Sweep()).Insert(_completeGlowInsertPoint, () => playRecieveGlowAnimation())
                .Insert(_completeGlowInsertPoint + 0.25f, () => playRecieveGlowAnimation()).AppendInterval(1);
        }
        // Outside the condition, so that whoever waits for the callback also gets it when the
        // celebration is skipped.
        return sequence.Append(callback);
    }
}
