/*
 * Moves the game from one context to the next, each made from a template and parented to the Game
 * object. loadContext leaves the target, its data and the follow-up action in static fields, lets
 * the old context unload and loads the scene again. The Game of the new scene finds them in Start
 * and enters the target through toContext. Only the first run goes through BootStrap and takes the
 * initial context. Called directly, toContext swaps contexts within the scene.
 */
namespace Ridar;

public sealed partial class Game
{
    /// <summary>How long the last change of context took.</summary>
    public readonly record struct ContextLoadInfo(string fromContext, string toContext, float loadTime);

    [Field] List<Template> _contexts = [];
    [Field] string _initialContext = Constants.Contexts.Welcome;

    /// <summary>
    /// Counts the Game objects created since the last reset; 1 marks the first run.
    /// </summary>
    static int _RunCount;
    /// <summary>
    /// Static, like the fields around it, because the Game instance doesn't outlast the scene load
    /// between loadContext and ready.
    /// </summary>
    static string? _ReloadContext;
    static Action? _ReloadAndThen;
    static string _FromContext = "";
    /// <summary>
    /// Clock.Real at the start of the change being timed; negative while none is.
    /// </summary>
    static double _contextLoadStart = -1;
    static Context.IContextData? _nextContextData;

    readonly Dictionary<string, Template> _contextPrefabMap = [];
    Context? _context;

    /// <summary>A change of context begins.</summary>
    public static event Action? OnBeforeSceneReload;

    /// <summary>After a change, when the action that was to follow it has run.</summary>
    public static event Action? OnAfterSceneReload;

    /// <summary>A new context was entered: the old one's object, if there was one, and the new one's.</summary>
    public static event Action<SceneObject?, SceneObject>? OnContextChange;

    public static Game? Singleton { get; private set; }
    public static Context? Context => Singleton?._context;
    public static string? CurrentContext { get; private set; }
    public static ContextLoadInfo LastContextChangeInfo { get; private set; }

    protected override void OnCreate()
    {
        Singleton = this;
        _RunCount++;
        // The key is what follows the last slash: "a/b/Lobby" gives "Lobby", and a name without a
        // slash is kept whole, as -1 + 1 is 0. Two templates with the same key make Add throw.
        foreach (Template context in _contexts)
            _contextPrefabMap.Add(context.Name[(context.Name.LastIndexOf('/') + 1)..], context);
    }

    protected override void Start()
    {
        if (_RunCount == 1)
        {
            _ = new BootStrap(ready);
            return;
        }
        ready();
        if (_ReloadAndThen != null)
            WaitOneFrame(AfterReload);
    }

    static void AfterReload()
    {
        // Cleared before the call, so an action that itself calls loadContext keeps the follow-up
        // it sets there.
        Action? then = _ReloadAndThen;
        _ReloadAndThen = null;
        then?.Invoke();
        OnAfterSceneReload?.Invoke();
    }

    void ready()
    {
        Helpers.Log("Bootstrap Completed!");
        if (_contexts.Count == 0)
        {
            Log.Error("NO CONTEXTS HAVE BEEN CONFIGURED!");
            return;
        }
        string target = _RunCount == 1 ? _initialContext : _ReloadContext!;
        Helpers.Log($"Going to context: {target}");
        toContext(target);
        Helpers.Log("Done Context Swap");
    }

    /// <summary>
    /// Leaves the present context for another, handing it a record; the action runs when the new one was entered. The scene
    /// is made anew in between, so nothing of the old context stays.
    /// </summary>
    public static void loadContext(string toContext, Context.IContextData? contextData = null, Action? onAfterLoad = null)
    {
        // Checked before any field changes, so an unknown name leaves the present context running.
        if (Singleton is not { } game || !game._contextPrefabMap.ContainsKey(toContext))
        {
            Log.Error($"Error loading context: Cannot find context with name {toContext}");
            return;
        }
        _nextContextData = contextData;
        _FromContext = Exists(Context) ? Context.Object.Name : "Null";
        _ReloadContext = toContext;
        _ReloadAndThen = onAfterLoad;
        OnBeforeSceneReload?.Invoke();
        // The scene loads only when the context invokes this callback; an override that never does
        // so stops the change here.
        if (Exists(Context))
            Context.contextWillUnload(processContextReload);
        else
            processContextReload();
    }

    static void processContextReload()
    {
        // Taken after the old context has unloaded, so loadTime leaves that part out.
        _contextLoadStart = Clock.Real;
        Scene.Load("Game");
    }

    /// <summary>Makes that context the current one without a change of scene.</summary>
    public Context? toContext(string contextName)
    {
        if (!_contextPrefabMap.TryGetValue(contextName, out Template? template))
        {
            Log.Error($"Error loading context: Cannot find context with name {contextName}");
            return null;
        }
        // After a scene load the earlier start stands, so loadTime includes the load; a direct
        // call starts timing here.
        if (_contextLoadStart < 0)
            _contextLoadStart = Clock.Real;
        // Read before clearContext empties the field. After a scene load it is null, as the new
        // Game has no context yet.
        SceneObject? old = _context?.Object;
        clearContext();
        SceneObject made = template.Create();
        made.Name = contextName;
        _context = made.Get<Context>() ?? throw new InvalidOperationException($"The template of '{contextName}' has no Context on its root.");
        CurrentContext = contextName;
        made.SetParent(Object);
        handleNewContextLoad(old, _context);
        return _context;
    }

    public void clearContext()
    {
        if (Exists(_context))
            _context.Object.Destroy();
        _context = null;
    }

    static void handleNewContextLoad(SceneObject? old, Context context)
    {
        // Started at 100.0 and entered at 102.5, the change gets a loadTime of 2.5.
        LastContextChangeInfo = new(_FromContext, context.Object.Name, (float)(Clock.Real - _contextLoadStart));
        // Handed over before OnContextChange, so listeners find the data in place, then cleared so
        // that the next context doesn't inherit it.
        context.SetContextData(_nextContextData);
        _nextContextData = null;
        OnContextChange?.Invoke(old, context.Object);
        CrashReporter.SetCustomKey("Context", context.Object.Name);
        _contextLoadStart = -1;
    }

    /// <summary>
    /// Run by Reset. With the count back at 0, the next Game bootstraps again, and the events lose
    /// their subscribers.
    /// </summary>
    static void ResetContexts()
    {
        _RunCount = 0;
        _ReloadContext = CurrentContext = null;
        _ReloadAndThen = null;
        _FromContext = "";
        _contextLoadStart = -1;
        _nextContextData = null;
        Singleton = null;
        LastContextChangeInfo = default;
        OnBeforeSceneReload = OnAfterSceneReload = null;
        OnContextChange = null;
    }
}
