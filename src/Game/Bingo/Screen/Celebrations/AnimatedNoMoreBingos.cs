/*
 * Plays the closing news of a round in one sequence and switches its object off at the end.
 * OnCreate puts the parts in their starting state; after a run the group is left at alpha 0, so
 * resetAnimationVariables must come before another animateIn. The caller's action runs while the
 * news still covers the screen, and only then does the group fade.
 */
namespace Ridar;

/// <summary>Ends the playing part of a round: a circle bursts open behind the news.</summary>
public sealed class AnimatedNoMoreBingos : Component
{
    const float Stay = 0.6f, Fade = 0.5f;

    [Field] Group _group, _circleCanvas, _secondaryDim;
    [Field] SceneObject _circleTransform, _textScale;
    /// <summary>
    /// Insert points are seconds from the start of the sequence, so parts overlap: by default the
    /// text starts at 0.12 while the circle grows until 0.45.
    /// </summary>
    [Field] float _circleDurationIn = 0.45f, _circleAlphaValue = 1, _circleDurationFadeOut = 0.4f, _circleFadeInsertPoint = 0.45f, _textDurationIn = 0.4f, _textInsertPoint = 0.12f,
        _particleInsertPoint = 0.25f, _secondaryDimInsertPoint;
    [Field] AnimationEase _textEase = AnimationEase.EaseOutElasticSoft;
    [Field] Particles _particleEffect;
    [Field] Sound? _noMoreBingosSfx;

    /// <summary>Every card has its bingo; the room is out of bingos; or out of balls.</summary>
    [Field] SceneObject _allCardBingo, _noMoreBingos, _noMoreBalls;

    protected override void OnCreate() => resetAnimationVariables();

    public void resetAnimationVariables()
    {
        (_group.Alpha, _circleCanvas.Alpha, _secondaryDim.Alpha) = (1, _circleAlphaValue, 0);
        _circleTransform.Scale = _textScale.Scale = default;
    }

    public Sequence animateIn(BingoGameInfo round, Action? complete)
    {
        // A full set of bingos wins over the other reasons: if it holds and the balls have run out
        // too, only _allCardBingo shows.
        bool all = round.Get<BingoCards>()!.allBingoedOrPending, balls = round.endGameCondition == BingoGameInfo.EndGameCondition.BallsRemaining;
        (_allCardBingo.Active, _noMoreBalls.Active, _noMoreBingos.Active) = (all, !all && balls, !all && !balls);
        return new Sequence().Owner(this).AppendSound(_noMoreBingosSfx).Append(_circleTransform.ScaleTo(1, _circleDurationIn).Ease(AnimationEase.EaseInOut1))
            .Insert(_textInsertPoint, _textScale.ScaleTo(1, _textDurationIn).Ease(_textEase))
            .Insert(_circleFadeInsertPoint, _circleCanvas.FadeTo(0, _circleDurationFadeOut))
            .Insert(_particleInsertPoint, _particleEffect.Restart)
            .Insert(_secondaryDimInsertPoint, _secondaryDim.FadeTo(1, 0.5f))
            .AppendInterval(Stay).Append(complete).Append(_group.FadeTo(0, Fade)).Append(() => Object.Active = false) // what comes next is there before the light is
            .Speed(BingoGameInfo.FastMode ? 5 : 1);
    }
}
