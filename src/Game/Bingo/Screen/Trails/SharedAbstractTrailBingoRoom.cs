using System.Numerics;

namespace Ridar;

/// <summary>Light that flies from one place of the room to another, and is gone when it gets there.</summary>
public abstract class SharedAbstractTrailBingoRoom : Component
{
    /// <summary>How far apart two places may lie in height and still count as level, and how far ways bend.</summary>
    const float Level = 35, Bend = 0.1f;

    /// <summary>What is seen flying.</summary>
    [Field] protected SceneObject _trailTransform;
    [Field] protected float _particleLifeTime = 0.25f;
    [Field] AnimationEase _easePreset = AnimationEase.EaseInOut2;

    protected Vector3 _startPos;
    protected SceneObject _endTransform = null!;
    protected Action? _callback;
    protected bool _hasOffset;

    /// <summary>Flies on a way that follows from where the two places lie. The sequence lasts as long as the flight.</summary>
    public virtual Sequence animateTrail(float duration) => new Sequence().Owner(this).Append(activateTrail).Append(createPath(duration)).Append(trailDone);

    /// <summary>Flies on a curve with these handles, as shares of the way.</summary>
    public virtual Sequence animateTrailCustom(float x1, float y1, float x2, float y2, float duration) =>
        new Sequence().Owner(this).Append(activateTrail).Append(createPathCustom(duration, x1, y1, x2, y2)).Append(trailDone);

    protected virtual void activateTrail() => _trailTransform.Active = true;

    protected virtual void trailDone()
    {
        _callback?.Invoke();
        Object.Destroy();
    }

    protected virtual Sequence createPath(float duration)
    {
        Vector3[] points = getPathPoints(_endTransform.WorldPosition with { Z = _startPos.Z }, _hasOffset);
        return new Sequence().Append(_trailTransform.FlyAlong([points[1], points[2], points[0]], duration).Ease(_easePreset));
    }

    protected virtual Sequence createPathCustom(float duration, float x1, float y1, float x2, float y2)
    {
        Vector3 end = _endTransform.WorldPosition with { Z = _startPos.Z }, way = end - _startPos;
        Vector3[] points = [_startPos + way * new Vector3(x1, y1, 0), _startPos + way * new Vector3(x2, y2, 0), end];
        return new Sequence().Append(_trailTransform.FlyAlong(points, duration).Ease(_easePreset));
    }

    /// <summary>The end, and the two handles of the way there.</summary>
    protected virtual Vector3[] getPathPoints(Vector3 endPos, bool hasOffset)
    {
        Vector3 s = _startPos, e = endPos;
        float d = Bend * Vector3.Distance(s, e), r = hasOffset ? Rng.Float(-d, d) : 0;
        if (MathF.Abs(e.Y - s.Y) < Level)
        {
            float ahead = e.X > s.X ? d : -d;
            return [e, s + new Vector3(ahead, d, 0), e + new Vector3(-ahead, d, 0)];
        }
        float midX = s.X + (e.X - s.X) / 2 + r, midY = s.Y + (e.Y - s.Y) / 2;
        return e.Y < s.Y ? [e, s with { X = midX }, e with { Y = midY }] : [e, s with { Y = midY }, e with { X = midX }];
    }
}
