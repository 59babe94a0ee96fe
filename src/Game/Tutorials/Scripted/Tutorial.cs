namespace Ridar;

/// <summary>
/// A tutorial that designers write: a template in <c>tutorials</c>, called like its file, whose steps are played one after the other over the
/// live screens. A <see cref="TutorialPlayer"/> on a screen begins it.
/// <code>
/// &lt;object name="first_gift"&gt;&lt;Tutorial&gt;&lt;steps&gt;
///   &lt;Dialog dialogPrefab="tutorials/Dialog"&gt;&lt;dialogs&gt;&lt;add text="A gift for you!"/&gt;&lt;/dialogs&gt;&lt;/Dialog&gt;
///   &lt;Tapigator prefab="tutorials/Pointer"&gt;&lt;steps&gt;&lt;add pathString="?/ModalLobby/content/daily"/&gt;&lt;/steps&gt;&lt;/Tapigator&gt;
/// &lt;/steps&gt;&lt;/Tutorial&gt;&lt;/object&gt;
/// </code>
/// While it runs there are no advertisements, and the back key leaves it. Whatever its steps have put on the screen goes with it; only who
/// speaks stays after the last step, unless a Dialog says clearingMode="clear".
/// </summary>
public sealed class Tutorial : Component
{
    readonly Dictionary<string, object> _objectCache = [];
    Action<bool>? _onComplete;
    Action? _pauses;
    TypeRow? _tRow;
    bool _serverLogScheduled;

    [Field] public List<TutorialStep> steps { get; private set; } = [];

    /// <summary>The server has let it begin.</summary>
    public event Action? onTutorialStarted;

    public event Action? onTutorialStepFinished, onTutorialPaused, onTutorialResumed;

    public bool isPlaying { get; private set; }
    public bool isPaused { get; private set; }

    /// <summary>-1 before the first one, and the number of steps after the last.</summary>
    public int playingStep { get; internal set; } = -1;

    /// <summary>Its row in the table "tutorials". A variant for a test of players may do without one of its own.</summary>
    public TypeRow? tutorialTypeRow => _tRow ??= Helpers.TutorialRow("", Object.Name) ?? Helpers.TutorialRow("", TutorialNames.Variant(Object.Name).Name);

    /// <summary>What the row says to the steps.</summary>
    public Map? displayContent => tutorialTypeRow is { } row && row.hasColumn("display_content") ? row.getJsonDictionary("display_content") : null;

    /// <summary>What steps leave on the screen for those after them.</summary>
    internal Dictionary<string, SceneObject> shown { get; } = [];

    string LogName => Object.Name.ToLowerInvariant().Replace(' ', '_').Trim();

    /// <param name="onComplete">Gets whether it was played to its end.</param>
    /// <param name="logStart">Only when it is due, and the server counts it.</param>
    public void play(Action<bool>? onComplete, bool logStart)
    {
        if (!Object.IsLive)
            Object.SetParent(Scene.Root); // not on a screen, which may be switched off for a while
        (_onComplete, isPlaying) = (onComplete, true);
        Log.Info($"Starting Tutorial ({LogName})");
        if (!logStart)
            Begin();
        else if (IsAvailable())
            _ = new ServerBase.TutorialStart(tutorialTypeRow!.getString("asset_name"), "", reply =>
            {
                if (!isPlaying)
                    return;
                if (reply.wasSuccessful)
                    Begin();
                else
                    Finish(false);
            });
        else
            Finish(false);
    }

    /// <summary>Ends it without a word to anybody.</summary>
    public void forceKill()
    {
        if (!isPlaying)
            return;
        End();
        Object.Destroy();
    }

    /// <summary>The player doesn't want it.</summary>
    public void leave()
    {
        if (isPlaying)
            Finish(false);
    }

    public void pause()
    {
        isPaused = true;
        onTutorialPaused?.Invoke();
    }

    public void unpause()
    {
        isPaused = false;
        onTutorialResumed?.Invoke();
    }

    /// <summary>Keeps something for later steps.</summary>
    public void saveToCache(string key, object obj) => _objectCache[key] = obj;

    public object? retrieveFromCache(string key) => _objectCache.GetValueOrDefault(key);

    bool IsAvailable()
    {
        if (tutorialTypeRow is not { } row || row.getInt("active") == 0)
        {
            Log.Info($"Tutorial with the name {Object.Name} doesn't exist, or its not active");
            return false;
        }
        VexmorRow mine = Game.Me!.getRowSet("tutorials").getOrCreate(row.getString("key_name"));
        return !(row.getInt("max_starts") is >= 1 and var most && mine.getInt("starts") >= most) && mine.getInt("seen") == 0 && row.getVXM("req_ml").canAfford();
    }

    void Begin()
    {
        AdPlayer.PauseSet();
        Action backKey = EventMediator.EscapeEventPause(leave);
        _pauses = Release.Once(() =>
        {
            AdPlayer.PauseRemove();
            backKey();
        });
        onTutorialStarted?.Invoke();
        playingStep = 0;
        PlayStep();
    }

    void PlayStep()
    {
        if (playingStep < steps.Count)
        {
            steps[playingStep].init(this);
            steps[playingStep].play(onStepComplete, playingStep);
            return;
        }
        Log.Info($"Completing Tutorial ({LogName})");
        Helpers.LogFacebookTutorialEvent(LogName);
        Finish(true);
    }

    void onStepComplete()
    {
        if (!isPlaying)
            return;
        playingStep++;
        onTutorialStepFinished?.Invoke();
        if (playingStep < steps.Count && !_serverLogScheduled)
        {
            _serverLogScheduled = true;
            Game.WaitOneFrame(TellStep);
        }
        PlayStep();
    }

    /// <summary>Of several steps that end in one frame only the last is told.</summary>
    void TellStep()
    {
        _serverLogScheduled = false;
        (string name, int variant) = TutorialNames.Variant(Object.Name);
        _ = new ServerBase.TutorialStep(name, playingStep, variant);
    }

    void Finish(bool played)
    {
        End(played);
        Object.Destroy();
        _onComplete?.Invoke(played);
    }

    void End(bool played = false)
    {
        isPlaying = false;
        if (_pauses == null)
            return;
        if (playingStep < steps.Count)
            steps[playingStep].cleanUp();
        _pauses();
        foreach ((string name, SceneObject left) in shown)
            if (Exists(left) && left.Get<ITutorialDialog>() == null)
                left.Destroy();
            else if (!played)
                Dialog.Clear(name);
        shown.Clear();
        Blocker.Remove();
    }

    /// <summary>Its scene has gone.</summary>
    protected override void OnDestroy()
    {
        if (isPlaying)
            End();
    }
}
