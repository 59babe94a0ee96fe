namespace Engine;

/// <summary>Runs what belongs to somebody else: its failure is logged and stops nobody but itself.</summary>
static class Guard
{
    public static void Run(Action action)
    {
        try { action(); }
        catch (Exception error) { Log.Error(error); }
    }

    public static void Run<T>(Action<T>? action, T value)
    {
        try { action?.Invoke(value); }
        catch (Exception error) { Log.Error(error); }
    }

    public static void Run(SendOrPostCallback action, object? state)
    {
        try { action(state); }
        catch (Exception error) { Log.Error(error); }
    }
}
