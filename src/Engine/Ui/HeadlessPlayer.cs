using System.Numerics;

namespace Engine;

/// <summary>
/// Plays as a player would, through the same input as a window. What a player could not reach, because something covers
/// it or it lies off the screen, fails with a sentence that tells why.
/// </summary>
public static class HeadlessPlayer
{
    const int Finger = 1;
    const float Frame = 1 / 30f;

    public static void Tap(this HeadlessHost host, SceneObject o)
    {
        Vector2 place = PlaceOn(o);
        while (HitTest.At(place)?.GetAbove<Control>() is { IsSurprise: true })
            host.Step(); // a player sees first what comes up
        host.Tap(place);
    }

    public static void Tap(this HeadlessHost host, Vector2 place)
    {
        host.Hold(place, 0.1f);
        host.Run(0.1f); // nobody taps faster than ten times a second
    }

    /// <summary>A long press.</summary>
    public static void Hold(this HeadlessHost host, SceneObject o, float seconds) => host.Hold(PlaceOn(o), seconds);

    public static void Hold(this HeadlessHost host, Vector2 place, float seconds)
    {
        Touch(PointerPhase.Down, place);
        host.Run(seconds);
        Touch(PointerPhase.Up, place);
        host.Step();
    }

    public static void Drag(this HeadlessHost host, SceneObject from, SceneObject to, float seconds = 0.3f) =>
        host.Drag(PlaceOn(from), PlaceOn(to), seconds);

    public static void Drag(this HeadlessHost host, SceneObject from, Vector2 way, float seconds = 0.3f)
    {
        Vector2 place = PlaceOn(from);
        host.Drag(place, place + way, seconds);
    }

    public static void Drag(this HeadlessHost host, Vector2 from, Vector2 to, float seconds = 0.3f)
    {
        Touch(PointerPhase.Down, from);
        host.Step();
        for (float t = Frame; t < seconds; t += Frame)
        {
            Touch(PointerPhase.Move, Vector2.Lerp(from, to, t / seconds));
            host.Step();
        }
        Touch(PointerPhase.Move, to);
        host.Step();
        Touch(PointerPhase.Up, to);
        host.Step();
    }

    /// <summary>Two fingers around a place, their distance changing.</summary>
    public static void Pinch(this HeadlessHost host, Vector2 middle, float from, float to, float seconds = 0.3f)
    {
        Both(PointerPhase.Down, from);
        for (float t = Frame; t < seconds; t += Frame)
            Both(PointerPhase.Move, float.Lerp(from, to, t / seconds));
        Both(PointerPhase.Move, to);
        Both(PointerPhase.Up, to);

        void Both(PointerPhase phase, float distance)
        {
            Touch(phase, middle - new Vector2(distance / 2, 0));
            Touch(phase, middle + new Vector2(distance / 2, 0), Finger + 1);
            host.Step();
        }
    }

    /// <summary>Moves the mouse there.</summary>
    public static void Point(this HeadlessHost host, SceneObject o)
    {
        Input.Pointer(0, PointerPhase.Move, Screen.ToPixels(PlaceOn(o)));
        host.Step();
    }

    /// <summary>Turns the mouse's wheel there; y is positive away from the player.</summary>
    public static void Wheel(this HeadlessHost host, SceneObject o, float y, float x = 0)
    {
        Input.Wheel(Screen.ToPixels(PlaceOn(o)), new(x, y));
        host.Step();
    }

    public static void Press(this HeadlessHost host, Key key, bool control = false, bool shift = false)
    {
        Input.Press(key, control, shift);
        host.Step();
    }

    public static void Write(this HeadlessHost host, string text)
    {
        Input.Write(text);
        host.Step();
    }

    static void Touch(PointerPhase phase, Vector2 place, int finger = Finger) => Input.Pointer(finger, phase, Screen.ToPixels(place));

    /// <summary>A place where a tap reaches the object: its middle, or the first free one around it.</summary>
    static Vector2 PlaceOn(SceneObject o)
    {
        if (!Exists(o) || o.IsDestroyed || !o.IsLive)
            throw new InvalidOperationException($"'{o.Path}' cannot be tapped: it is {(o.IsDestroyed ? "destroyed" : "switched off")}.");

        ReadOnlySpan<float> parts = [0.5f, 0.25f, 0.75f, 0.05f, 0.95f];
        foreach (float y in parts)
            foreach (float x in parts)
            {
                Vector2 place = o.ToWorld(o.Rect.Min + o.Size * new Vector2(x, y));
                if (Scene.Root.Rect.Contains(place) && HitTest.At(place) is { } hit && Reaches(hit, o))
                    return place;
            }

        Vector2 middle = o.WorldRect.Center;
        throw new InvalidOperationException($"'{o.Path}' cannot be tapped: " + (
            !Scene.Root.Rect.Contains(middle) ? $"it lies off the screen, at {middle}." :
            HitTest.At(middle) is { } over ? $"'{over.Path}' takes what hits it." :
            "nothing there takes taps. Give it a graphic that catches the pointer."));
    }

    static bool Reaches(SceneObject hit, SceneObject o) =>
        hit.IsWithin(o) || o.IsWithin(hit) && Handlers.Above<IPointerClick>(hit) == Handlers.Above<IPointerClick>(o);
}
