namespace Engine;

/// <summary>The components that want calls every frame, in the order in which they were enabled.</summary>
static class Updates
{
    static readonly List<Component?> starting = [], updating = [], stepping = [];
    static double steppedTo;

    static Updates() => Statics.OnReset(() =>
    {
        starting.Clear();
        updating.Clear();
        stepping.Clear();
        steppedTo = 0;
    });

    public static void Add(Component component)
    {
        if (component.Wants.HasFlag(Calls.Start))
            starting.Add(component);
        if (component.Wants.HasFlag(Calls.Update))
            updating.Add(component);
        if (component.Wants.HasFlag(Calls.FixedStep))
            stepping.Add(component);
    }

    public static void Remove(Component component)
    {
        if (component.Wants.HasFlag(Calls.Start))
            Forget(starting, component);
        if (component.Wants.HasFlag(Calls.Update))
            Forget(updating, component);
        if (component.Wants.HasFlag(Calls.FixedStep))
            Forget(stepping, component);
    }

    public static void Run()
    {
        for (int i = 0; i < starting.Count; i++) // what a start enables starts in the same frame
            starting[i]?.TellStart();
        starting.Clear();

        for (; steppedTo + Clock.FixedDelta <= Clock.Now; steppedTo += Clock.FixedDelta)
            Each(stepping, static c => c.TellFixedStep());
        Each(updating, static c => c.TellUpdate());
    }

    static void Each(List<Component?> list, Action<Component> call)
    {
        int count = list.Count, gaps = 0;
        for (int i = 0; i < count; i++)
        {
            if (list[i] is not { } component)
            {
                gaps++;
                continue;
            }
            try { call(component); }
            catch (Exception error) { Log.Error(error, component.ToString()); }
        }
        if (gaps > 0)
            list.RemoveAll(static c => c == null);
    }

    // A gap instead of a removal: the list may be running.
    static void Forget(List<Component?> list, Component component)
    {
        int i = list.IndexOf(component);
        if (i >= 0)
            list[i] = null;
    }
}
