namespace Engine;

/// <summary>Lets an object and all below it fade, ignore taps or be drawn out of turn together.</summary>
public sealed class Group : Component
{
    int? _order;
    bool _interactable = true;

    /// <summary>Multiplies into everything below.</summary>
    [Field] public float Alpha { get; set; } = 1;

    /// <summary>The same for colours.</summary>
    [Field] public Color Color { get; set; } = Color.White;

    /// <summary>From 0, where everything below keeps its colours, to 1, where it has none.</summary>
    [Field] public float Grey { get; set; }

    /// <summary>Whether pointers can hit anything below.</summary>
    [Field] public bool TakesTaps { get; set; } = true;

    /// <summary>Whether it covers what lies behind all the same, where it takes no taps: pointers hit its own object then.</summary>
    public bool Shields { get; set; }

    /// <summary>When off, buttons and the like below look and are disabled, but still cover what lies behind them.</summary>
    [Field]
    public bool Interactable
    {
        get => _interactable;
        set
        {
            _interactable = value;
            if (IsRunning)
                RefreshControls();
        }
    }

    /// <summary>
    /// When set, the group is drawn as a whole before (below 0) or after all that has no order of its own, wherever it
    /// hangs. Masks further up the tree do not cut it.
    /// </summary>
    [Field]
    public int? Order
    {
        get => _order;
        set
        {
            _order = value;
            if (IsRunning)
                Layers.Set(this);
        }
    }

    internal Shade Shade => new(Color with { A = Color.A * Alpha }, Grey);

    protected override void OnEnable()
    {
        Layers.Set(this);
        if (!_interactable)
            RefreshControls();
    }

    protected override void OnDisable()
    {
        Layers.Remove(this);
        if (!_interactable)
            RefreshControls();
    }

    void RefreshControls()
    {
        foreach (Control control in Object.GetAllBelow<Control>())
            control.RefreshState();
    }
}
