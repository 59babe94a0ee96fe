namespace Ridar;

/// <summary>Makes the switches below it a choice of one.</summary>
public sealed class ToggleStateGroup : Component
{
    [Field] ToggleStateButton? _defaultToggle;

    bool _wasSet;

    /// <summary>Receives the chosen one, also when code has chosen it.</summary>
    public event Action<ToggleStateButton>? onToggleChanged;

    public ToggleStateButton? current { get; private set; }

    public IReadOnlyList<ToggleStateButton> buttons => Object.GetAllBelow<ToggleStateButton>();

    public void setToggle(ToggleStateButton? target)
    {
        (_wasSet, current) = (true, target);
        foreach (ToggleStateButton button in buttons)
            button.toggleStateSilent(button == target);
        if (target != null)
            onToggleChanged?.Invoke(target);
    }

    /// <param name="toggle">The path of a child.</param>
    public void setToggle(string toggle) => setToggle(Object.Find(toggle)?.Get<ToggleStateButton>());

    protected override void Start()
    {
        if (!_wasSet)
            setToggle(_defaultToggle);
        foreach (ToggleStateButton button in buttons)
            button.onToggleStateChanged += toggleStateChanged;
    }

    void toggleStateChanged(bool value, ToggleStateButton target)
    {
        if (target == current)
            target.toggleStateSilent(true);
        else
            setToggle(target);
    }
}
