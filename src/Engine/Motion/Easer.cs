namespace Engine;

/// <summary>What a tween's time goes through: an easing, a curve or a function.</summary>
readonly record struct Easer(Ease Ease, float? Overshoot, float? Period, Curve? Curve, Func<float, float>? Function)
{
    public bool IsPlain => this == default;

    public float At(float t) => Curve != null ? Curve.At(t) : Function != null ? Function(t) : Ease.At(t, Overshoot, Period);
}
