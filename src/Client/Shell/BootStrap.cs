/*
 * Queues the layers of the plan and runs them one after another. The constructor sets it going
 * through begin, getStarted and doNext, and each layer gets doNext as the callback that fetches
 * its successor. When the queue is empty, doNext calls the ready callback. A separate count of
 * layers, _threads, reaches zero when the last operations have ended too, and then sets Complete.
 * Static events and Singleton let other code follow the progress until a reset clears them.
 */
using System.Diagnostics;

namespace Ridar;

/// <summary>
/// Starts the game in thirteen layers of operations. Those of a layer run side by side; the next layer starts when all of
/// them have ended. The last layer is not waited for.
/// </summary>
public sealed partial class BootStrap
{
    public enum InternetRequirement { Optional = 0, Required = 1 }
    public enum AuthorityState { Disabled = 0, Optional = 1, Required = 2 }

    public delegate void BootstrapOperationDelegate(BootStrapLayer.Operation operation);

    static bool _inLobby;

    readonly Queue<BootStrapLayer> _layers = [];
    readonly List<BootStrapLayer.Operation> _activeOperations = [];
    readonly HashSet<BootStrapLayer.Operation> _completedOperations = [];
    readonly List<string> _times = [];
    readonly long _began = Stopwatch.GetTimestamp();
    Action? _ready;
    double _authTime;
    long _layerBegan;
    /// <summary>
    /// Layers with operations that have not ended, unlike layerCount, which drops as soon as a
    /// layer begins.
    /// </summary>
    int _threads;

    public static event Action? OnBegin;

    /// <summary>A layer is about to start.</summary>
    public static event Action? OnLayerComplete;

    /// <summary>Every operation has ended, those of the last layer too.</summary>
    public static event Action? OnComplete;

    /// <summary>The lobby answers taps for the first time.</summary>
    public static event Action? OnLobby;
    public static event Action<IReadOnlyList<BootStrapLayer.Operation>>? OnOperationsChanged;
    public static event BootstrapOperationDelegate? OnOperationStarted;
    public static event BootstrapOperationDelegate? OnOperationCompleted;

    static BootStrap() => Statics.OnReset(() =>
    {
        Complete = _inLobby = false;
        Singleton = null;
        OnBegin = OnLayerComplete = OnComplete = OnLobby = null;
        OnOperationsChanged = null;
        OnOperationStarted = OnOperationCompleted = null;
    });

    public static bool Complete { get; private set; }
    public static BootStrap? Singleton { get; private set; }

    /// <summary>Layers that have not begun.</summary>
    public int layerCount => _layers.Count;
    /// <summary>
    /// The live list, which OnOperationsChanged passes on as well; a handler that keeps it will see
    /// it change.
    /// </summary>
    public IReadOnlyList<BootStrapLayer.Operation> activeOperations => _activeOperations;

    public bool isCompleted(BootStrapLayer.Operation o) => _completedOperations.Contains(o);

    /// <summary>
    /// The first layer starts inside this constructor, and so does OnBegin: a handler has to be
    /// there beforehand or be added in a feature's Begin. Singleton is set first so that those
    /// features can reach it.
    /// </summary>
    public BootStrap(Action ready)
    {
        Singleton = this;
        _ready = ready;
        foreach (IStartsWithGame feature in Features.Of<IStartsWithGame>())
            feature.Begin();
        Device.KeepsAwake = true;
        ServerRequest.OnSocketError += onSocketError;
        Helpers.Log("Starting boot strap...");
        Helpers.Log($"Dev Mode: {Config.DevMode}");
        Helpers.Log($"Distribution Platform: {Config.DistributionPlatform}");
        Device.FrameRate = 30;
        begin();
    }

    /// <summary>
    /// Where the internet is optional, retry is not called and the player is not asked.
    /// </summary>
    static void onSocketError(Action retry)
    {
        if (Config.InternetRequirement == InternetRequirement.Required)
            ModalConnectionError.Make(retry);
    }

    void begin()
    {
        // The count is read before the layer joins the queue, so it runs from 0 to 12 for thirteen
        // layers; only the last, at 12, is not waited for.
        foreach (BootStrapLayer.Operation[] operations in BootStrapLayer.Plan)
            _layers.Enqueue(new(this, operations, waitedFor: _layers.Count < BootStrapLayer.Plan.Length - 1));
        _threads = _layers.Count;
        OnBegin?.Invoke();
        getStarted();
    }

    void getStarted()
    {
        // The dialog gets this method as its retry, so the check is repeated until there is a
        // connection.
        if (Config.InternetRequirement == InternetRequirement.Required && !Helpers.InternetAvailable)
            ModalConnectionError.Make(getStarted);
        else
            doNext();
    }

    void doNext()
    {
        Note();
        // The last layer calls back right after starting its operations, so the game gets ready
        // while those may still run.
        if (_layers.Count == 0)
        {
            Helpers.Log("All bootstrap layers complete");
            Log.Info($"Started in {Stopwatch.GetElapsedTime(_began).TotalMilliseconds:0} ms (layers: {string.Join(", ", _times)})");
            Action? then = _ready;
            _ready = null; // it belongs to the first scene, which goes
            then?.Invoke();
            return;
        }
        // Raised before the first layer too, but not after the last.
        OnLayerComplete?.Invoke();
        Helpers.Log($"Starting bootstrap layer ({_layers.Count} remaining)");
        _layerBegan = Stopwatch.GetTimestamp();
        _layers.Dequeue().run(doNext, afterLayerAsync);
    }

    void Note()
    {
        // Zero means that no layer has begun, as in the first call of doNext. For the last layer
        // the time covers only the starting of its operations.
        if (_layerBegan != 0)
            _times.Add($"{Stopwatch.GetElapsedTime(_layerBegan).TotalMilliseconds:0}");
    }

    /// <summary>Notes how long the player had to wait until there was something to play.</summary>
    public static void NoteLobby()
    {
        // Later visits to the lobby count for nothing until a reset.
        if (_inLobby)
            return;
        _inLobby = true;
        // Measured from the start of the process, so it includes the time before this object
        // existed, which _began leaves out.
        Log.Info($"The lobby answers taps {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds:0} ms after the launch.");
        OnLobby?.Invoke();
    }

    void afterLayerAsync()
    {
        // A layer calls doNext before this, so Complete becomes true only after the ready callback
        // has been called.
        if (--_threads > 0)
            return;
        Complete = true;
        OnComplete?.Invoke();
    }

    void Started(BootStrapLayer.Operation o)
    {
        _activeOperations.Add(o);
        OnOperationsChanged?.Invoke(_activeOperations);
        OnOperationStarted?.Invoke(o);
    }

    void Ended(BootStrapLayer.Operation o)
    {
        // The collections change before the events are raised, so a handler already finds the
        // operation completed.
        _activeOperations.Remove(o);
        _completedOperations.Add(o);
        OnOperationsChanged?.Invoke(_activeOperations);
        OnOperationCompleted?.Invoke(o);
    }
}
