namespace Engine;

// A component hears of a pointer by being one of these. An event goes to the object under the pointer, or else to the
// nearest object above it that has a handler of the kind.

public interface IPointerEnter { void OnPointerEnter(Pointer pointer); }
public interface IPointerLeave { void OnPointerLeave(Pointer pointer); }
public interface IPointerPress { void OnPointerPress(Pointer pointer); }

/// <summary>Told to whoever got the press, wherever the pointer is by then.</summary>
public interface IPointerRelease { void OnPointerRelease(Pointer pointer); }

/// <summary>Pressed and released on the same object, without a drag in between.</summary>
public interface IPointerClick { void OnPointerClick(Pointer pointer); }
