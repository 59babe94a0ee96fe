namespace Engine;

/// <summary>A component that can be seen.</summary>
public abstract class Graphic : Component
{
    /// <summary>Multiplies into everything that is drawn.</summary>
    [Field] public Color Color { get; set; } = Color.White;

    /// <summary>Whether a pointer over it hits it, instead of what lies below.</summary>
    [Field] public bool CatchesPointer { get; set; } = true;

    /// <summary>How far it draws beyond the object's rectangle, in units. What lies outside the window is not drawn.</summary>
    protected internal virtual float Reach => 0;

    /// <summary>Whether it is left out while its rectangle has no size. What has a size of its own, such as particles, is not.</summary>
    protected internal virtual bool NeedsRoom => true;

    /// <summary>
    /// Draws into the object's rectangle. The painter's canvas has its origin at the rectangle's top left corner, with y
    /// pointing down, as pictures and texts have it.
    /// </summary>
    protected internal abstract void Draw(Painter painter);
}
