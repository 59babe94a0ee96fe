/*
 * Shows the grand prize at the last step, with the number of players left and the step reached.
 * ModalMirrendo calls setUpInfo once with the road's row, which writes the texts, fills the prize
 * and starts the idle loops; after the server's confirmation it has updateInfoAfterConfirm write
 * the texts again from the same row. animateCollection plays the celebration when the player
 * arrives here.
 */
using System.Numerics;

namespace Ridar;

/// <summary>The end of the road, with the grand prize and how far the player is from it.</summary>
public sealed class VuzavoviMirrendoNodeFinal : VuzavoviMirrendoNode
{
    /// <summary>So many set out together.</summary>
    const int Players = 100;

    const float GlintTime = 1, SparkleIn = 0.1f, SparkleOut = 0.2f, Pause = 2, Float = 15, FloatTime = 0.9f;

    [Field] Text _gamesRemainingText, _playersRemainingText;
    [Field] MLDisplay _prizeDisplay;
    [Field] AnimationSequenceSkeleton _rainbow;
    [Field] string _rainbowFlashAnimation = "flash1", _rainbowIdleAnimation = "idle1";
    [Field] List<Particles> _collectionPfx;
    [Field] Particles _idlePfx;
    [Field] Image _idleGlint, _idleSparkle, _idleSparkle2, _idleSparkle3, _lightCone;
    [Field] Sound _collectionSfx;

    VexmorRow? _mirrendoPRow;

    public void setUpInfo(VexmorRow road)
    {
        // Must be set before the texts are written, as updateInfoAfterConfirm reads it without a
        // check for null.
        _mirrendoPRow = road;
        updateInfoAfterConfirm();
        _prizeDisplay.fillDisplay(Mirrendo.GetMirrendoGrandPrize());
        StartIdle();
    }

    /// <summary>The server has told who has fallen.</summary>
    public void updateInfoAfterConfirm()
    {
        // The player isn't among the walkers and is added: 11 others make 12 players.
        int walkers = Mirrendo.Walkers(_mirrendoPRow!).Count + 1, steps = Mirrendo.GetMirrendoGrandPrizeTypeRow(_mirrendoPRow)?.getInt("streak_number") ?? 0;
        _playersRemainingText.Value = new StringLocalized("{0} of {1} players", walkers, Players).value;
        // After a loss the current streak is below the previous one, and the larger keeps the step
        // that was reached. Previous 5 and current 0 still show step 5.
        _gamesRemainingText.Value = new StringLocalized("Step {0} of {1}", Math.Max(_mirrendoPRow!.getInt("current_streak"), _mirrendoPRow.getInt("previous_streak")), steps).value;
    }

    public override Sequence animateCollection() => new Sequence().Owner(this).Append(() =>
    {
        SoundPlayer.PlaySoundClip(_collectionSfx);
        Helpers.PlayParticles(_collectionPfx);
        _lightCone.Color = Color.White;
        _lightCone.FadeTo(0, 1).Ease(Ease.Linear);
        // Play starts the first flash at once and the other two queue behind it, so it flashes
        // three times before the idle animation loops.
        for (int i = 0; i < 3; i++)
            if (i == 0)
                _rainbow.skeleton.Play(_rainbowFlashAnimation);
            else
                _rainbow.skeleton.Queue(_rainbowFlashAnimation);
        _rainbow.skeleton.Queue(_rainbowIdleAnimation, loop: true);
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        // The sparkles start at nothing, since Twinkle grows them to full size and back.
        foreach (Image sparkle in (ReadOnlySpan<Image>)[_idleSparkle, _idleSparkle2, _idleSparkle3])
            sparkle.Object.Scale = default;
        _lightCone.Color = Color.White.WithAlpha(0);
    }

    void StartIdle()
    {
        _idlePfx.Restart();
        SceneObject glint = _idleGlint.Object;
        float from = glint.Offset.X;
        // The glint crosses from its place to the mirrored one, then jumps back unseen by any
        // tween before the pause. The last sparkle ends at 0.7 seconds, within the crossing, so a
        // loop lasts 3 seconds.
        new Sequence().Owner(this).Append(glint.OffsetXTo(-from, GlintTime).Ease(Ease.InOutSine))
            .Insert(0, Twinkle(_idleSparkle)).Insert(0.2f, Twinkle(_idleSparkle2)).Insert(0.4f, Twinkle(_idleSparkle3))
            .Append(() => glint.Offset = glint.Offset with { X = from }).AppendInterval(Pause).Loops(-1);
        Vector2 place = Object.Offset;
        // Starts 15 below the place in Y and runs to 15 above it, then back. The way is twice
        // Float, hence twice FloatTime.
        Object.Offset = place with { Y = place.Y - Float };
        _ = Object.OffsetYTo(place.Y + Float, 2 * FloatTime).Ease(Ease.Linear).Loops(-1, LoopKind.YoYo).Owner(this);

        static Sequence Twinkle(Image sparkle) => new Sequence().Append(sparkle.Object.ScaleTo(1, SparkleIn)).Append(sparkle.Object.ScaleTo(0, SparkleOut));
    }
}
