using System.Numerics;

namespace Engine;

/// <summary>Cubic Bezier curves in a row, travelled evenly: each is given by two handles and its end.</summary>
sealed class BezierRoute(Vector3[] points) : Route<Waypoint>
{
    const int Samples = 24;

    // How long the way is up to each sample.
    readonly float[] _lengths = new float[points.Length / 3 * Samples + 1];
    Vector3 _start;

    public override float? Length => _lengths[^1];

    public override void Begin(Waypoint start, Waypoint end)
    {
        this._start = start.Position;
        Vector3 before = this._start;
        for (int i = 1; i < _lengths.Length; i++)
        {
            Vector3 here = Point((float)i / Samples, out _);
            _lengths[i] = _lengths[i - 1] + Vector3.Distance(before, here);
            before = here;
        }
    }

    public override Waypoint At(float share)
    {
        float way = share * _lengths[^1];
        int next = Array.BinarySearch(_lengths, way);
        next = Math.Clamp(next < 0 ? ~next : next, 1, _lengths.Length - 1);
        float piece = _lengths[next] - _lengths[next - 1];
        // Beyond its ends, where an easing overshoots, the path goes straight on.
        float t = next - 1 + (piece > 0 ? (way - _lengths[next - 1]) / piece : 0);
        Vector3 place = Point(t / Samples, out Vector3 direction);
        return new(place, float.RadiansToDegrees(MathF.Atan2(direction.Y, direction.X)));
    }

    Vector3 Point(float t, out Vector3 direction)
    {
        int curve = Math.Clamp((int)t, 0, points.Length / 3 - 1);
        t -= curve;
        Vector3 a = curve == 0 ? _start : points[curve * 3 - 1], b = points[curve * 3], c = points[curve * 3 + 1], d = points[curve * 3 + 2];
        float inside = Math.Clamp(t, 0, 1), rest = 1 - inside;
        direction = 3 * (rest * rest * (b - a) + 2 * rest * inside * (c - b) + inside * inside * (d - c));
        if (direction.LengthSquared() < 1e-6f)
            direction = inside < 0.5f ? c - a : d - b; // a handle lies on its end
        return rest * rest * rest * a + 3 * rest * rest * inside * b + 3 * rest * inside * inside * c + inside * inside * inside * d + direction * (t - inside);
    }
}
