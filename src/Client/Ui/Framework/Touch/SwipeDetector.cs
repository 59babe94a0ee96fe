namespace Ridar;

/// <summary>Tells how a finger, or the mouse, is dragged over an area. What a swipe means, the listener decides.</summary>
public sealed class SwipeDetector : Component, IPointerDrag
{
    bool _dragged;

    /// <summary>With every movement.</summary>
    public event Action<Pointer>? onSwipe;

    /// <summary>It was let go of.</summary>
    public event Action<Pointer>? onPointerExit;

    public void OnDragBegin(Pointer pointer) => _dragged = true;

    public void OnDrag(Pointer pointer) => onSwipe?.Invoke(pointer);

    public void OnDragEnd(Pointer pointer)
    {
        if (!_dragged)
            return;
        _dragged = false;
        onPointerExit?.Invoke(pointer);
    }

    protected override void OnDisable() => _dragged = false;
}
