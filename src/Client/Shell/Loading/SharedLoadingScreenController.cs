namespace Ridar;

/// <summary>
/// Opens and closes loading screens, one at a time. As a component of the scene it says whether screens that were closed are
/// kept for the next time.
/// </summary>
public sealed class SharedLoadingScreenController : Component
{
    [Field] bool _cacheLoadingScreens;

    static readonly Dictionary<string, SharedLoadingScreen> _cachedLoadingScreenInstances = [];
    static SharedLoadingScreen? _liveLoadingScreen;
    static bool _closing;
    static Action? _afterClose;

    static SharedLoadingScreenController() => Statics.OnReset(() =>
    {
        _cachedLoadingScreenInstances.Clear();
        Singleton = null;
        _liveLoadingScreen = null;
        _closing = false;
        _afterClose = null;
    });

    public static SharedLoadingScreenController? Singleton { get; private set; }

    /// <summary>The screen that is open, opens or closes.</summary>
    public static SharedLoadingScreen? liveLoadingScreen => Exists(_liveLoadingScreen) ? _liveLoadingScreen : null;
    public static bool hasOpenScreen => liveLoadingScreen != null;

    protected override void OnCreate() => Singleton = this;

    /// <summary>
    /// Opens the screen of that key in the table "prefabs". The first action gives it its work
    /// (<see cref="SharedLoadingScreen.initialize"/>), the second runs when it covers everything, the third when the work is
    /// done. While another screen is up, that one takes over the work, so that nobody waits in vain.
    /// </summary>
    public static void ShowLoadingScreenPrefab(string loadingScreenPrefabKey, bool openImmediate = false,
        Action<SharedLoadingScreen>? loadingInit = null, Action? openComplete = null, Action? loadComplete = null)
    {
        if (_closing && hasOpenScreen)
        {
            _afterClose += () => ShowLoadingScreenPrefab(loadingScreenPrefabKey, openImmediate, loadingInit, openComplete, loadComplete);
            return;
        }
        if (liveLoadingScreen is { } live)
        {
            Log.Warning("Trying to open loading screen while one is already open in the loading screen system. It takes over the work of the other.");
            Join(live, loadingInit, openComplete, loadComplete);
            return;
        }
        bool caches = Exists(Singleton) && Singleton._cacheLoadingScreens;
        if (caches && _cachedLoadingScreenInstances.TryGetValue(loadingScreenPrefabKey, out SharedLoadingScreen? screen) && Exists(screen))
            loadingInit?.Invoke(screen);
        else if (SharedLoadingScreen.Make(loadingScreenPrefabKey, loadingInit) is { } made)
            screen = made;
        else
        {
            openComplete?.Invoke(); // nothing to see, but the way goes on
            loadComplete?.Invoke();
            return;
        }
        if (caches)
            _cachedLoadingScreenInstances[loadingScreenPrefabKey] = screen;
        _liveLoadingScreen = screen;
        WhenLoaded(screen, loadComplete);
        if (!openImmediate)
        {
            screen.open(openComplete);
            return;
        }
        screen.forceOpen();
        openComplete?.Invoke();
    }

    static void Join(SharedLoadingScreen live, Action<SharedLoadingScreen>? loadingInit, Action? openComplete, Action? loadComplete)
    {
        loadingInit?.Invoke(live);
        if (live.loadCompleted)
        {
            openComplete?.Invoke();
            loadComplete?.Invoke();
            return;
        }
        WhenLoaded(live, loadComplete);
        if (live.isOpen)
        {
            openComplete?.Invoke();
            if (loadingInit != null)
                live.begin();
            return;
        }
        live.OnScreenOpened += Opened;

        void Opened(SharedLoadingScreen screen)
        {
            screen.OnScreenOpened -= Opened;
            openComplete?.Invoke();
        }
    }

    static void WhenLoaded(SharedLoadingScreen screen, Action? loadComplete)
    {
        if (loadComplete != null)
            screen.OnLoadComplete += Loaded;

        void Loaded(SharedLoadingScreen loaded)
        {
            loaded.OnLoadComplete -= Loaded;
            loadComplete();
        }
    }

    /// <summary>Closes the screen that is up, as soon as its work is done; without one the action runs at once.</summary>
    public static void CloseLoadingScreen(Action? closeComplete = null)
    {
        if (liveLoadingScreen is not { } screen)
        {
            closeComplete?.Invoke();
            return;
        }
        _afterClose += closeComplete;
        if (_closing)
            return;
        _closing = true;
        screen.close(() =>
        {
            if (_cachedLoadingScreenInstances.ContainsValue(screen))
                screen.reset();
            else
                screen.Object.Destroy();
            _liveLoadingScreen = null;
            _closing = false;
            Action? then = _afterClose;
            _afterClose = null;
            then?.Invoke();
        });
    }
}
