using System.Numerics;

namespace Ridar;

/// <summary>Draws what was made for one width in whatever width the object gets.</summary>
public sealed class ScaleRelativeToCurrentSize : Component
{
    [Field] Vector2 _standardSize = new(100);

    public void updateScale() => Object.Scale = new(new Vector2(Object.Size.X / _standardSize.X), 1);

    protected override void OnCreate() => updateScale();

    protected override void OnResize() => updateScale();
}
