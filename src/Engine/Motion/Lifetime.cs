namespace Engine;

/// <summary>Its object is there for so many seconds and then gone: an effect that nobody has to clean up.</summary>
public sealed class Lifetime : Component
{
    [Field] public float Seconds { get; set; } = 1;

    protected override void Start() => Object.DestroyAfter(Seconds);
}
