namespace Ridar;

/// <summary>
/// Something that the server's design lets come up by itself. Its row of the table "roll_calls" says what it shows, to whom and
/// how often; the server counts, and has the last word. <see cref="RollCallLocation"/> has the places where they come up.
/// </summary>
public class RollCall(TypeRow row, int rollCallLocation)
{
    /// <summary>How often each was shown since the game was started.</summary>
    static readonly Dictionary<int, int> SessionsPops = [];

    protected readonly Map _callData = row.getJsonDictionary("roll_call_data") is { } data ? new(data) : [];
    protected readonly int _triggerLocation = rollCallLocation;
    readonly VexmorRow? _pRow = Game.Me!.getRowSet("roll_calls").get(row.id);
    object? _locationObject;
    Action? _continueCallback, _callCallback, _callbackCreate;
    SceneObject? _created;

    static RollCall() => Statics.OnReset(SessionsPops.Clear);

    /// <summary>Shows one that belongs to no place, if it is its turn and the design has it. Ends when the player has seen it.</summary>
    public static Task Attempt(int id) => TypeSelect.Select("roll_calls", id) is { } row
        ? Await.Callback(done => new RollCall(row, -1).rollCallAttempt(null, done, done))
        : Task.CompletedTask;

    public TypeRow row { get; } = row;
    public int priority => _callData.GetValueForKey("priority", row.getInt("priority"));
    public int cooldownTime => row.getInt("cooldown_time");
    public int forceTime => row.getInt("force_time");
    public int cooldownAttempts => row.getInt("cooldown_attempts");
    public int forceAttempts => row.getInt("force_attempts");
    public int maxCalls => row.getInt("max_roll_calls");
    public int maxSessionCalls => row.getInt("max_roll_calls_session");
    public VexmorMLNode reqML => row.getVXM("req_ml");
    public string rollCallType => row.getString("roll_call_type");

    /// <summary>The window that it opens by its key; null for what is made in another way.</summary>
    protected virtual string? prefabKey => rollCallType == RollCallTypes.PrefabKey ? _callData.GetValueForKey("prefab_key", "") : null;

    bool HasLimits => cooldownTime != 0 || forceTime != -1 || cooldownAttempts != 0 || forceAttempts != -1 || maxCalls != -1 || maxSessionCalls != -1;

    public bool isAvailable() => row.getVXM("active").canAfford();

    /// <summary>What it shows is there, and needs no download first.</summary>
    public bool checkForAsset()
    {
        if (prefabKey is not { } key)
            return true;
        if (Helpers.GetPrefabRow(key)?.getRaw("path") is { } path)
            return AssetReference.Read(path) is { Bundle: not null } || Helpers.Create<Template>(path) != null;
        Log($"Roll Call Failed: prefab not found {key}");
        return false;
    }

    /// <summary>Shows it, if it is its turn.</summary>
    /// <param name="rollCallObject">Handed to what is shown.</param>
    /// <param name="callback">It doesn't show.</param>
    /// <param name="callCallback">What was shown is gone.</param>
    /// <param name="callBackStart">At once.</param>
    /// <param name="callBackStartCreate">Its window has been asked for.</param>
    public void rollCallAttempt(object? rollCallObject, Action? callback, Action? callCallback, Action? callBackStart = null, Action? callBackStartCreate = null)
    {
        callBackStart?.Invoke();
        (_locationObject, _continueCallback, _callCallback, _callbackCreate) = (rollCallObject, callback, callCallback, callBackStartCreate);
        Log($"Roll Call ID: {row.id}");
        Say("Trying to play.");
        if (isAvailable() && checkForAsset())
            Try();
        else
            Refuse("Failed: it is off, or its window is missing.");
    }

    void Try()
    {
        var limits = new RollCallLimits(row, _pRow, ServerTime.Now);
        if (limits.LetsPass)
        {
            _ = new ServerBase.RollCall(row.id);
            Refuse("Failed: cooldown attempts.");
        }
        else if (!limits.IsForced && HoldsBack(limits) is { } why)
            Refuse($"Failed: {why}.");
        else if (!HasLimits)
            call();
        else if (row.getBool("no_server_wait"))
        {
            _ = new ServerBase.RollCall(row.id);
            call();
        }
        else
            _ = new ServerBase.RollCall(row.id, doCall);
    }

    string? HoldsBack(RollCallLimits limits) =>
        maxSessionCalls >= 1 && SessionsPops.GetValueOrDefault(row.id) >= maxSessionCalls ? "max per session" :
        !reqML.canAfford() ? "req ml" :
        limits.IsUsedUp ? "max total" :
        limits.CoolsDown ? "cooldown" : null;

    void doCall(ServerRequest request)
    {
        if (request.wasSuccessful)
            call();
        else
            Refuse($"server error {request.code}");
    }

    protected virtual void call()
    {
        Say("Call Start.");
        SessionsPops[row.id] = SessionsPops.GetValueOrDefault(row.id) + 1;
        _callData["row_id"] = row.id;
        if (prefabKey is { } key)
            makePrefabFromKey(key);
        else if (Create() is { } made)
        {
            _created = made;
            made.Get<IRollCallModal>()?.setRollCallData(row.id, _callData, _triggerLocation);
            HasMade(made, isWindow: false);
        }
        else
            Refuse($"Failed: nothing to show as '{rollCallType}'.");
    }

    SceneObject? Create()
    {
        switch (rollCallType)
        {
            case RollCallTypes.Make:
                string name = _callData.GetValueForKey("class", "");
                return Features.Of<IRollCallFactory>().FirstOrDefault(factory => factory.Name == name)?.Make(_callData, () => _callCallback?.Invoke(), _locationObject)?.Object;
            case RollCallTypes.Prefab when Helpers.CreateSceneObject(_callData.GetValueOrDefault("prefab")) is { } made:
                if (made.Get<RollCallModal>() is { } modal)
                {
                    made.SetParent(Scene.Root);
                    modal.init(_callData, _callCallback, _locationObject);
                    return made;
                }
                made.Destroy();
                return null;
            default:
                return null;
        }
    }

    protected async void makePrefabFromKey(string key)
    {
        Say($"Create Prefab: {key}");
        Task closed = MonoModal.Make(modal =>
        {
            (modal as IRollCallModal)?.setRollCallData(row.id, _callData, _triggerLocation);
            HasMade(modal.Object, isWindow: true);
        }, key);
        _callbackCreate?.Invoke();
        await closed;
        _callCallback?.Invoke();
    }

    /// <summary>A last word to what is about to show.</summary>
    /// <param name="isWindow">It was opened by its key.</param>
    protected virtual void HasMade(SceneObject made, bool isWindow) { }

    /// <summary>Destroys what it shows, unless that is a window, which closes by itself.</summary>
    public void dispose()
    {
        if (Exists(_created))
            _created.Destroy();
    }

    void Refuse(string why)
    {
        Say(why);
        _continueCallback?.Invoke();
    }

    void Say(string what) => Log($"Roll Call {row.id}: {row.getString("name")} {what}");

    static void Log(string line) => Helpers.Log(line, Constants.HelperLogCategories.RollCalls);
}
