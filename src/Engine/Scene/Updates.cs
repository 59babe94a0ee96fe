namespace Engine;

/// <summary>The components that want calls every frame, in the order in which they were enabled.</summary>
static class Updates
{
    static readonly List<Component> _starting = [], _updating = [], _stepping = [];
    static double _steppedTo;

    static Updates() => Statics.OnReset(() =>
    {
        _starting.Clear();
        _updating.Clear();
        _stepping.Clear();
        _steppedTo = 0;
    });

    /// <summary>Nobody is taken out: who no longer runs, or lies asleep, is left out by the next frame.</summary>
    public static void Add(Component component)
    {
        if (component.Wants.HasFlag(Calls.Start) && !component.HasStarted)
            _starting.Add(component);
        Add(_updating, component, Calls.Update);
        Add(_stepping, component, Calls.FixedStep);
    }

    public static void Run()
    {
        for (int i = 0; i < _starting.Count; i++) // what a start enables starts in the same frame
            if (_starting[i].IsRunning)
                _starting[i].TellStart();
        _starting.Clear();

        for (; _steppedTo + Clock.FixedDelta <= Clock.Now; _steppedTo += Clock.FixedDelta)
            Each(_stepping, Calls.FixedStep, static c => c.TellFixedStep());
        Each(_updating, Calls.Update, static c => c.TellUpdate());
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
