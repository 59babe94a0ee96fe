/*
 * Carries a key and its modifiers through Input's queue to IKeyboard.OnKey or Input.KeyPressed.
 */
namespace Engine;

public readonly record struct KeyPress(Key Key, bool Control = false, bool Shift = false);
