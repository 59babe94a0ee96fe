namespace Engine;

/// <summary>The components that want calls every frame, in the order in which they were enabled.</summary>
static class Updates
{
    static readonly List<Component> starting = [], updating = [], stepping = [];
    static double steppedTo;

    static Updates() => Statics.OnReset(() =>
    {
        starting.Clear();
        updating.Clear();
        stepping.Clear();
        steppedTo = 0;
    });

    /// <summary>Nobody is taken out: who no longer runs, or lies asleep, is left out by the next frame.</summary>
    public static void Add(Component component)
    {
        if (component.Wants.HasFlag(Calls.Start) && !component.HasStarted)
            starting.Add(component);
        Add(updating, component, Calls.Update);
        Add(stepping, component, Calls.FixedStep);
    }

    public static void Run()
    {
        for (int i = 0; i < starting.Count; i++) // what a start enables starts in the same frame
            if (starting[i].IsRunning)
                starting[i].TellStart();
        starting.Clear();

        for (; steppedTo + Clock.FixedDelta <= Clock.Now; steppedTo += Clock.FixedDelta)
            Each(stepping, Calls.FixedStep, static c => c.TellFixedStep());
        Each(updating, Calls.Update, static c => c.TellUpdate());
    }

    static void Add(List<Component> list, Component component, Calls call)
    {
        if (!component.Wants.HasFlag(call) || component.Listed.HasFlag(call))
            return;
        component.Listed |= call;
        list.Add(component);
    }

    static void Each(List<Component> list, Calls kind, Action<Component> call)
    {
        int count = list.Count, kept = 0;
        for (int i = 0; i < count; i++)
        {
            Component component = list[i];
            if (!component.IsRunning || component.Object.IsAsleep)
            {
                component.Listed &= ~kind;
                continue;
            }
            list[kept++] = component;
            try { call(component); }
            catch (Exception error) { Log.Error(error, component.ToString()); }
        }
        list.RemoveRange(kept, count - kept);
    }
}
