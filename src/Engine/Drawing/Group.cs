namespace Engine;

/// <summary>Lets an object and all below it fade, ignore taps or be drawn out of turn together.</summary>
public sealed class Group : Component
{
    int? order;

    /// <summary>Multiplies into everything below.</summary>
    [Field] public float Alpha { get; set; } = 1;

    /// <summary>Whether pointers can hit anything below.</summary>
    [Field] public bool TakesTaps { get; set; } = true;

    /// <summary>
    /// When set, the group is drawn as a whole before (below 0) or after all that has no order of its own, wherever it
    /// hangs. Masks further up the tree do not cut it.
    /// </summary>
    [Field]
    public int? Order
    {
        get => order;
        set
        {
            order = value;
            if (IsRunning)
                Layers.Set(this);
        }
    }

    protected override void OnEnable() => Layers.Set(this);

    protected override void OnDisable() => Layers.Remove(this);
}
