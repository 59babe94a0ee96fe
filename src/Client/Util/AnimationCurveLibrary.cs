/*
 * Parses each text of keys into a curve once, when the class is first used, and gives tweens their
 * easing by looking the curve up under its ease. The extension lets a tween of the engine take an
 * ease directly, and passes the curve found on to the tween's own easing.
 */
namespace Ridar;

/// <summary>The curve behind each <see cref="AnimationEase"/>, from 0 to 1.</summary>
public static class AnimationCurveLibrary
{
    /// <summary>
    /// An ease's number is its place here, so the order must match the enum: EaseOut = 9 gets the
    /// tenth text, "0 0 2 2, 1 1 flat".
    /// </summary>
    static readonly Curve[] _curves =
    [
        .. new[]
        {
            "0 0 flat, 0.22 -0.12 flat, 0.62 1.14 flat, 0.82 0.96 flat, 1 1 flat", // draws back before it jumps
            "0 0 flat, 1 1 2 2",
            "0 0 flat, 0.38 0.5 flat, 0.62 0.5 flat, 1 1 flat", // rests half way
            "0 0 flat, 1 1 flat",
            "0 0 flat, 0.5 0.5 2.2 2.2, 1 1 flat",
            "0 0 flat, 0.5 0.5 3 3, 1 1 flat",
            "0 0 flat, 0.22 -0.05 flat, 0.74 1.06 flat, 1 1 flat",
            "0 0 flat, 0.12 0.03 flat, 0.28 -0.1 flat, 0.68 1.1 flat, 0.86 0.97 flat, 1 1 flat",
            "0 0 flat, 0.25 -0.25 flat, 0.6 1.28 flat, 0.8 0.92 flat, 1 1 flat",
            "0 0 2 2, 1 1 flat",
            "0 0 6 6, 0.28 1.22 flat, 0.52 0.91 flat, 0.76 1.04 flat, 1 1 flat",
            "0 0 4 4, 0.42 1.08 flat, 0.72 0.98 flat, 1 1 flat",
            "0 0 flat, 0.36 1 5.5 -2.75, 0.54 0.75 flat, 0.72 1 2.75 -1.4, 0.81 0.94 flat, 0.9 1 1.4 -0.6, 0.95 0.985 flat, 1 1 0.6 0", // falls and bounces
            "0 0 flat, 0.5 1 4 -1.6, 0.65 0.88 flat, 0.8 1 1.6 -0.6, 0.9 0.97 flat, 1 1 0.6 0",
        }.Select(static keys => Curve.Parse(keys)),
    ];

    /// <summary>
    /// A number past the last text throws.
    /// </summary>
    public static Curve GetCurve(AnimationEase ease) => _curves[(int)ease];

    extension<T>(T tween) where T : struct, ITween
    {
        public T Ease(AnimationEase ease) => tween.Ease(GetCurve(ease));
    }
}
