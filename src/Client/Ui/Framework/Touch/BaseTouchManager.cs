using System.Numerics;

namespace Ridar;

/// <summary>The base of what follows one finger, or the mouse, from frame to frame, and how much two fingers or the wheel zoom.</summary>
public abstract class BaseTouchManager : MonoStateMachine
{
    protected Touch? _currentTouch, _lastTouch;

    /// <summary>Where the pinch began that is under way.</summary>
    protected Vector2? _zoomLocation;

    /// <summary>How far the fingers went apart in this frame, or the steps of the wheel.</summary>
    public float zoomSpeed { get; private set; }

    /// <summary>Whether anything of the screens lies below the mouse or a finger.</summary>
    public static bool IsPointerOverGameObject
    {
        get
        {
            foreach (Pointer pointer in Input.Pointers)
                if (pointer.Over != null)
                    return true;
            return false;
        }
    }

    protected virtual void service()
    {
        zoomSpeed = 0;
        Pointer? first = null, second = null;
        int count = 0;
        foreach (Pointer pointer in Input.Pointers)
        {
            if (pointer.Wheel.Y != 0)
                zoomSpeed = pointer.Wheel.Y;
            if (!pointer.IsDown)
                continue;
            count++;
            if (first == null)
                first = pointer;
            else
                second ??= pointer;
        }
        if (count == 2)
        {
            zoomSpeed = Vector2.Distance(first!.Position, second!.Position) - Vector2.Distance(first.Position - first.Delta, second.Position - second.Delta);
            _zoomLocation ??= (first.Position + second.Position) / 2;
            return;
        }
        _zoomLocation = null;
        if (first == null)
        {
            _lastTouch = _currentTouch ?? _lastTouch;
            _currentTouch = null;
        }
        else if (_currentTouch == null)
            _currentTouch = new(first.Position);
        else
            _currentTouch.UpdateTouch(Clock.RealDelta, first.Position);
    }

    protected override void Update()
    {
        service();
        base.Update();
    }

    /// <summary>One press, from its beginning to its end.</summary>
    public sealed class Touch(Vector2 position)
    {
        public enum TouchType { Tap = 0, Drag = 1 }

        const float Still = 0.1f;

        public TouchType touchType { get; private set; }
        public Vector2 origin { get; } = position;
        public Vector2 position { get; private set; } = position;
        public Vector2 previousPosition { get; private set; } = position;

        /// <summary>The length of the way that it went.</summary>
        public float distance { get; private set; }

        /// <summary>In seconds.</summary>
        public float duration { get; private set; }
        public Vector2 delta => position - origin;
        public Vector2 updateDelta => position - previousPosition;

        /// <summary>Units a second.</summary>
        public float movementSpeed => duration > 0 ? distance / duration : 0;

        public void UpdateTouch(float increment, Vector2 to)
        {
            duration += increment;
            distance += Vector2.Distance(position, to);
            (previousPosition, position) = (position, to);
            if (Vector2.Distance(origin, to) > Still)
                touchType = TouchType.Drag;
        }
    }
}
