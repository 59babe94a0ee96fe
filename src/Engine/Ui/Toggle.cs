namespace Engine;

/// <summary>A switch: a click turns it on or off.</summary>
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
            bool changes = _on != value && IsRunning;
            TurnSilently(value);
            if (changes)
                Changed?.Invoke(_on);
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

    public void OnPointerClick(Pointer pointer)
    {
        if (!Heeds(pointer))
            return;
        TellAnyClicked();
        Click();
        Clicked?.Invoke();
    }

    /// <summary>What a click does.</summary>
    protected virtual void Click() => IsOn = !IsOn;

    protected override void OnEnable()
    {
        base.OnEnable();
        IsSelected = _on;
        Show(atOnce: true);
    }

    /// <summary>Shows what is so already, and tells nobody.</summary>
    public void TurnSilently(bool on)
    {
        if (_on == on)
            return;
        _on = on;
        if (!IsRunning)
            return;
        IsSelected = on;
        Show(atOnce: false);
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
