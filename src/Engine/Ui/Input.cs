using System.Numerics;

namespace Engine;

public enum PointerPhase { Down, Move, Up, Cancel }

/// <summary>
/// Where hosts hand over what the player does. Everything is kept until the next frame, whose first step is to dispatch it.
/// </summary>
public static class Input
{
    /// <summary>The mouse is pointer 0; fingers count from 1. Positions are pixels from the top left.</summary>
    public static void Pointer(int pointer, PointerPhase phase, Vector2 pixels) { }

    public static void Wheel(Vector2 pixels, Vector2 amount) { }

    public static void Press(Key key, bool control = false, bool shift = false) { }

    public static void Write(string text) { }

    internal static void Dispatch() { }
}
