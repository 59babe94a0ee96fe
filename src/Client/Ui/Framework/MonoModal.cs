namespace Ridar;

/// <summary>
/// The base of every window that opens over the game. One is opened by the key of its template in the table "prefabs"; each
/// class has its own <c>Make</c>, which hands over what the window needs:
/// <code>
/// public static Task Make(int gems, Action&lt;ModalGems&gt;? initialization = null, string prefabKey = "modal_gems") =>
///     MonoModal.Make&lt;ModalGems&gt;(modal =>
///     {
///         modal._gems = gems;
///         initialization?.Invoke(modal);
///     }, prefabKey);
/// </code>
/// It shows what it was given in <see cref="make"/>. Windows that cover the whole screen switch off those behind them.
/// </summary>
public partial class MonoModal : MonoStateMachine, IBackReceiver
{
    public enum ScaleMode { Default = 0, Scale75 = 1, ScaleNone = 2 }

    [Field] ScaleMode scaleMode;
    [Field] bool _isFullscreenModal;
    [Field] CanvasManager.Layer _layer = CanvasManager.Layer.Modal;

    /// <summary>Whether others learn of this window: through the lists of open ones and their events.</summary>
    [Field] bool _addToOpenModals = true;

    /// <summary>Heard when it opens. Those that slide in have one without saying so.</summary>
    [Field] Sound? _openSfx;

    /// <summary>Heard in place of the context's while it is open.</summary>
    [Field] protected MusicPlayListDefinition? _music;

    /// <summary>What Enter taps, where that isn't the one button that leads on.</summary>
    [Field] Control? mainButton;

    bool _initialized, _isCovered;
    int _interactabilityPause;

    public event Action? onClose;

    /// <summary>The row that it was opened from, and the configuration that stands there.</summary>
    public TypeRow? type { get; private set; }
    public Map? data { get; private set; }

    public CanvasManager.Layer layer => _layer;
    public Group rootCanvasGroup => Object.GetOrAdd<Group>();

    /// <summary>Dims and covers what lies behind, if the template has one.</summary>
    public ModalBlocker? blocker => Get<ModalBlocker>();

    /// <summary>No pause holds back what the player does.</summary>
    public bool isInteractable => _interactabilityPause == 0;

    public bool IsClosed => !Exists(this) || Object.IsDestroyed;

    /// <summary>
    /// Opens the window of that key. The initialization comes before its <see cref="make"/>, the other action after. What it gives
    /// can be awaited: it ends when the window is closed, and at once when it can't be opened.
    /// </summary>
    public static Task Make<T>(Action<T>? initialization = null, string prefabKey = "modal", Action<T>? afterMake = null,
        bool useLocalPath = false, bool monoPool = false) where T : MonoModal
    {
        var closed = new TaskCompletionSource();
        TypeRow? row = useLocalPath ? null : Helpers.GetPrefabRow(prefabKey);
        if (!useLocalPath && row == null)
            Fail($"There is no window '{prefabKey}': the table \"prefabs\" has no such key.");
        else if (monoPool && MonoPooler.Get(row?.getString("path") ?? prefabKey) is { } pooled)
            Finish(pooled);
        else
            Helpers.CreateSceneObject(row?.getString("path") ?? prefabKey, Finish, onMissing: () => Fail($"There is no template for the window '{prefabKey}'."));
        return closed.Task;

        void Fail(string why)
        {
            Log.Error(why);
            closed.SetResult();
        }

        void Finish(SceneObject made)
        {
            if (made.Get<T>() is not { } modal)
            {
                made.Destroy();
                Fail($"The template of '{prefabKey}' has no {typeof(T).Name} on its root.");
                return;
            }
            if (row != null)
                modal.setTypeRow(row);
            else
                modal.data = [];
            modal.onClose += () => closed.TrySetResult();
            made.SetParent(Scene.Root); // its components are created here; make() takes it to its layer
            try
            {
                initialization?.Invoke(modal);
                modal._initialized = row != null;
                modal.make();
                afterMake?.Invoke(modal);
            }
            catch (Exception error)
            {
                Log.Error(error, $"The window '{prefabKey}'");
                if (_OpenModals.Exists(other => other != modal))
                    modal.GiveUp();
            }
        }
    }

    public static Task Make(Action<MonoModal>? initialization, string prefabKey = "modal", Action<MonoModal>? afterMake = null) =>
        Make<MonoModal>(initialization, prefabKey, afterMake);

    public void setTypeRow(TypeRow row) => (type, data) = (row, Helpers.GetPrefabData(row.getString("key")));

    public MonoModal setLayer(CanvasManager.Layer layer)
    {
        _layer = layer;
        if (_initialized)
            ToLayer();
        return this;
    }

    /// <summary>What lies in front of other windows takes its shade along.</summary>
    protected void ToLayer()
    {
        Object.SetCanvasLayer(_layer);
        if (_layer > CanvasManager.Layer.Modal)
            blocker?.setBlockerBehindModal();
    }

    public MonoModal setAddToOpenModals(bool add)
    {
        _addToOpenModals = add;
        return this;
    }

    /// <summary>Opens it. Overrides call this first, then show what the window was given.</summary>
    public virtual void make()
    {
        ToLayer();
        if (_addToOpenModals)
            Enlist();
        SoundPlayer.PlaySoundClip(_openSfx);
        if (scaleMode == ScaleMode.Scale75 && Helpers.IsBigScreen)
            Object.Scale = new(0.75f, 0.75f, 1);
        else if (scaleMode == ScaleMode.Default)
            Object.GetOrAdd<WindowGrowth>();
        WindowMusic.Lay(this, _music);
    }

    public virtual void close() => Vanish();

    /// <summary>Half a window could neither be used nor left, and would hide those behind it. Nor can it be sure to end well.</summary>
    void GiveUp()
    {
        Vanish();
        if (!Delist())
            return;
        _addToOpenModals = false;
        OnModalClose?.Invoke(this);
    }

    /// <summary>Closes it when the time is over. What is under way then, such as a claim, comes to its end first.</summary>
    protected void closeAt(int end, Countdown timeLeft) => closeAt(() => end, timeLeft);

    /// <summary>At a time that may still move.</summary>
    protected void closeAt(Func<int> end, Countdown timeLeft) => timeLeft.countTo(end, () =>
    {
        if (isInteractable)
            close();
        else
            closeAt(end, timeLeft);
    });

    void Vanish()
    {
        if (IsClosed)
            return;
        Action tellWaiting = SharedMascot.TakeFrom(Object);
        Object.Destroy();
        tellWaiting();
        onClose?.Invoke();
    }

    /// <summary>Takes it away for now; <see cref="restore"/> brings it back as it was.</summary>
    public virtual void closeAndRetain()
    {
        if (IsClosed)
            return;
        disableModal();
        onClose?.Invoke();
        Delist();
        OnModalClose?.Invoke(this);
    }

    public virtual void restore()
    {
        enableModal();
        Enlist();
    }

    public virtual void enableModal() => Object.Active = true;

    public virtual void disableModal() => Object.Active = false;

    /// <summary>
    /// What Enter taps: the only button that leads on or pays out, or else the ground that takes taps all over the window. Null while it is
    /// covered, and where the player has to choose among several.
    /// </summary>
    protected internal virtual Control? FindMainButton()
    {
        if (mainButton is { IsWithinReach: true })
            return mainButton;
        List<Control> all = Object.GetAllBelow<Control>().FindAll(static one => one.IsWithinReach);
        return all.FindAll(static one => one is AnimButton { leadsOn: true }) switch
        {
            [var only] => only,
            [] => all.Find(static one => one.FillsScreen),
            _ => null,
        };
    }

    public virtual void processBackInput()
    {
        if (isInteractable)
            processInput();
    }

    /// <summary>What the back key does.</summary>
    protected virtual void processInput() => close();

    /// <summary>
    /// Lets no tap and no back key through, until the returned action is called or so many seconds are over (0: no limit).
    /// Pauses are counted.
    /// </summary>
    public Action interactabilityPause(float autoRelease = 10)
    {
        // Buttons that were switched off as well would turn grey for the moment that a request takes.
        (rootCanvasGroup.TakesTaps, rootCanvasGroup.Shields) = (false, true);
        _interactabilityPause++;
        return Release.Once(interactabilityResume, autoRelease);
    }

    /// <summary>
    /// Lets no tap and no back key through for the length of a block, or for so many seconds at most:
    /// <c>using (Hold()) reply = await new Server.GiftTake(_gift);</c>
    /// </summary>
    public Held Hold(float atMost = 0) => Held.By(this, interactabilityPause(atMost));

    public void interactabilityResume()
    {
        if (IsClosed)
            return;
        if (--_interactabilityPause < 0)
        {
            _interactabilityPause = 0;
            Log.Error("Modal pause Less than 0.  This shouldn't happen!?");
        }
        if (isInteractable)
            rootCanvasGroup.TakesTaps = true;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        WindowMusic.Lift(this);
        bool wasListed = Delist();
        if (wasListed || _addToOpenModals)
            OnModalClose?.Invoke(this);
    }
}
