using System.Collections;

namespace Engine;

/// <summary>
/// A piece of looks or behaviour on a scene object. The engine calls it only while its object is live: created once,
/// enabled, started before its first update, updated every frame, disabled, destroyed.
/// </summary>
public abstract partial class Component
{
    bool _enabled = true, _created, _running, _started;

    protected Component() => Wants = ComponentCalls.Of(GetType());

    public SceneObject Object { get; internal set; } = null!;

    /// <summary>Switches this component alone on and off.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            _enabled = value;
            if (Object == null)
                return;
            Refresh();
            if (this is ILayoutSize)
                Layout.Mark(Object);
        }
    }

    /// <summary>Enabled on a live object.</summary>
    public bool IsRunning => _running;

    internal bool IsGone { get; private set; }
    internal Calls Wants { get; }

    /// <summary>The calls that it is listed for. Only <see cref="Updates"/> writes this.</summary>
    internal Calls Listed { get; set; }

    internal bool HasStarted => _started;

    /// <summary>This component's copy, while its object is being copied.</summary>
    internal Component? Twin { get; set; }

    public T? Get<T>() where T : class => Object.Get<T>();

    /// <summary>Runs the steps frame by frame until they end or this component is destroyed. They wait while its object is switched off.</summary>
    public Routine Run(IEnumerator steps) => Routines.Start(this, steps);

    public void StopRoutines() => Routines.StopAll(this);

    /// <summary>Takes the component off its object.</summary>
    public void Remove()
    {
        Finish();
        Object.Drop(this);
    }

    protected virtual void OnCreate() { }
    protected virtual void OnEnable() { }
    protected virtual void Start() { }
    protected virtual void Update() { }
    protected virtual void FixedStep() { }
    protected virtual void OnDisable() { }
    protected virtual void OnDestroy() { }

    /// <summary>The object's rectangle has another size.</summary>
    protected virtual void OnResize() { }

    /// <summary>A child came, went, moved among its siblings or was switched on or off.</summary>
    protected virtual void OnChildrenChanged() { }

    internal void Create()
    {
        if (_created || IsGone)
            return;
        _created = true;
        Guarded(OnCreate);
    }

    /// <summary>Brings the component in line with its own switch and its object's.</summary>
    internal void Refresh()
    {
        bool run = _enabled && _created && !IsGone && Object.IsLive;
        if (run == _running)
            return;
        _running = run;
        if (run)
        {
            Updates.Add(this);
            Guarded(OnEnable);
        }
        else
            Guarded(OnDisable);
    }

    internal void Finish()
    {
        if (IsGone)
            return;
        if (_running)
        {
            _running = false;
            Guarded(OnDisable);
        }
        IsGone = true;
        Routines.StopAll(this);
        if (_created)
            Guarded(OnDestroy);
    }

    internal void TellStart()
    {
        if (_started)
            return;
        _started = true;
        Guarded(Start);
    }

    internal void TellUpdate() => Update();
    internal void TellFixedStep() => FixedStep();

    internal void TellResized()
    {
        if (_created)
            Guarded(OnResize);
    }

    internal void TellChildrenChanged()
    {
        if (_created)
            Guarded(OnChildrenChanged);
    }

    void Guarded(Action call)
    {
        try { call(); }
        catch (Exception error) { Log.Error(error, ToString()); }
    }

    /// <summary>For messages.</summary>
    public override string ToString() => Object == null ? GetType().Name : $"{GetType().Name} on '{Object.Path}'";
}
