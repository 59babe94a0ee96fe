namespace Ridar;

/// <summary>What a button colours by its state, where that is more than itself.</summary>
public sealed class MultiImageTarget : Component
{
    [Field] public List<Graphic> targets { get; private set; } = [];

    [Field] public Color normalColor { get; set; } = Color.White;
    [Field] public Color highlightedColor { get; set; } = new(245 / 255f, 245 / 255f, 245 / 255f);
    [Field] public Color pressedColor { get; set; } = new(200 / 255f, 200 / 255f, 200 / 255f);
    [Field] public Color selectedColor { get; set; } = new(245 / 255f, 245 / 255f, 245 / 255f);
    [Field] public Color disabledColor { get; set; } = new(200 / 255f, 200 / 255f, 200 / 255f, 128 / 255f);

    public void resetTargets() => targets.Clear();

    /// <summary>A picture, a panel, a text or a figure.</summary>
    public void addTarget(Graphic target) => targets.Add(target);

    /// <summary>Gives all of them the colour of that state.</summary>
    public void show(ControlState state)
    {
        Color color = state switch
        {
            ControlState.Hover => highlightedColor,
            ControlState.Pressed => pressedColor,
            ControlState.Selected => selectedColor,
            ControlState.Disabled => disabledColor,
            _ => normalColor,
        };
        foreach (Graphic target in targets)
            target.Color = color;
    }
}
