namespace Ridar;

/// <summary>Finding, showing and waiting in the scene.</summary>
public static partial class Helpers
{
    /// <summary>
    /// An object that players can see. "Board/cells/2" starts at the top of the scene, "@Board/2" at an object of that name
    /// wherever it hangs, and "?/Panel/title" at the first Panel that has a title; numbers count children from 0.
    /// </summary>
    public static SceneObject? findByPath(string path)
    {
        if (path.StartsWith("?/"))
            return path[2..].Split('/', 2) is [var name, var rest] ? Live(Scene.Root, name).Select(o => Below(o, rest)).FirstOrDefault(Exists) : null;
        if (path.StartsWith('@'))
            return path[1..].Split('/', 2) is var parts && Live(Scene.Root, parts[0]).FirstOrDefault() is { } start
                ? parts.Length > 1 ? Below(start, parts[1]) : start
                : null;
        return path.Length == 0 ? null : Below(Scene.Root, path) is { IsLive: true } found ? found : Live(Scene.Root, path).FirstOrDefault();
    }

    /// <summary>The first object that players can see of a name, or of the names in a JSON list.</summary>
    public static SceneObject? FindByName(string name) => Json.ParseList(name) is { } names
        ? names.Select(static each => findByPath(Values.Text(each))).FirstOrDefault(Exists)
        : findByPath(name);

    static SceneObject? Below(SceneObject top, string path)
    {
        SceneObject? at = top;
        foreach (string part in path.Split('/'))
            at = at?.Find(part) ?? (int.TryParse(part, out int index) ? at?.Children.ElementAtOrDefault(index) : null);
        return at;
    }

    static IEnumerable<SceneObject> Live(SceneObject at, string name)
    {
        if (!at.IsLive)
            yield break;
        if (at.Name == name)
            yield return at;
        foreach (SceneObject child in at.Children)
            foreach (SceneObject found in Live(child, name))
                yield return found;
    }

    /// <summary>
    /// Moves the list around an object until it shows there. The callback comes once: then, when the player takes the list in hand
    /// before, or when the motion is killed.
    /// </summary>
    public static Tween ScrollToObject(SceneObject o, ScrollPlace place = ScrollPlace.Center, float duration = 1, Action? onComplete = null)
    {
        Tween motion = o.Parent?.GetAbove<ScrollView>()?.ScrollTo(o, place, duration) ?? default;
        if (motion.IsAlive)
            motion.OnEnd(onComplete);
        else
            onComplete?.Invoke();
        return motion;
    }

    /// <summary>Runs the callback after so many seconds of game time, unless the component has gone by then. While its object is switched off, it waits.</summary>
    public static void DelayedCallback(Component m, Action callback, float duration)
    {
        if (Exists(m))
            m.Run(Later());

        System.Collections.IEnumerator Later()
        {
            yield return Wait.Seconds(duration);
            callback();
        }
    }
}
