using System.Numerics;

namespace Engine;

public enum PointerPhase { Down, Move, Up, Cancel }

/// <summary>
/// Where hosts hand over what the player does. Everything is kept until the next frame, whose first step is to dispatch it.
/// </summary>
public static class Input
{
    /// <summary>Set by a host that has a window.</summary>
    public static IInputHost? Host { get; set; }

    /// <summary>Escape, or the back button of a phone: the game decides what it closes.</summary>
    public static event Action? Back;

    /// <summary>A key that no text field has taken.</summary>
    public static event Action<Key>? KeyPressed;

    static Input() => Statics.OnReset(() =>
    {
        Host = null;
        Back = null;
        KeyPressed = null;
    });

    /// <summary>The mouse is pointer 0; fingers count from 1. Positions are pixels from the top left.</summary>
    public static void Pointer(int pointer, PointerPhase phase, Vector2 pixels) { }

    /// <summary>A turn of the wheel over that place, in steps; y is positive away from the player.</summary>
    public static void Wheel(Vector2 pixels, Vector2 amount) { }

    public static void Press(Key key, bool control = false, bool shift = false)
    {
        if (key is Key.Escape)
            Back?.Invoke();
        else
            KeyPressed?.Invoke(key);
    }

    public static void Write(string text) { }

    internal static void Dispatch() { }
}
