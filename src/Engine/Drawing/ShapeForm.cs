namespace Engine;

public enum ShapeForm
{
    /// <summary>A rectangle with <see cref="Shape.Radius"/>.</summary>
    Box,

    /// <summary>A rectangle whose shorter sides are half circles.</summary>
    Pill,

    Ellipse,
}
