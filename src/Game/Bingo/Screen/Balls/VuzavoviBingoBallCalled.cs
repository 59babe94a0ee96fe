using System.Numerics;

namespace Ridar;

/// <summary>One of the called balls.</summary>
public sealed class VuzavoviBingoBallCalled : MonoVuzavovi
{
    const float MoveTime = 0.5f, SmallestWithLetter = 110;

    [Field] BingoBall _ball;
    [Field] Group _canvasGroup;

    /// <summary>The last one that is seen is about to leave.</summary>
    [Field] float _lastBallAlpha = 0.3f;

    static float Speed => BingoGameInfo.FastMode ? 5 : 1;

    protected override void OnCreate()
    {
        base.OnCreate();
        Object.Scale = default;
    }

    /// <param name="look">In place of the colour of its column.</param>
    public void setupCalledBall(int number, Picture? look) => (_ball.Number, _ball.Look) = (number, look);

    public void animateIn(SceneObject place)
    {
        Tweens.Kill(Object);
        Tweens.Kill(_canvasGroup);
        Object.Offset = place.Offset;
        (_canvasGroup.Alpha, Object.Scale) = (1, default);
    }

    public void animateToNewPosition(SceneObject place)
    {
        Object.OffsetTo(place.Offset, MoveTime).Speed(Speed);
        Object.ScaleTo(FitTo(place), MoveTime).Ease(Object.Scale == default ? Ease.OutBack : Ease.OutQuad).Speed(Speed);
    }

    public void animateOut() => _canvasGroup.FadeTo(0, MoveTime).Speed(Speed);

    public void animateLastBall() => _canvasGroup.FadeTo(_lastBallAlpha, MoveTime);

    /// <summary>The places have moved.</summary>
    internal void stay(SceneObject place)
    {
        Tweens.Kill(Object);
        (Object.Offset, Object.Scale) = (place.Offset, FitTo(place));
    }

    /// <summary>How large it is there. A small one shows just its number.</summary>
    Vector3 FitTo(SceneObject place)
    {
        _ball.ShowLetter(place.Size.X >= SmallestWithLetter);
        return new(place.Size.X / Object.Size.X);
    }
}
