namespace Engine;

/// <summary>Tells the group above what size this object wants, whatever its contents say. Below 0 they decide.</summary>
public sealed class LayoutElement : Component
{
    [Field] public float MinWidth { get; set => Set(ref field, value); } = -1;
    [Field] public float MinHeight { get; set => Set(ref field, value); } = -1;
    [Field] public float PreferredWidth { get; set => Set(ref field, value); } = -1;
    [Field] public float PreferredHeight { get; set => Set(ref field, value); } = -1;

    /// <summary>The object's share of the room that is left over; 0 takes none.</summary>
    [Field] public float FlexibleWidth { get; set => Set(ref field, value); } = -1;
    [Field] public float FlexibleHeight { get; set => Set(ref field, value); } = -1;

    /// <summary>The group above leaves the object where it is.</summary>
    [Field]
    public bool Ignore
    {
        get;
        set
        {
            field = value;
            Object?.Parent?.Arranger?.MarkStale();
        }
    }

    internal Extent Width(Extent own) => Pick(own, MinWidth, PreferredWidth, FlexibleWidth);

    internal Extent Height(Extent own) => Pick(own, MinHeight, PreferredHeight, FlexibleHeight);

    protected override void OnEnable() => Object.Parent?.Arranger?.MarkStale();

    protected override void OnDisable() => Object.Parent?.Arranger?.MarkStale();

    static Extent Pick(Extent own, float min, float preferred, float flexible)
    {
        if (min < 0)
            min = preferred >= 0 ? MathF.Min(own.Min, preferred) : own.Min;
        return new(min, MathF.Max(min, preferred < 0 ? own.Preferred : preferred), flexible < 0 ? own.Flexible : flexible);
    }

    void Set(ref float field, float value)
    {
        field = value;
        if (Object != null)
            Layout.Mark(Object);
    }
}
