namespace Common;

public abstract partial class VexmorML
{
    bool _events, _eventsTemporarilyOff, _disposed;
    double _offProgress;

    /// <summary>The progress may have changed.</summary>
    public event Action<VexmorML>? onProgress;

    /// <summary>Seconds that at least lie between two notifications after the first; 0 passes each change on.</summary>
    public abstract float eventFrequency { get; set; }

    /// <summary>The list that a token belongs to.</summary>
    internal virtual VexmorML? Parent => null;
    internal bool IsWatching => _events && !_eventsTemporarilyOff && !_disposed;

    /// <summary>Begins to watch the rows that the rule reads. Only the first call counts.</summary>
    public void activateEvents(float eventFrequency)
    {
        if (_events)
            return;
        _events = true;
        this.eventFrequency = eventFrequency;
        addEventListeners();
        World.Watching(1);
    }

    /// <summary>Stops watching for good. Questions are answered still.</summary>
    public virtual void dispose()
    {
        if (_disposed)
            return;
        _disposed = true;
        if (!_events)
            return;
        if (!_eventsTemporarilyOff)
            removeEventListeners();
        World.Watching(-1);
    }

    protected internal virtual void addEventListeners() { }
    protected internal virtual void removeEventListeners() { }

    protected void sendProgress()
    {
        if (_disposed)
            return;
        onProgress?.Invoke(this);
        Parent?.sendProgress();
        if (eventFrequency <= 0 || Parent == null || _eventsTemporarilyOff || _disposed)
            return;
        // The first change was passed on at once. Until things are quiet again, looking now and then is cheaper than listening.
        _offProgress = progress();
        _eventsTemporarilyOff = true;
        removeEventListeners();
        World.Later(eventFrequency, afterTemporaryOff);
    }

    void afterTemporaryOff()
    {
        if (_disposed || Parent is { _disposed: true })
            return;
        double now = progress();
        if (now == _offProgress)
        {
            _eventsTemporarilyOff = false;
            addEventListeners();
            return;
        }
        _offProgress = now;
        World.Later(eventFrequency, afterTemporaryOff);
        onProgress?.Invoke(this);
        Parent?.sendProgress();
    }
}
