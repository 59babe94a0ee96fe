namespace Engine;

// A component hears of the mouse and of fingers by being one of these. What happens on an object goes to it or else to
// the nearest object above it that has a handler of the kind, there to all its handlers. An object that is switched off
// or destroyed half way hears nothing more, so a component ends what it began in its OnDisable.

/// <summary>The pointer is over the object or anything below it.</summary>
public interface IPointerHover
{
    void OnPointerEnter(Pointer pointer) { }
    void OnPointerLeave(Pointer pointer) { }
}

public interface IPointerPress
{
    void OnPointerPress(Pointer pointer) { }

    /// <summary>The press is over: let go of anywhere, or turned into the drag of something else.</summary>
    void OnPointerRelease(Pointer pointer) { }
}

/// <summary>Pressed and let go of on the same object, without a drag in between.</summary>
public interface IPointerClick
{
    void OnPointerClick(Pointer pointer);
}

/// <summary>A pressed pointer moved further than <see cref="Input.DragThreshold"/>.</summary>
public interface IPointerDrag
{
    /// <summary>Pressed where a drag of this may follow, before anything is told of the press.</summary>
    void OnDragReady(Pointer pointer) { }

    /// <summary>Asked before a drag begins; who says no leaves it to the next one above.</summary>
    bool TakesDrag(Pointer pointer) => true;

    void OnDragBegin(Pointer pointer) { }
    void OnDrag(Pointer pointer) { }
    void OnDragEnd(Pointer pointer) { }
}

/// <summary>Something was dragged here and let go of; <see cref="Pointer.Dragged"/> tells what.</summary>
public interface IPointerDrop
{
    void OnDrop(Pointer pointer);
}

/// <summary>Two fingers pressed on the object, or on things below it, moved.</summary>
public interface IPointerPinch
{
    void OnPinch(Pinch pinch);
}

public interface IPointerWheel
{
    /// <summary>Who has no use for <see cref="Pointer.Wheel"/> says no, and the next one above is asked.</summary>
    bool OnWheel(Pointer pointer);
}
