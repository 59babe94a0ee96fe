using System.Numerics;

namespace Engine;

/// <summary>To and fro on each axis, less regular the more <paramref name="randomness"/> there is.</summary>
sealed class Shake(SceneObject of, Func<Vector3, Sway> way, Vector3 strength, float seconds, int vibrations, float randomness, bool fades)
    : Swing(of, way, seconds, vibrations)
{
    readonly int _seed = Rng.Int(0, int.MaxValue);

    protected override Vector3 Turn(int swing) =>
        strength * new Vector3(Side(swing, 0), Side(swing, 1), Side(swing, 2)) * (fades ? 1 - (swing - 1f) / Swings : 1);

    float Side(int swing, int axis)
    {
        float off = float.DegreesToRadians((Chance(swing, axis) / (float)uint.MaxValue * 2 - 1) * randomness);
        return (swing + Chance(0, axis)) % 2 == 0 ? MathF.Cos(off) : -MathF.Cos(off);
    }

    /// <summary>The same number each time it is asked for.</summary>
    uint Chance(int swing, int axis)
    {
        uint x = (uint)(_seed + swing * 374761393 + axis * 668265263);
        x = (x ^ x >> 13) * 1274126177;
        return x ^ x >> 16;
    }
}
