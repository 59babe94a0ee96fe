using System.Numerics;

namespace Engine;

/// <summary>
/// The mouse or a finger, as handlers get it. There is one for each, kept and reused, so read it while you are called.
/// All places are in world units.
/// </summary>
public sealed class Pointer
{
    readonly List<SceneObject> _entered = []; // the innermost first
    SceneObject? _pressed, _clicked, _draggable;
    Vector2 _last;

    internal Pointer(int id) => Id = id;

    /// <summary>0 for the mouse, fingers count from 1.</summary>
    public int Id { get; }

    public Vector2 Position { get; internal set; }

    /// <summary>How far it moved since the last frame or event.</summary>
    public Vector2 Delta { get; private set; }

    /// <summary>Where it was pressed.</summary>
    public Vector2 PressedAt { get; private set; }

    /// <summary>When it was pressed, on the unscaled clock.</summary>
    public double PressedTime { get; private set; }

    public bool IsDown { get; private set; }

    /// <summary>Pressed in this frame; it may be up again already.</summary>
    public bool WentDown { get; private set; }

    /// <summary>Let go of in this frame.</summary>
    public bool WentUp { get; private set; }

    /// <summary>The turn of the wheel in this frame, in steps; y is positive away from the player.</summary>
    public Vector2 Wheel { get; internal set; }

    /// <summary>What lies under it now.</summary>
    public SceneObject? Over { get; private set; }

    /// <summary>What it drags.</summary>
    public SceneObject? Dragged { get; private set; }

    /// <summary>The mouse over the window, or a finger on it.</summary>
    internal bool IsThere { get; set; }

    /// <summary>Where a pinch that this finger takes part in would go.</summary>
    internal SceneObject? Pinched { get; private set; }

    internal void BeginFrame()
    {
        WentDown = WentUp = false;
        Delta = Wheel = default;
    }

    /// <summary>Takes note of where the pointer and everything below it are by now.</summary>
    internal void Look()
    {
        Delta = Position - _last;
        _last = Position;
        Over = IsThere ? HitTest.At(Position) : null;
        Hover();
        if (IsDown && Delta != default)
            Drag();
    }

    internal void Press()
    {
        if (IsDown)
            Release(cancelled: true); // its end got lost
        _last = Position;
        IsThere = true;
        Look();
        if (Input.Focus is { } focus && Over?.IsWithin(focus) != true)
            Input.Focus = null;
        PressedAt = Position;
        PressedTime = Clock.Real;
        _clicked = Handlers.Above<IPointerClick>(Over);
        _draggable = Handlers.Above<IPointerDrag>(Over);
        Pinched = Handlers.Above<IPointerPinch>(Over);
        _pressed = Handlers.Above<IPointerPress>(Over);
        Handlers.Tell(_draggable, this, static (IPointerDrag h, Pointer p) => h.OnDragReady(p));
        IsDown = WentDown = true;
        Handlers.Tell(_pressed, this, static (IPointerPress h, Pointer p) => h.OnPointerPress(p));
    }

    internal void Release(bool cancelled)
    {
        if (IsDown)
        {
            Look();
            IsDown = false;
            WentUp = true;
            Input.ReleasedTime = Clock.Real;
            EndPress();
            if (!cancelled && _clicked != null && _clicked == Handlers.Above<IPointerClick>(Over))
                Handlers.Tell(_clicked, this, static (IPointerClick h, Pointer p) => h.OnPointerClick(p));
            if (!cancelled && Dragged != null)
                Handlers.Tell(Handlers.Above<IPointerDrop>(Over), this, static (IPointerDrop h, Pointer p) => h.OnDrop(p));
            Handlers.Tell(Dragged, this, static (IPointerDrag h, Pointer p) => h.OnDragEnd(p));
            _clicked = _draggable = Dragged = Pinched = null;
        }
        if (Id > 0 || cancelled)
        {
            IsThere = false;
            Over = null;
            Hover();
        }
    }

    internal void Turn()
    {
        SceneObject? taker = Handlers.Above<IPointerWheel>(Over);
        while (taker != null && !Handlers.Any(taker, this, static (IPointerWheel h, Pointer p) => h.OnWheel(p)))
            taker = Handlers.Above<IPointerWheel>(taker.Parent);
    }

    /// <summary>The press has served another purpose: it will click nothing, but may still drag.</summary>
    public void CancelClick()
    {
        _clicked = null;
        if (IsDown)
            EndPress();
        _pressed = null;
    }

    /// <summary>The object is switched off or destroyed.</summary>
    internal void Forget(SceneObject o)
    {
        _entered.Remove(o);
        Forget(ref _pressed);
        Forget(ref _clicked);
        Forget(ref _draggable);
        if (Over == o)
            Over = null;
        if (Dragged == o)
            Dragged = _draggable = null;
        if (Pinched == o)
            Pinched = null;

        void Forget(ref SceneObject? kept)
        {
            if (kept == o)
                kept = null;
        }
    }

    void EndPress()
    {
        SceneObject? was = _pressed;
        _pressed = null;
        Handlers.Tell(was, this, static (IPointerPress h, Pointer p) => h.OnPointerRelease(p));
    }

    void Drag()
    {
        if (Dragged == null)
        {
            if (Vector2.Distance(Position, PressedAt) < Input.DragThreshold)
                return;
            SceneObject? taker = _draggable;
            while (taker != null && !Handlers.Any(taker, this, static (IPointerDrag h, Pointer p) => h.TakesDrag(p)))
                taker = Handlers.Above<IPointerDrag>(taker.Parent);
            if (taker == null)
                return;
            Dragged = taker;
            _clicked = null;
            Handlers.Tell(Dragged, this, static (IPointerDrag h, Pointer p) => h.OnDragBegin(p));
            if (_pressed != taker)
                EndPress();
        }
        Handlers.Tell(Dragged, this, static (IPointerDrag h, Pointer p) => h.OnDrag(p));
    }

    void Hover()
    {
        for (int i = 0; i < _entered.Count; i++)
            if (Over == null || !Over.IsWithin(_entered[i]))
            {
                SceneObject left = _entered[i];
                _entered.RemoveAt(i--);
                Handlers.Tell(left, this, static (IPointerHover h, Pointer p) => h.OnPointerLeave(p));
            }
        for (SceneObject? at = Handlers.Above<IPointerHover>(Over); at != null; at = Handlers.Above<IPointerHover>(at.Parent))
            if (!_entered.Contains(at))
            {
                _entered.Add(at);
                Handlers.Tell(at, this, static (IPointerHover h, Pointer p) => h.OnPointerEnter(p));
            }
    }
}
