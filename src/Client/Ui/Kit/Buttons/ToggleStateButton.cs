namespace Ridar;

/// <summary>A switch with a sound for each way, and one that data can set without anybody hearing of it.</summary>
public sealed class ToggleStateButton : Toggle
{
    public delegate void ToggleStateChangeDelegate(bool on, ToggleStateButton button);

    [Field] Sound? _toggleOnSfx, _toggleOffSfx;

    public event ToggleStateChangeDelegate? onToggleStateChanged;

    public bool toggleState { get => IsOn; set => IsOn = value; }

    public void toggleStateOn() => toggleState = true;

    public void toggleStateOff() => toggleState = false;

    public void toggle() => toggleState = !toggleState;

    public void toggleStateSilent(bool v) => TurnSilently(v);

    public void setInteractiveState(bool set) => Interactable = set;

    protected override void OnCreate()
    {
        base.OnCreate();
        Changed += on => onToggleStateChanged?.Invoke(on, this);
    }

    /// <summary>One of a choice of several stays on.</summary>
    protected override void Click()
    {
        if (toggleState && Object.GetAbove<ToggleStateGroup>() != null)
            return;
        SoundPlayer.PlaySoundClip(toggleState ? _toggleOffSfx : _toggleOnSfx);
        toggle();
    }
}
