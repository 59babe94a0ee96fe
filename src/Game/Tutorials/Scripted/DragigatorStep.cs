namespace Ridar;

/// <summary>A place on the way of a <see cref="Dragigator"/>.</summary>
public sealed class DragigatorStep : GuideStep
{
    /// <summary>Seconds on the way to it.</summary>
    [Field] public float duration { get; private set; } = 1;
}
