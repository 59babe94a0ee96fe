namespace Ridar;

/// <summary>What an <see cref="AnimButton"/> or <see cref="ButtonMultiTarget"/> beside it colours by its state, where that is more than itself.</summary>
public sealed class MultiImageTarget : Component
{
    [Field] public List<Graphic> targets { get; private set; } = [];

    [Field] public Color normalColor { get; set; } = Color.White;
    [Field] public Color highlightedColor { get; set; } = new(245 / 255f, 245 / 255f, 245 / 255f);
    [Field] public Color pressedColor { get; set; } = new(200 / 255f, 200 / 255f, 200 / 255f);
    [Field] public Color selectedColor { get; set; } = new(245 / 255f, 245 / 255f, 245 / 255f);
    [Field] public Color disabledColor { get; set; } = new(200 / 255f, 200 / 255f, 200 / 255f, 128 / 255f);

    Color _shown = Color.White;
    Tween _tint;

    public void resetTargets() => targets.Clear();

    /// <summary>A picture, a panel, a text or a figure.</summary>
    public void addTarget(Graphic target) => targets.Add(target);

    /// <summary>Brings all of them to the colour of that state.</summary>
    public void show(ControlState state, float seconds)
    {
        Color color = state switch
        {
            ControlState.Hover => highlightedColor,
            ControlState.Pressed => pressedColor,
            ControlState.Selected => selectedColor,
            ControlState.Disabled => disabledColor,
            _ => normalColor,
        };
        _tint.Kill();
        _tint = Tween.To(this, static set => set._shown, static (set, color) => set.Paint(color), color, seconds).RealTime();
        if (seconds == 0)
            _tint.Complete();
    }

    void Paint(Color color)
    {
        _shown = color;
        foreach (Graphic target in targets)
            target.Color = color;
    }
}
