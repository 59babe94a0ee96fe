namespace Ridar;

/// <summary>
/// Callbacks that may let something go on or stop it, the highest priority first. Each is handed the hook and calls
/// <see cref="resume"/> or <see cref="halt"/> once, at once or later.
/// </summary>
public sealed class Hook
{
    readonly List<(Action<Hook> Callback, int Priority)> _hooks = [];
    Queue<Action<Hook>> _runHooks = [];
    Action<bool>? _callback;

    public void add(Action<Hook> hook, int priority) => _hooks.Add((hook, priority));

    public void remove(Action<Hook> hook)
    {
        int at = _hooks.FindIndex(h => h.Callback == hook);
        if (at >= 0)
            _hooks.RemoveAt(at);
    }

    /// <summary>Asks them all; true when every one let it go on. A new run takes the place of one under way.</summary>
    public void run(Action<bool> callback)
    {
        _callback = callback;
        _runHooks = new(_hooks.OrderByDescending(h => h.Priority).Select(h => h.Callback));
        resume();
    }

    public void run(Action? onComplete, Action? onHalt) => run(goOn => (goOn ? onComplete : onHalt)?.Invoke());

    public void resume()
    {
        if (_runHooks.TryDequeue(out Action<Hook>? next))
            next(this);
        else
            _callback?.Invoke(true);
    }

    public void halt() => _callback?.Invoke(false);
}
