using System.Collections;

namespace Ridar;

/// <summary>
/// Covers everything while the game gets something ready: opens, lets the work behind it run, and closes again when that is
/// done and the player has seen it for a moment. Subclasses give it its looks.
/// </summary>
public abstract partial class SharedLoadingScreen : Component
{
    public delegate void SharedLoadingScreenDelegate(SharedLoadingScreen screen);

    /// <summary>Seconds that it stays at least.</summary>
    [Field] float _minDisplayTime;
    [Field] CanvasManager.Layer _defaultCanvasLayer = CanvasManager.Layer.DoNotDestroy;

    AbstractLoadingController? _loadingController;
    Threader _loadingThreader = new();
    double? _openTime;

    public event SharedLoadingScreenDelegate? OnScreenWillOpen, OnScreenOpened, OnScreenWillClose, OnScreenClosed;

    /// <summary>The work behind the screen is done.</summary>
    public event SharedLoadingScreenDelegate? OnLoadComplete;

    public bool loadCompleted { get; private set; }
    internal bool isOpen => _openTime != null;

    /// <summary>The settings of its template.</summary>
    protected Map _prefabData { get; private set; } = [];

    /// <summary>Makes the screen of that key in the table "prefabs". It opens later.</summary>
    public static SharedLoadingScreen? Make(string prefabId, Action<SharedLoadingScreen>? initialization = null, Action<SharedLoadingScreen>? afterMake = null)
    {
        if (Helpers.CreatePrefab<SharedLoadingScreen>(prefabId) is not { } screen)
            return null;
        screen._prefabData = new(Helpers.GetPrefabData(prefabId) ?? []);
        screen.Object.Active = false;
        screen.reset();
        initialization?.Invoke(screen);
        screen.make();
        afterMake?.Invoke(screen);
        return screen;
    }

    public virtual void make() { }

    /// <summary>Names the work that the screen waits for; null when there is none. Without this call its load never completes.</summary>
    public virtual void initialize(AbstractLoadingController? loadingController)
    {
        reset();
        _loadingController = loadingController;
        _loadingThreader.onThreadClear += handleThreadClear;
        _loadingThreader.claim();
        if (_placementAd != null)
            _loadingThreader.claim();
    }

    public virtual void reset()
    {
        _loadingThreader.onThreadClear -= handleThreadClear;
        if (_loadingController != null)
            _loadingController.OnLoadingComplete -= handleLoadingComplete;
        _loadingController = null;
        _loadingThreader = new();
        loadCompleted = false;
        resetAd();
    }

    public void open(Action? onOpen = null)
    {
        Appear();
        Run(Steps());

        IEnumerator Steps()
        {
            yield return animateIn();
            yield return Wait.EndOfFrame;
            _openTime = Clock.Real;
            onOpen?.Invoke();
            handleOpenInternal();
        }
    }

    public void forceOpen()
    {
        Appear();
        _openTime = Clock.Real;
        openImmediate();
        handleOpenInternal();
    }

    void Appear()
    {
        Object.SetCanvasLayer(_defaultCanvasLayer);
        Object.MoveToFront();
        Object.Active = true;
        Object.GetOrAdd<Group>().TakesTaps = true;
        OnScreenWillOpen?.Invoke(this);
        AbstractInterOpenAdController.Instance?.claimDisableInterAdThread();
    }

    protected virtual void handleOpenInternal()
    {
        OnScreenOpened?.Invoke(this);
        begin();
    }

    /// <summary>Starts the work.</summary>
    internal void begin()
    {
        _loadingController?.OnLoadingScreenOpen();
        if (_loadingController is { loadingComplete: false })
            _loadingController.OnLoadingComplete += handleLoadingComplete;
        else
            handleLoadingComplete(_loadingController);
        if (_placementAd != null)
            Run(waitForAd());
    }

    protected virtual void handleLoadingComplete(AbstractLoadingController? controller)
    {
        if (controller != null)
            controller.OnLoadingComplete -= handleLoadingComplete;
        _loadingThreader.release();
    }

    void handleThreadClear(Threader threader)
    {
        threader.onThreadClear -= handleThreadClear;
        loadCompleted = true;
        OnLoadComplete?.Invoke(this);
    }

    /// <summary>Closes once it has been seen for long enough and the work is done.</summary>
    public void close(Action? onClosed = null)
    {
        Run(Steps());

        IEnumerator Steps()
        {
            yield return Wait.Until(() => _openTime != null);
            if (_openTime + _minDisplayTime > Clock.Real)
                yield return Wait.Seconds((float)(_openTime!.Value + _minDisplayTime - Clock.Real));
            OnScreenWillClose?.Invoke(this);
            if (_loadingController is { loadingComplete: false })
                yield return Wait.Until(() => loadCompleted);
            yield return Wait.EndOfFrame; // what was loaded has its first frame behind the screen
            yield return Wait.EndOfFrame;
            Object.GetOrAdd<Group>().TakesTaps = false; // what comes into view can be used
            yield return animateOut();
            yield return Wait.EndOfFrame;
            handleCloseInternal();
            onClosed?.Invoke(); // may open it again
        }
    }

    public void forceClose()
    {
        OnScreenWillClose?.Invoke(this);
        closeImmediate();
        handleCloseInternal();
    }

    protected virtual void handleCloseInternal()
    {
        _openTime = null;
        OnScreenClosed?.Invoke(this);
        Object.Active = false;
        AbstractInterOpenAdController.Instance?.releaseDisableInterAdThread();
    }

    /// <summary>The way in and the way out. Both run from when they were asked for.</summary>
    protected abstract Sequence animateIn();
    protected abstract Sequence animateOut();

    /// <summary>The looks at the end of each way, at once.</summary>
    protected abstract void openImmediate();
    protected abstract void closeImmediate();
}
