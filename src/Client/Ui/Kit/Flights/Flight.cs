using System.Numerics;

namespace Ridar;

/// <summary>
/// One thing on its way along a curve to a place that may move meanwhile, at an even pace. When the place is gone it flies on
/// to where that was last.
/// </summary>
sealed class Flight
{
    const int Samples = 12;

    readonly SceneObject _thing;
    readonly ScreenPosition _end;
    readonly Vector3 _origin;
    readonly Vector2 _handle1, _handle2;
    readonly float _lift;

    /// <summary>How long the way is up to each sample.</summary>
    readonly float[] _lengths = new float[Samples + 1];

    Vector3 _from, _to;
    float _share = -1;

    Flight(SceneObject thing, ScreenPosition end, Vector2 handle1, Vector2 handle2, float lift) =>
        (_thing, _end, _origin, _handle1, _handle2, _lift) = (thing, end, thing.WorldPosition, handle1, handle2, lift);

    /// <param name="lift">How much higher the handles are than they say.</param>
    public static Tween Start(SceneObject thing, float duration, object? end, Vector2 handle1, Vector2 handle2, float lift = 0) =>
        Tween.To(new Flight(thing, ScreenPosition.Create(end), handle1, handle2, lift), static _ => 0f, static (flight, share) => flight.Move(share), 1, duration).Owner(thing);

    void Move(float share)
    {
        bool begins = _share < 0;
        _share = share;
        Vector3 to = _end.position;
        if (begins)
            _from = _thing.WorldPosition;
        if (begins || to != _to)
        {
            _to = to;
            Measure();
        }
        _thing.WorldPosition = At(Time(share));
    }

    void Measure()
    {
        Vector3 before = _from;
        for (int i = 1; i <= Samples; i++)
        {
            Vector3 here = At((float)i / Samples);
            _lengths[i] = _lengths[i - 1] + Vector3.Distance(before, here);
            before = here;
        }
    }

    /// <summary>Where on the curve that share of the way ends.</summary>
    float Time(float share)
    {
        float way = share * _lengths[Samples];
        int next = 1;
        while (next < Samples && _lengths[next] < way)
            next++;
        float piece = _lengths[next] - _lengths[next - 1];
        return (next - 1 + (piece > 0 ? (way - _lengths[next - 1]) / piece : share)) / Samples;
    }

    Vector3 At(float t)
    {
        float rest = 1 - t;
        return rest * rest * rest * _from + 3 * rest * rest * t * Handle(_handle1) + 3 * rest * t * t * Handle(_handle2) + t * t * t * _to;
    }

    Vector3 Handle(Vector2 map) => new(_origin.X + map.X * (_to.X - _origin.X), _origin.Y + map.Y * (_to.Y - _origin.Y) + _lift, _origin.Z);
}
