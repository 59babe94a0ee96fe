using System.Numerics;

namespace Ridar;

/// <summary>The arm that spins the wheel: the faster it is pulled down, the stronger. A tap does as well.</summary>
public sealed class GyrvaneArm : MonoStateMachine, IPointerDrag, IPointerClick
{
    /// <summary>Seconds without a move after which the pointer is held still. A mouse always stands when its button is let go.</summary>
    const float Still = 0.15f;

    /// <summary>Only what is pulled at once counts: in the last second, and since it was last pushed up.</summary>
    const float AtOnce = 1;

    /// <summary>What is seen of it.</summary>
    [Field] SceneObject _rotationArm;
    [Field] float _diffReductionFactor = 2, _minSpinValue = 20;

    readonly Queue<(double At, float Down)> _pulled = [];
    Vector2 _dragMousePosition;
    float _totalRotation;
    double _movedAt;

    public event Action? onDragCanceled;

    /// <summary>Gets how strong.</summary>
    public event Action<float>? onSpinRequested;

    void IPointerDrag.OnDragBegin(Pointer pointer)
    {
        _dragMousePosition = pointer.Position;
        _totalRotation = 0;
        _pulled.Clear();
    }

    void IPointerDrag.OnDrag(Pointer pointer)
    {
        if (pointer.Position != _dragMousePosition)
            _movedAt = Clock.Now;
        float down = (_dragMousePosition.Y - pointer.Position.Y) / _diffReductionFactor;
        _dragMousePosition = pointer.Position;
        _totalRotation += down;
        if (down < 0)
            _pulled.Clear();
        else
            _pulled.Enqueue((Clock.Now, down));
        _rotationArm.Angles = new(Math.Clamp(_totalRotation, 0, 150), 0, 0);
    }

    void IPointerDrag.OnDragEnd(Pointer pointer)
    {
        bool moves = pointer.Position != _dragMousePosition || Clock.Now - _movedAt < Still;
        Return();
        float strength = Strength();
        if (moves && strength > _minSpinValue)
            onSpinRequested?.Invoke(strength);
        else
            onDragCanceled?.Invoke();
    }

    void IPointerClick.OnPointerClick(Pointer pointer)
    {
        _rotationArm.Angles = new(100, 0, 0);
        Return();
        onSpinRequested?.Invoke(Strength());
    }

    float Strength() => _pulled.Where(static part => part.At >= Clock.Now - AtOnce).Sum(static part => part.Down);

    void Return() => _rotationArm.TurnTo(Vector3.Zero, 0.5f).Ease(Ease.OutBack);
}
