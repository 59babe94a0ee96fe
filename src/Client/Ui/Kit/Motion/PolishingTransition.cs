namespace Ridar;

/// <summary>
/// Lets things pop or slide in one after another, and out again: its object, the children, listed ones, or the items of a list as
/// they are added.
/// </summary>
public sealed class PolishingTransition : Component
{
    public enum EnterAnimations { PopIn = 0, SlideIn = 1 }

    public enum ExitAnimations { PopOut = 0, SlideOut = 1 }

    public enum TargettingScenario { Self = 0, Children = 1, TargetList = 2, Vuzavovis = 3 }

    /// <summary>The variant that lets nobody wait. The other one is "Default".</summary>
    const string AllAtOnce = "All At Once";

    /// <summary>From one to the next; with many of them less, so that the last need not wait for long.</summary>
    const float Interval = 0.15f, LongestWait = 1.2f;
    const float Time = 0.25f, Far = 2000;

    [Field] TargettingScenario targettingScenario = TargettingScenario.Children;
    [Field] List<SceneObject> targets = [];
    [Field] EnterAnimations enterTransition;
    [Field] string enterVariant = "";
    [Field] bool autoPlay = true;
    [Field] float autoPlayDelay;
    [Field] ExitAnimations exitTransition;
    [Field] string exitVariant = "";

    /// <summary>Where those belong that are on their way, or slid out.</summary>
    readonly Dictionary<SceneObject, float> _places = [];
    readonly List<SceneObject> _added = [];
    readonly List<ScrollView> _scrollRects = [];
    MonoTray? _tray;
    Sequence _playing;
    Action? _waiting;

    /// <summary>What moves, in this order.</summary>
    public IReadOnlyList<SceneObject> renderTargetList => targettingScenario switch
    {
        TargettingScenario.Self => [Object],
        TargettingScenario.Children => Object.Children,
        TargettingScenario.TargetList => targets,
        _ => _tray?.chicklets.Children ?? [],
    };

    /// <summary>Calls back when the last of them is there.</summary>
    public void playEnter(Action? callback = null, float delay = 0)
    {
        foreach (ScrollView view in _scrollRects)
            view.Enabled = true;
        _scrollRects.Clear();
        playByName($"{enterTransition}", callback, delay, enterVariant);
    }

    /// <summary>Lists stand still from now on until the next entry.</summary>
    public void playExit(Action? callback = null, float delay = 0)
    {
        _scrollRects.AddRange(Object.GetAllBelow<ScrollView>());
        foreach (ScrollView view in _scrollRects)
            view.Enabled = false;
        playByName($"{exitTransition}", callback, delay, exitVariant);
    }

    /// <summary>What plays already gives way; who waits for that is called with the others.</summary>
    /// <param name="name">One of both kinds of animations.</param>
    public void playByName(string name, Action? callback = null, float delay = 0, string variant = "")
    {
        _playing.Kill();
        _waiting += callback;
        _playing = Play(renderTargetList, name, () =>
        {
            Action? waiting = _waiting;
            _waiting = null;
            waiting?.Invoke();
        }, delay, variant);
    }

    Sequence Play(IReadOnlyList<SceneObject> all, string name, Action? callback, float delay, string variant)
    {
        var sequence = new Sequence().Owner(this);
        float interval = variant == AllAtOnce ? 0 : MathF.Min(Interval, LongestWait / Math.Max(1, all.Count));
        for (int i = 0; i < all.Count; i++)
            sequence.Insert(delay + i * interval, Move(all[i], name));
        if (all.Count == 0)
            sequence.AppendInterval(delay);
        return sequence.Append(callback);
    }

    Tween Move(SceneObject o, string name)
    {
        switch (name)
        {
            case nameof(EnterAnimations.PopIn):
                o.Scale = default;
                return o.ScaleTo(1, Time).Ease(Ease.OutBack);
            case nameof(ExitAnimations.PopOut):
                return o.ScaleTo(0, Time).Ease(Ease.InBack);
            case nameof(EnterAnimations.SlideIn):
                _places.TryAdd(o, o.Offset.X);
                o.Offset = o.Offset with { X = Far };
                return o.OffsetXTo(_places[o], Time).Ease(Ease.OutCirc).OnComplete(() => _places.Remove(o));
            case nameof(ExitAnimations.SlideOut):
                _places.TryAdd(o, o.Offset.X);
                return o.OffsetXTo(-Far, Time).Ease(Ease.InCirc);
            default:
                Log.Error($"{this}: there is no transition '{name}'.");
                return default;
        }
    }

    protected override void OnCreate()
    {
        if (targettingScenario == TargettingScenario.Vuzavovis && (_tray = Object.GetBelow<MonoTray>()) != null)
            _tray.OnAdd += onChickledAdded;
    }

    protected override void Start()
    {
        if (autoPlay && targettingScenario != TargettingScenario.Vuzavovis)
            playEnter(null, autoPlayDelay);
    }

    /// <summary>All that are added in a frame come together; those that are there already stay.</summary>
    void onChickledAdded(SceneObject item)
    {
        if (enterTransition == EnterAnimations.PopIn)
            item.Scale = default; // not seen until its turn comes
        _added.Add(item);
        if (_added.Count == 1)
            Game.WaitOneFrame(doTray);
    }

    void doTray()
    {
        SceneObject[] added = [.. _added.Where(static item => Exists(item))];
        _added.Clear();
        if (Exists(this))
            Play(added, $"{enterTransition}", null, 0, enterVariant);
    }
}
