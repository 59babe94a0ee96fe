namespace Ridar;

/// <summary>
/// Animates objects by a list of steps that stands in the template, whenever its trigger comes or code asks for it:
/// <code>
/// &lt;PolishingSequence _trigger="onEnable" _target="children"&gt;
///   &lt;_steps&gt;&lt;add _tweenType="scale" _moveType="from" _duration="0.3" _ease="outBack" _delayType="siblingIndex" _delayFactor="0.05"/&gt;&lt;/_steps&gt;
/// &lt;/PolishingSequence&gt;
/// </code>
/// Those with a common tag are played together by <see cref="PlayTag"/>.
/// </summary>
public sealed partial class PolishingSequence : Component
{
    /// <summary>When it plays by itself.</summary>
    public enum Trigger { Start = 0, Awake = 1, Manual = 2, LateStart = 3, AfterLayoutGroup = 4, OnEnable = 5, AddedToTray = 6 }

    public enum Target { Self = 0, Children = 1, GameObject = 2 }

    public enum PlayDirection { Forward = 0, Backward = 1 }

    /// <summary>Whether each play begins with what is there now, or with what was there at the first one.</summary>
    public enum ResetOption { Yes = 0, No = 1 }

    static readonly Dictionary<string, List<PolishingSequence>> _Tagged = [];

    [Field] List<Step> _steps = [];
    [Field] Target _target;
    [Field] SceneObject? _targetGameObject;

    /// <summary>Of all steps together. A single step has its own loops.</summary>
    [Field] int _loops;
    [Field] LoopKind _loopType;
    [Field] Trigger _trigger;

    /// <summary>With commas between them.</summary>
    [Field] string _tags = "";
    [Field] ResetOption _resetOption;

    readonly List<(Tween Tween, float Delay)> _tweens = [];
    bool _prepared;
    MonoVuzavovi? _addedListener;

    static PolishingSequence() => Statics.OnReset(_Tagged.Clear);

    /// <summary>Plays all sequences of the tag, and calls back once, when the last of them is over.</summary>
    public static void PlayTag(string tag, Action? callback = null, PlayDirection direction = PlayDirection.Forward)
    {
        PolishingSequence[] all = Tagged(tag);
        int threads = all.Length;
        foreach (PolishingSequence sequence in all)
            sequence.play(endThread, direction);

        void endThread()
        {
            if (--threads == 0)
                callback?.Invoke();
        }
    }

    public static void StopTag(string tag)
    {
        foreach (PolishingSequence sequence in Tagged(tag))
            sequence.stop();
    }

    public static void CompleteTag(string tag, bool withCallbacks = true)
    {
        foreach (PolishingSequence sequence in Tagged(tag))
            sequence.complete(withCallbacks);
    }

    static PolishingSequence[] Tagged(string tag) => _Tagged.TryGetValue(tag, out List<PolishingSequence>? list) ? [.. list] : [];

    public void play() => play(null);

    /// <summary>Calls back once, when the last of its objects has come to its end; never, when one goes on for ever.</summary>
    public void play(Action? callback, PlayDirection direction = PlayDirection.Forward)
    {
        if (!_prepared || _resetOption == ResetOption.Yes)
            prepare();
        Tween last = default;
        float end = -1;
        foreach ((Tween tween, float delay) in _tweens)
        {
            if (!tween.IsAlive)
                continue;
            tween.OnComplete(null).Restart(direction == PlayDirection.Backward);
            if (delay + tween.Length > end)
                (last, end) = (tween, delay + tween.Length);
        }
        if (last.IsAlive)
            last.OnComplete(callback);
        else
            callback?.Invoke();
    }

    /// <summary>Back to the start, where it stays.</summary>
    public void rewind()
    {
        foreach ((Tween tween, _) in _tweens)
            tween.Rewind();
    }

    /// <summary>Stays where it is.</summary>
    public void stop()
    {
        foreach ((Tween tween, _) in _tweens)
            tween.Pause();
    }

    public void complete(bool withCallbacks = true)
    {
        foreach ((Tween tween, _) in _tweens)
            tween.Complete(withCallbacks);
    }

    void prepare()
    {
        if (!Exists(this))
            return;
        Release();
        switch (_target)
        {
            case Target.Self:
                prepareFor(Object);
                break;
            case Target.Children:
                foreach (SceneObject child in Object.Children)
                    prepareFor(child);
                break;
            case Target.GameObject when Exists(_targetGameObject):
                prepareFor(_targetGameObject);
                break;
        }
        _prepared = true;
    }

    void prepareFor(SceneObject target)
    {
        Tween tween;
        float delay = 0;
        if (_steps is [var only])
            (tween, delay) = (only.render(target), only.DelayFor(target));
        else
        {
            var sequence = new Sequence();
            foreach (Step step in _steps)
                if (step.attachMethod == Step.AttachMethod.Join)
                    sequence.Join(step.render(target));
                else
                    sequence.Append(step.render(target));
            tween = sequence.Loops(_loops, _loopType).RealTime(_steps.Count > 0 && _steps.TrueForAll(static step => step.ignoresTimeScale));
        }
        if (!tween.IsAlive)
            return;
        if (_resetOption == ResetOption.No)
            tween.Keep();
        _tweens.Add((tween.Owner(this).Pause(), delay));
    }

    /// <summary>
    /// What still runs from the play before is taken back, so that the next one doesn't begin somewhere on the way: things that
    /// came from elsewhere to where they were, everything else to its start.
    /// </summary>
    void Release()
    {
        bool comes = _steps.Exists(static step => step.comesFrom);
        foreach ((Tween tween, _) in _tweens)
        {
            if (comes)
                tween.Complete(callbacks: false);
            else
                tween.Rewind();
            tween.Kill();
        }
        _tweens.Clear();
    }

    protected override void OnCreate()
    {
        foreach (string tag in Tags())
        {
            if (!_Tagged.TryGetValue(tag, out List<PolishingSequence>? list))
                _Tagged[tag] = list = [];
            list.Add(this);
        }
        if (_trigger == Trigger.Awake)
            play();
        else if (_trigger == Trigger.AddedToTray && (_addedListener = Object.GetAbove<MonoVuzavovi>()) != null)
            _addedListener.onAddedToTray += wasAddedToTray;
    }

    protected override void OnEnable()
    {
        if (_trigger == Trigger.OnEnable)
            play();
    }

    protected override void Start()
    {
        if (_trigger == Trigger.Start)
            play();
        else if (_trigger == Trigger.LateStart)
            Game.WaitOneFrame(PlayIfThere);
        else if (_trigger == Trigger.AfterLayoutGroup)
            Layout.AfterNext(PlayIfThere);
    }

    protected override void OnDestroy()
    {
        Forget();
        foreach (string tag in Tags())
            _Tagged.GetValueOrDefault(tag)?.Remove(this);
        foreach ((Tween tween, _) in _tweens)
            tween.Kill();
    }

    /// <summary>Only the first time.</summary>
    void wasAddedToTray()
    {
        Forget();
        play();
    }

    void Forget()
    {
        if (_addedListener != null)
            _addedListener.onAddedToTray -= wasAddedToTray;
        _addedListener = null;
    }

    void PlayIfThere()
    {
        if (Exists(this))
            play();
    }

    string[] Tags() => _tags.Length == 0 ? [] : _tags.Split(',');
}
