using System.Numerics;

namespace Ridar;

/// <summary>Moves an object with a finger, and lets it glide on when the finger has gone.</summary>
public sealed class PanObject
{
    /// <summary>What is left of the speed after each frame, and the speed at which the object stands.</summary>
    const float Friction = 0.9f, Slowest = 0.5f;

    readonly SceneObject _panningTarget;
    Vector2 _last, _secondLast, _moment;
    double _lastTime = Clock.Now, _secondLastTime;
    bool _glides;

    public PanObject(SceneObject panningTarget, Vector2 initialPosition)
    {
        _panningTarget = panningTarget;
        addPoint(initialPosition);
    }

    public void addPoint(Vector2 point)
    {
        (_secondLast, _last) = (_last, point);
        (_secondLastTime, _lastTime) = (_lastTime, Clock.Now);
    }

    public void panTo(Vector2 position)
    {
        addPoint(position);
        _panningTarget.Position += (_last - _secondLast).AsVector3();
    }

    /// <summary>The finger has gone: the object keeps its last speed, and loses it bit by bit.</summary>
    public void applyMoment()
    {
        if (_last == _secondLast)
            return;
        float milliseconds = MathF.Max(1, (float)(_lastTime - _secondLastTime) * 1000);
        _moment = (_last - _secondLast) * (15 / milliseconds);
        if (!_glides)
            stepMoment();
    }

    void stepMoment()
    {
        _glides = Exists(_panningTarget);
        if (!_glides)
            return;
        _panningTarget.Position += _moment.AsVector3();
        _moment *= Friction;
        _glides = MathF.Abs(_moment.X) > Slowest || MathF.Abs(_moment.Y) > Slowest;
        if (_glides)
            Game.WaitOneFrame(stepMoment);
    }
}
