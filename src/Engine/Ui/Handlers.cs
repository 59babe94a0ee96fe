namespace Engine;

/// <summary>Finds and calls the components that listen for a kind of event.</summary>
static class Handlers
{
    /// <summary>The object itself, or the nearest one above it, that has a running <typeparamref name="T"/>.</summary>
    public static SceneObject? Above<T>(SceneObject? o) where T : class
    {
        for (; o != null; o = o.Parent)
            for (int i = 0; i < o.Components.Count; i++)
                if (o.Components[i] is T and Component { IsRunning: true })
                    return o;
        return null;
    }

    public static void Tell<T, TWhat>(SceneObject? o, TWhat what, Action<T, TWhat> call) where T : class
    {
        for (int i = 0; i < o?.Components.Count && IsThere(o); i++)
            if (o.Components[i] is T handler and Component { IsRunning: true })
                try { call(handler, what); }
                catch (Exception error) { Log.Error(error, handler.ToString()!); }
    }

    /// <summary>Whether one of the object's handlers says yes; those after it are not asked.</summary>
    public static bool Any<T, TWhat>(SceneObject o, TWhat what, Func<T, TWhat, bool> ask) where T : class
    {
        for (int i = 0; i < o.Components.Count && IsThere(o); i++)
            if (o.Components[i] is T handler and Component { IsRunning: true })
                try
                {
                    if (ask(handler, what))
                        return true;
                }
                catch (Exception error) { Log.Error(error, handler.ToString()!); }
        return false;
    }

    static bool IsThere(SceneObject o) => o.IsLive && !o.IsDestroyed;
}
