using System.Numerics;

namespace Engine;

/// <summary>Away from the start and back to it in ever smaller swings. The easing shapes each swing, not the whole.</summary>
abstract class SwingRoute(float seconds, int vibrations) : Route<Vector3>
{
    readonly int swings = Math.Max(2, (int)(vibrations * seconds));
    Vector3 start;

    protected int Swings => swings;

    public override void Begin(Vector3 start, Vector3 end) => this.start = start;

    /// <summary>How far away the swing of that number ends; the last one, at <see cref="Swings"/>, ends at the start.</summary>
    protected abstract Vector3 Turn(int swing);

    public override Vector3 At(float t, in Easer easer)
    {
        // Each swing takes a little longer than the one before: swing n ends at n (n + 1) parts of the whole.
        float parts = Math.Clamp(t, 0, 1) * swings * (swings + 1);
        int swing = Math.Min(swings, 1 + (int)((MathF.Sqrt(1 + 4 * parts) - 1) / 2));
        float from = swing * (swing - 1), share = (parts - from) / (2 * swing);
        Vector3 a = swing == 1 ? default : Turn(swing - 1), b = swing == swings ? default : Turn(swing);
        return start + Vector3.Lerp(a, b, easer.At(share));
    }

    protected override Vector3 At(float share) => throw new NotSupportedException();
}

/// <summary>A kick in one direction.</summary>
sealed class PunchRoute(Vector3 by, float seconds, int vibrations, float elasticity) : SwingRoute(seconds, vibrations)
{
    protected override Vector3 Turn(int swing) =>
        by * ((1 - (swing - 1f) / Swings) * (swing % 2 == 1 ? 1 : -elasticity));
}

/// <summary>To and fro on each axis, less regular the more <paramref name="randomness"/> there is.</summary>
sealed class ShakeRoute(Vector3 strength, float seconds, int vibrations, float randomness, bool fades) : SwingRoute(seconds, vibrations)
{
    readonly int seed = Rng.Int(0, int.MaxValue);

    protected override Vector3 Turn(int swing) =>
        strength * new Vector3(Side(swing, 0), Side(swing, 1), Side(swing, 2)) * (fades ? 1 - (swing - 1f) / Swings : 1);

    float Side(int swing, int axis)
    {
        uint random = (uint)HashCodeOf(seed, swing, axis);
        float off = (random / (float)uint.MaxValue * 2 - 1) * randomness * (MathF.PI / 180);
        return ((swing + HashCodeOf(seed, 0, axis)) & 1) == 0 ? MathF.Cos(off) : -MathF.Cos(off);
    }

    static int HashCodeOf(int seed, int swing, int axis)
    {
        uint x = (uint)(seed + swing * 374761393 + axis * 668265263);
        x = (x ^ x >> 13) * 1274126177;
        return (int)(x ^ x >> 16);
    }
}
