using System.Numerics;

namespace Ridar;

/// <summary>The arm that spins the wheel: the faster it is pulled down, the stronger. A tap does as well.</summary>
public sealed class GyrvaneArm : MonoStateMachine, IPointerDrag, IPointerClick
{
    /// <summary>Seconds without a move after which the pointer is held still. A mouse always stands when its button is let go.</summary>
    const float Still = 0.15f;

    /// <summary>What is seen of it.</summary>
    [Field] SceneObject _rotationArm;
    [Field] float _diffReductionFactor = 2, _minSpinValue = 20;

    Vector2 _dragMousePosition;
    float _totalRotation, _forwardRotation;
    double _movedAt;
    int _cacheTime;

    public event Action? onDragCanceled;

    /// <summary>Gets how strong.</summary>
    public event Action<float>? onSpinRequested;

    void IPointerDrag.OnDragBegin(Pointer pointer)
    {
        _dragMousePosition = pointer.Position;
        (_totalRotation, _forwardRotation, _cacheTime) = (0, 0, 0);
    }

    void IPointerDrag.OnDrag(Pointer pointer)
    {
        if (pointer.Position != _dragMousePosition)
            _movedAt = Clock.Now;
        float down = (_dragMousePosition.Y - pointer.Position.Y) / _diffReductionFactor;
        _dragMousePosition = pointer.Position;
        _forwardRotation = down > 0 ? _forwardRotation + down : 0;
        _totalRotation += down;
        if (ServerTime.Now != _cacheTime)
            _forwardRotation = 0; // only what is pulled at once counts
        _cacheTime = ServerTime.Now;
        _rotationArm.Angles = new(Math.Clamp(_totalRotation, 0, 150), 0, 0);
    }

    void IPointerDrag.OnDragEnd(Pointer pointer)
    {
        bool moves = pointer.Position != _dragMousePosition || Clock.Now - _movedAt < Still;
        Return();
        if (moves && _forwardRotation > _minSpinValue)
            onSpinRequested?.Invoke(_forwardRotation);
        else
            onDragCanceled?.Invoke();
    }

    void IPointerClick.OnPointerClick(Pointer pointer)
    {
        _rotationArm.Angles = new(100, 0, 0);
        Return();
        onSpinRequested?.Invoke(_forwardRotation);
    }

    void Return() => _rotationArm.TurnTo(Vector3.Zero, 0.5f).Ease(Ease.OutBack);
}
