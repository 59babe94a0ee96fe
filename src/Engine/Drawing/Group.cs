namespace Engine;

/// <summary>Makes an object and all below it fade, ignore taps or be drawn in another order together.</summary>
public sealed class Group : Component
{
    /// <summary>Multiplies into everything below.</summary>
    [Field] public float Alpha { get; set; } = 1;

    /// <summary>Whether pointers can hit anything below.</summary>
    [Field] public bool TakesTaps { get; set; } = true;
}
