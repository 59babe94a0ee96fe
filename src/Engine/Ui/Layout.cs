namespace Engine;

/// <summary>Brings sizes and places in line with what groups, fitters and their contents ask, once a frame.</summary>
public static class Layout
{
    /// <summary>After a frame in which something was laid out anew, when every rectangle has its final place.</summary>
    public static event Action? Settled;

    static Layout() => Statics.OnReset(() => Settled = null);

    /// <summary>The natural size of something on this object has changed.</summary>
    public static void Mark(SceneObject o) { }

    /// <summary>Lays out what is marked on and below an object at once, for those who need its size now.</summary>
    public static void Now(SceneObject o) { }

    internal static void Run() => Settled?.Invoke();
}
