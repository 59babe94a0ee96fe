/*
 * Writes a clip's value for a given time into one object: Following computes it from a track on
 * each call, while Stepping writes only when another step is reached.
 */
using System.Numerics;

namespace Engine;

/// <summary>One field of one object that a clip changes.</summary>
abstract class ClipTarget
{
    public abstract void Set(float time);

    /// <summary>
    /// Has to cover the same types as ClipLine.Flows: whatever isn't listed here is taken for a
    /// Color, and the cast of its writer would then fail.
    /// </summary>
    public static ClipTarget Follow(Type type, object owner, Delegate write, Track track) =>
        type == typeof(float) ? new Following<float>(owner, write, track, static v => v.X)
        : type == typeof(double) ? new Following<double>(owner, write, track, static v => v.X)
        : type == typeof(int) ? new Following<int>(owner, write, track, static v => (int)MathF.Round(v.X))
        : type == typeof(Vector2) ? new Following<Vector2>(owner, write, track, static v => v.AsVector2())
        : type == typeof(Vector3) ? new Following<Vector3>(owner, write, track, static v => v.AsVector3())
        : new Following<Color>(owner, write, track, static v => new(v.X, v.Y, v.Z, v.W));

    sealed class Following<T>(object owner, Delegate write, Track track, Func<Vector4, T> read) : ClipTarget
    {
        readonly Action<object, T> _write = (Action<object, T>)write;

        public override void Set(float time) => _write(owner, read(track.At(time)));
    }

    /// <summary>Values without anything between them; each is set when its time comes.</summary>
    public sealed class Stepping(object owner, Action<object, object?> write, (float Time, object? Value)[] steps) : ClipTarget
    {
        int _shown = -1;

        public override void Set(float time)
        {
            // Searches from the end, so time may also run backwards. With steps at 0, 0.5 and 1,
            // time 0.7 gives the second; a time before the first still gives the first.
            int now = steps.Length - 1;
            while (now > 0 && steps[now].Time > time)
                now--;
            if (now != _shown)
                write(owner, steps[_shown = now].Value);
        }
    }
}
