namespace Engine;

/// <summary>A switch, or a tab: a click turns it on or off. Below a <see cref="ToggleGroup"/> one at a time is on.</summary>
public class Toggle : Control, IPointerClick, IClickable
{
    const float KnobSeconds = 0.15f;

    bool _on;

    /// <summary>How much of its way the knob has gone; so has that of a copy.</summary>
    [Field] float knobAt;

    Tween _sliding;

    /// <summary>After the change, with <see cref="IsOn"/>.</summary>
    public event Action<bool>? Changed;

    public event Action? Clicked;

    [Field]
    public bool IsOn
    {
        get => _on;
        set
        {
            if (_on == value)
                return;
            if (IsRunning && Object.GetAbove<ToggleGroup>() is { IsRunning: true } group)
                group.Set(this, value);
            else
                Turn(value);
        }
    }

    /// <summary>Seen only while it is on: a mark, or the page of a tab.</summary>
    [Field] public SceneObject? On { get; set; }

    [Field] public SceneObject? Off { get; set; }

    /// <summary>Slides by <see cref="KnobWay"/> to the right when it is turned on.</summary>
    [Field] public SceneObject? Knob { get; set; }

    [Field] public float KnobWay { get; set; }

    /// <summary>The children "on", "off" and "knob".</summary>
    public override void FillDefaults()
    {
        base.FillDefaults();
        On ??= Object.Find("on");
        Off ??= Object.Find("off");
        Knob ??= Object.Find("knob");
    }

    public virtual void OnPointerClick(Pointer pointer)
    {
        if (!Heeds(pointer))
            return;
        TellAnyClicked();
        IsOn = !IsOn;
        Clicked?.Invoke();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Object.GetAbove<ToggleGroup>()?.Join(this);
        IsSelected = _on;
        Show(atOnce: true);
    }

    internal void Turn(bool on)
    {
        if (this._on == on)
            return;
        this._on = on;
        if (!IsRunning)
            return;
        IsSelected = on;
        Show(atOnce: false);
        Changed?.Invoke(on);
    }

    void Show(bool atOnce)
    {
        if (Exists(On))
            On.Active = _on;
        if (Exists(Off))
            Off.Active = !_on;
        _sliding.Kill();
        if (atOnce)
            Slide(_on ? 1 : 0);
        else if (Exists(Knob))
            _sliding = Tween.To(this, static t => t.knobAt, static (t, at) => t.Slide(at), _on ? 1f : 0, KnobSeconds).RealTime();
    }

    void Slide(float to)
    {
        if (Exists(Knob))
            Knob.Offset += new System.Numerics.Vector2((to - knobAt) * KnobWay, 0);
        knobAt = to;
    }
}
