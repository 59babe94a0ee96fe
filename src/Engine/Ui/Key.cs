namespace Engine;

/// <summary>The keys that the game has a use for. Written text arrives separately.</summary>
public enum Key
{
    None, Escape, Enter, Tab, Space, Backspace, Delete, Left, Right, Up, Down, Home, End, PageUp, PageDown,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12, A, C, V, X, Y, Z, BackQuote,
}
