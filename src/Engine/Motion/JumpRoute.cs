/*
 * Adds a parabola for each hop to the straight way.
 */
using System.Numerics;

namespace Engine;

/// <summary>Hops that rise and fall like something thrown.</summary>
sealed class JumpRoute(float height, int jumps) : Route<Vector3>
{
    Vector3 _start, _end;

    public override void Begin(Vector3 start, Vector3 end) => (this._start, this._end) = (start, end);

    public override Vector3 At(float share)
    {
        // With 2 jumps, share 0.25 gives hop 0.5, the full height; share 1 wraps to 0.
        float hop = Math.Clamp(share, 0, 1) * jumps % 1;
        return Vector3.Lerp(_start, _end, share) + new Vector3(0, 4 * height * hop * (1 - hop), 0);
    }
}
