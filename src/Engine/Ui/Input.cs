using System.Numerics;

namespace Engine;

public enum PointerPhase { Down, Move, Up, Cancel }

/// <summary>
/// Where hosts hand over what the player does. Everything is kept until the next frame, whose first step is to dispatch it.
/// </summary>
public static class Input
{
    enum Kind { Pointer, Wheel, Key, Text }

    readonly record struct Happening(Kind Kind, int Pointer, PointerPhase Phase, Vector2 Pixels, Vector2 Amount, KeyPress Key, string Text);

    /// <summary>A pointer that no window has.</summary>
    const int NoFinger = 100;

    static readonly List<Pointer> _pointers = [], _known = [];
    static List<Happening> _queue = [], _taken = [];
    static SceneObject? _focus;

    static Input() => Statics.OnReset(() =>
    {
        _pointers.Clear();
        _known.Clear();
        _queue.Clear();
        _focus = null;
        ReleasedTime = double.NegativeInfinity;
        HeardTime = 0;
        Host = null;
        Back = null;
        KeyPressed = null;
        DragThreshold = 12;
    });

    /// <summary>Set by a host that has a window.</summary>
    public static IInputHost? Host { get; set; }

    /// <summary>Escape, or the back button of a phone: the game decides what it closes.</summary>
    public static event Action? Back;

    /// <summary>A key that nothing with the keyboard's attention has taken.</summary>
    public static event Action<KeyPress>? KeyPressed;

    /// <summary>How many units a pressed pointer may wander before it drags.</summary>
    public static float DragThreshold { get; set; } = 12;

    /// <summary>The mouse, if it was seen, and the fingers that are down or went up in this frame.</summary>
    public static IReadOnlyList<Pointer> Pointers => _pointers;

    /// <summary>The topmost object at a place in the world that a pointer would hit.</summary>
    public static SceneObject? ObjectAt(Vector2 point) => HitTest.At(point);

    /// <summary>What written text and keys go to: an object with an <see cref="IKeyboard"/>.</summary>
    public static SceneObject? Focus
    {
        get => _focus;
        set
        {
            if (_focus == value)
                return;
            SceneObject? left = _focus;
            _focus = value;
            Handlers.Tell(left, false, static (IKeyboard k, bool has) => k.OnFocus(has));
            if (_focus == value)
                Handlers.Tell(value, true, static (IKeyboard k, bool has) => k.OnFocus(has));
        }
    }

    /// <summary>The mouse is pointer 0; fingers count from 1. Positions are pixels from the top left.</summary>
    public static void Pointer(int pointer, PointerPhase phase, Vector2 pixels) =>
        _queue.Add(new(Kind.Pointer, pointer, phase, pixels, default, default, ""));

    /// <summary>Taps something in the next frame, as a finger on its middle would.</summary>
    public static void Tap(SceneObject o)
    {
        Vector2 middle = Screen.ToPixels(o.WorldRect.Center);
        Pointer(NoFinger, PointerPhase.Down, middle);
        Pointer(NoFinger, PointerPhase.Up, middle);
    }

    /// <summary>A turn of the wheel over that place, in steps; y is positive away from the player.</summary>
    public static void Wheel(Vector2 pixels, Vector2 amount) =>
        _queue.Add(new(Kind.Wheel, 0, default, pixels, amount, default, ""));

    public static void Press(Key key, bool control = false, bool shift = false) =>
        _queue.Add(new(Kind.Key, 0, default, default, default, new(key, control, shift), ""));

    public static void Write(string text) =>
        _queue.Add(new(Kind.Text, 0, default, default, default, default, text));

    /// <summary>When the player last did anything, on the unscaled clock.</summary>
    internal static double HeardTime { get; private set; }

    /// <summary>When a pointer was last let go of, on the unscaled clock.</summary>
    internal static double ReleasedTime { get; set; } = double.NegativeInfinity;

    internal static void Dispatch()
    {
        for (int i = _pointers.Count - 1; i >= 0; i--)
        {
            _pointers[i].BeginFrame();
            if (!_pointers[i].IsThere)
                _pointers.RemoveAt(i);
        }

        (_queue, _taken) = (_taken, _queue); // what handlers cause comes in the next frame
        if (_taken.Count > 0)
            HeardTime = Clock.Real;
        foreach (Happening what in _taken)
            try { Handle(what); }
            catch (Exception error) { Log.Error(error, "Input"); }
        _taken.Clear();

        foreach (Pointer pointer in _pointers)
        {
            pointer.Look();
            if (pointer.Wheel != default)
                pointer.Turn();
        }
        Pinch();
    }

    /// <summary>The object is switched off or destroyed: nothing that began on it goes on.</summary>
    internal static void Forget(SceneObject o)
    {
        foreach (Pointer pointer in _pointers)
            pointer.Forget(o);
        if (_focus == o)
            _focus = null;
    }

    static void Handle(in Happening what)
    {
        switch (what.Kind)
        {
            case Kind.Pointer:
                Pointer pointer = Find(what.Pointer);
                pointer.Position = Screen.ToWorld(what.Pixels);
                if (what.Phase is PointerPhase.Down)
                    pointer.Press();
                else if (what.Phase is not PointerPhase.Move)
                    pointer.Release(what.Phase is PointerPhase.Cancel);
                break;
            case Kind.Wheel:
                pointer = Find(what.Pointer);
                pointer.Position = Screen.ToWorld(what.Pixels);
                pointer.Wheel += what.Amount;
                break;
            case Kind.Key:
                if (_focus != null && Handlers.Any(_focus, what.Key, static (IKeyboard k, KeyPress key) => k.OnKey(key)))
                    break;
                if (what.Key.Key is Key.Escape)
                    Back?.Invoke();
                else if (what.Key.Key is not Key.Tab || !FocusRing.GoOn(back: what.Key.Shift))
                    KeyPressed?.Invoke(what.Key);
                break;
            case Kind.Text:
                Handlers.Tell(_focus, what.Text, static (IKeyboard k, string text) => k.OnWrite(text));
                break;
        }
    }

    static Pointer Find(int id)
    {
        Pointer? pointer = Find(_pointers, id);
        if (pointer != null)
            return pointer;
        pointer = Find(_known, id);
        if (pointer == null)
            _known.Add(pointer = new(id));
        pointer.IsThere = id == 0; // a finger is there from its press on
        _pointers.Add(pointer);
        return pointer;
    }

    static Pointer? Find(List<Pointer> all, int id)
    {
        foreach (Pointer pointer in all)
            if (pointer.Id == id)
                return pointer;
        return null;
    }

    static void Pinch()
    {
        for (int i = 0; i < _pointers.Count; i++)
            for (int j = i + 1; j < _pointers.Count; j++)
                if (_pointers[i].Pinched is { } target && target == _pointers[j].Pinched)
                {
                    Pinch(target, _pointers[i], _pointers[j]);
                    return;
                }
    }

    static void Pinch(SceneObject target, Pointer a, Pointer b)
    {
        if (a.Delta == default && b.Delta == default)
            return;
        a.CancelClick();
        b.CancelClick();
        float before = Vector2.Distance(a.Position - a.Delta, b.Position - b.Delta);
        var pinch = new Pinch((a.Position + b.Position) / 2, before, Vector2.Distance(a.Position, b.Position));
        Handlers.Tell(target, pinch, static (IPointerPinch h, Pinch p) => h.OnPinch(p));
    }
}
