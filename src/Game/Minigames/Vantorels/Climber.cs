using System.Numerics;

namespace Ridar;

/// <summary>The player on the mountain. Goes from step to step, and falls down behind the summit.</summary>
public sealed class Climber : Component
{
    const float HopHeight = 26, FlashTime = 1;

    [Field] Image _picture;
    [Field] Particles _burst;
    [Field] Sound _climbSfx, _stopSfx, _fallSfx, _introSfx;
    [Field] float _tiltAngle = 12, _tiltTime = 0.1f;

    /// <summary>How it falls, seen from the summit: aside first, then out of the picture.</summary>
    [Field] Vector2 _firstFallPoint = new(110, 60), _finalFallPoint = new(330, -900);
    [Field] float _firstFallDuration = 0.25f, _fallDuration = 0.8f, _fallAngle = -400;

    /// <summary>Where it stands, from now on along with that.</summary>
    public void Stand(SceneObject place)
    {
        Object.WorldPosition = place.WorldPosition;
        Object.Angle = 0;
    }

    /// <summary>From place to place, each with a hop.</summary>
    /// <param name="onStep">A hop to that place of the list begins.</param>
    /// <param name="stops">It brakes at the end.</param>
    public Sequence Climb(IReadOnlyList<SceneObject> places, float stepTime, bool stops = true, Action<int>? onStep = null)
    {
        Sequence way = new Sequence().Owner(this).Append(() =>
        {
            _picture.DOFlashWhite(FlashTime);
            _burst.Restart();
        }).Append(Tilt(_tiltAngle));
        for (int i = 0; i < places.Count; i++)
        {
            int step = i;
            // The mountain may move meanwhile, so where a place is counts when the hop gets there.
            way.Append(() => onStep?.Invoke(step)).AppendSound(_climbSfx, pitch: 1 + 0.06f * i).Append(Hop(places[i], stepTime));
        }
        way.AppendSound(_stopSfx);
        return stops ? way.Append(Tilt(-_tiltAngle)) : way;
    }

    Tween Hop(SceneObject place, float seconds)
    {
        Vector3 from = default;
        float at = 0;
        return Tween.To(this, _ => at, (climber, share) =>
        {
            at = share;
            climber.Object.Position = Vector3.Lerp(from, climber.Of(place), share) + new Vector3(0, 4 * HopHeight * share * (1 - share), 0);
        }, 1, seconds).OnStart(() => from = Object.Position).Ease(Ease.InOutSine);
    }

    /// <summary>A place, seen from what the climber hangs in.</summary>
    Vector3 Of(SceneObject place) => new(Object.Parent!.ToLocal(place.WorldPosition.AsVector2()), 0);

    Sequence Tilt(float angle) => new Sequence().Append(Object.TurnTo(angle, _tiltTime)).Append(Object.TurnTo(0, _tiltTime));

    /// <summary>It sways in the wind of the summit before it loses its hold.</summary>
    public Sequence Teeter() => new Sequence().Owner(this).Append(Object.TurnTo(-15, 0.5f)).Append(Object.TurnTo(0, 0.5f));

    public Sequence Fall()
    {
        Vector3 summit = Object.Position;
        return new Sequence().Owner(this).AppendSound(_fallSfx)
            .Append(Object.MoveTo(summit + new Vector3(_firstFallPoint, 0), _firstFallDuration).Ease(Ease.OutQuad))
            .Join(Object.TurnTo(_fallAngle, _firstFallDuration + _fallDuration))
            .Insert(_firstFallDuration, Object.MoveTo(summit + new Vector3(_finalFallPoint, 0), _fallDuration).Ease(Ease.InQuad));
    }

    /// <summary>Comes back up to a place.</summary>
    public Sequence Return(SceneObject place, float seconds) => new Sequence().Owner(this)
        .Append(() => Object.Angle = 0).AppendSound(_introSfx).Append(Hop(place, seconds)).Append(Tilt(_tiltAngle));
}
