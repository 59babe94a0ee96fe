namespace Engine;

/// <summary>Keeps one of the toggles below it on: tabs, or a choice of several.</summary>
public sealed class ToggleGroup : Component
{
    bool _started;

    /// <summary>A click on the one that is on turns it off.</summary>
    [Field] public bool AllowsNone { get; set; }

    public Toggle? Current { get; private set; }

    /// <summary>Another one is on now, or none.</summary>
    public event Action<Toggle?>? Changed;

    /// <summary>When no toggle has said that it is on, the first one is.</summary>
    protected override void Start()
    {
        _started = true;
        if (!AllowsNone && !Exists(Current) && Object.GetBelow<Toggle>() is { } first)
            first.IsOn = true;
    }

    internal void Join(Toggle toggle)
    {
        if (toggle == Current || !toggle.IsOn && (!_started || AllowsNone || Exists(Current)))
            return;
        if (Exists(Current))
            toggle.Turn(false);
        else
            (Current = toggle).Turn(true);
    }

    internal void Set(Toggle toggle, bool on)
    {
        if (!on && !AllowsNone)
            return;
        Toggle? last = Current;
        Current = on ? toggle : null;
        if (on && Exists(last))
            last.Turn(false);
        toggle.Turn(on);
        Changed?.Invoke(Current);
    }
}
