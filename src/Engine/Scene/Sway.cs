using System.Numerics;

namespace Engine;

/// <summary>
/// What kicks, shakes and presses do to an object for a moment, on top of its own place, scale and angles. Those can change
/// meanwhile, and neither disturbs the other.
/// </summary>
readonly record struct Sway(Vector3 Position, Vector3 Scale, Vector3 Angles)
{
    /// <summary>What is left over of many small steps to and fro is none.</summary>
    const float Least = 1e-4f;

    public static Sway operator +(Sway a, Sway b) => new(Sum(a.Position, b.Position), Sum(a.Scale, b.Scale), Sum(a.Angles, b.Angles));

    public static Sway operator -(Sway a, Sway b) => new(a.Position - b.Position, a.Scale - b.Scale, a.Angles - b.Angles);

    static Vector3 Sum(Vector3 a, Vector3 b) => a + b is var sum && Vector3.Abs(sum) is { X: < Least, Y: < Least, Z: < Least } ? default : sum;
}
