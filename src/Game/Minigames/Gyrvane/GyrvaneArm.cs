using System.Numerics;

namespace Ridar;

/// <summary>The arm that spins the wheel: the faster it is pulled down, the stronger. A tap does as well.</summary>
public sealed class GyrvaneArm : MonoStateMachine, IPointerDrag, IPointerClick
{
    /// <summary>How strong a pull is says the last second in which it moved. It can be held then for as long as the player likes.</summary>
    const float AtOnce = 1;

    /// <summary>What is seen of it.</summary>
    [Field] SceneObject _rotationArm;
    [Field] float _diffReductionFactor = 2, _minSpinValue = 20;

    readonly List<(double At, float Down)> _pulled = [];
    Vector2 _dragMousePosition;
    float _totalRotation;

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
        float down = (_dragMousePosition.Y - pointer.Position.Y) / _diffReductionFactor;
        _dragMousePosition = pointer.Position;
        _totalRotation += down;
        if (down != 0)
            _pulled.Add((Clock.Now, down));
        _rotationArm.Angles = new(Math.Clamp(_totalRotation, 0, 150), 0, 0);
    }

    void IPointerDrag.OnDragEnd(Pointer pointer)
    {
        Return();
        if (_totalRotation > _minSpinValue)
            onSpinRequested?.Invoke(Strength());
        else
            onDragCanceled?.Invoke();
    }

    void IPointerClick.OnPointerClick(Pointer pointer)
    {
        _rotationArm.Angles = new(100, 0, 0);
        Return();
        onSpinRequested?.Invoke(Strength());
    }

    float Strength() => _pulled.Where(part => part.At >= _pulled[^1].At - AtOnce).Sum(static part => part.Down);

    void Return() => _rotationArm.TurnTo(Vector3.Zero, 0.5f).Ease(Ease.OutBack);
}
