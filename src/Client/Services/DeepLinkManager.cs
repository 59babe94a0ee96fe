namespace Ridar;

/// <summary>
/// Acts on what comes from outside (<see cref="RunParameters"/>), one thing at a time. What comes while the player isn't free to follow waits
/// until they are.
/// </summary>
public abstract class DeepLinkManager : Lasting<DeepLinkManager>
{
    /// <summary>Whose value is the key of a window.</summary>
    public const string OpenModalKey = "openModal";

    const float DefaultHandleCooldown = 1;

    readonly Threader _runningParameters = new();

    /// <summary>What was dispatched, and when: the same comes twice when a link is tapped twice.</summary>
    readonly Dictionary<string, double> _recentlyHandledNotifs = [];

    double _lastDispatch = double.MinValue;

    /// <summary>What a dispatch has started is over.</summary>
    public event Action? onRunParamsClear;

    /// <summary>Of the last dispatch, -1 before any: who comes back to the game by a link sees no advertisement first.</summary>
    public int lastDeepLinkFrame { get; private set; } = -1;

    static float Cooldown => Helpers.settingFloat("deeplink_cooldown", DefaultHandleCooldown);

    protected override void Settle()
    {
        RunParameters.OnRealTimeParams += invokeParams;
        RunParameters.OnRecievedParams += onRecievedParameters;
        Device.Paused += _recentlyHandledNotifs.Clear;
    }

    protected override void OnDestroy()
    {
        RunParameters.OnRealTimeParams -= invokeParams;
        RunParameters.OnRecievedParams -= onRecievedParameters;
        Device.Paused -= _recentlyHandledNotifs.Clear;
    }

    protected override void Update()
    {
        if (RunParameters.All.Count > 0 && isWaiting && _runningParameters.isThreadClear && Clock.Now - _lastDispatch > Cooldown && isPlayerFree)
            Dispatch(RunParameters.All);
    }

    /// <summary>Something is kept that could be acted on.</summary>
    public abstract bool isWaiting { get; }

    /// <summary>The player can be led somewhere now.</summary>
    public abstract bool isPlayerFree { get; }

    /// <summary>Acts on it now, or keeps it until the player is free.</summary>
    public void invokeParams(Map parameters)
    {
        if (isPlayerFree && _runningParameters.isThreadClear)
        {
            Dispatch(parameters);
            return;
        }
        RunParameters.Keep(New(parameters));
        TellWhenClear();
    }

    /// <summary>The same at a moment that is made for it. Ends when what it has started is over.</summary>
    public Task Follow(Map parameters)
    {
        var over = new TaskCompletionSource();
        onRunParamsClear += End;
        Dispatch(parameters);
        return over.Task;

        void End()
        {
            onRunParamsClear -= End;
            over.SetResult();
        }
    }

    public void claimWorkingThread() => _runningParameters.claim();

    public void releaseWorkingThread() => _runningParameters.release();

    void Dispatch(IReadOnlyDictionary<string, object?> parameters)
    {
        Map due = New(parameters);
        (_lastDispatch, lastDeepLinkFrame) = (Clock.Now, Clock.Frame);
        onRunParameters(due);
        foreach ((string key, object? value) in due)
            if (!RunParameters.All.ContainsKey(key)) // what is still kept has yet to be acted on
                _recentlyHandledNotifs[HandleKey(key, value)] = _lastDispatch;
    }

    /// <summary>Without what has just been acted on, which is kept no longer.</summary>
    Map New(IReadOnlyDictionary<string, object?> parameters)
    {
        Map all = [];
        foreach ((string key, object? value) in parameters.ToArray())
            if (_recentlyHandledNotifs.TryGetValue(HandleKey(key, value), out double handled) && Clock.Now - handled <= Cooldown)
                RunParameters.RemoveParam(key);
            else
                all[key] = value;
        return all;
    }

    static string HandleKey(string key, object? value) => $"{key}_{Values.Text(value)}";

    /// <summary>Acts on what it knows. Overrides call this last.</summary>
    protected virtual void onRunParameters(Map parameters) => TellWhenClear();

    void TellWhenClear()
    {
        if (_runningParameters.isThreadClear)
            onRunParamsClear?.Invoke();
        else
            _runningParameters.onThreadClear += handleParamThreadClear;
    }

    void handleParamThreadClear(Threader counter)
    {
        counter.onThreadClear -= handleParamThreadClear;
        onRunParamsClear?.Invoke();
    }

    /// <summary>A push message has arrived, and nobody has opened it yet.</summary>
    protected virtual void onRecievedParameters(Map parameters) { }
}
