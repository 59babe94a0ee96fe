namespace Ridar;

/// <summary>
/// Shows something of the player's data and follows it, at most once a frame. While rewards are on their way, those that may be
/// held wait, so that no number changes before its coins have arrived.
/// </summary>
public abstract class MonoShared : Component
{
    static int _PauseCount;

    /// <summary>Whether it follows its data; otherwise others say what it shows.</summary>
    [Field] protected bool _listenForUpdates = true;

    /// <summary>Whether <see cref="PauseUpdates"/> holds it.</summary>
    [Field] bool _isPausable;
    [Field] bool _initializeOnAwake;

    bool _hasDirtyData, _listening;
    VexmorRowSet[] _followed = [];

    static MonoShared() => Statics.OnReset(() => _PauseCount = 0);

    public static bool AreUpdatesPaused => _PauseCount > 0;

    /// <summary>It knows what to show.</summary>
    public bool hasBeenInitialized { get; private set; }

    /// <summary>Held now.</summary>
    protected bool IsPaused => _isPausable && AreUpdatesPaused;

    /// <summary>Holds them until the returned action is called, or so many seconds are over (0 or less: no limit). Pauses are counted.</summary>
    public static Action PauseUpdates(float autoRelease = 10)
    {
        _PauseCount++;
        return Release.Once(static () => _PauseCount--, autoRelease);
    }

    /// <summary>Overrides find their data first, then call this.</summary>
    public virtual void initialize()
    {
        hasBeenInitialized = true;
        UpdateListening();
    }

    /// <summary>The data has changed.</summary>
    public virtual void setDirtyData() => _hasDirtyData = true;

    public virtual void setDirtyData(object? obj) => setDirtyData();

    /// <summary>Whatever changes in these sets of the player's rows has to do with the data.</summary>
    protected virtual IEnumerable<VexmorRowSet> Followed => [];

    /// <summary>Begins and ends to watch the rest of the data.</summary>
    protected virtual void addListeners() { }

    protected virtual void removeListeners() { }

    /// <summary>Shows what the data says now.</summary>
    protected virtual void handleDirtyUpdate() { }

    /// <summary>To be called whenever something has changed that decides about it.</summary>
    protected void UpdateListening()
    {
        bool listens = IsRunning && hasBeenInitialized && _listenForUpdates;
        if (listens == _listening)
            return;
        _listening = listens;
        foreach (VexmorRowSet rows in _followed)
            rows.OnFrameAfterChange -= setDirtyData;
        _followed = listens ? [.. Followed] : [];
        foreach (VexmorRowSet rows in _followed)
            rows.OnFrameAfterChange += setDirtyData;
        if (listens)
        {
            addListeners();
            setDirtyData(); // something may have changed meanwhile
        }
        else
            removeListeners();
    }

    protected override void OnCreate()
    {
        if (_initializeOnAwake)
            initialize();
    }

    protected override void OnEnable() => UpdateListening();

    protected override void OnDisable() => UpdateListening();

    protected override void Update()
    {
        if (!_hasDirtyData || !_listening || IsPaused)
            return;
        _hasDirtyData = false;
        handleDirtyUpdate();
    }
}
