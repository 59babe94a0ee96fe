using System.Numerics;

namespace Ridar;

/// <summary>Uses the height that a screen has more than the design: what hangs here gets larger, and still has the parent's width.</summary>
public sealed class GrowsWithHeight : ScreenFitter
{
    [Field] float _most = 1.35f;

    protected override void Fit()
    {
        float growth = Math.Clamp(Screen.Size.Y / Screen.Design.Y, 1, _most);
        Object.Scale = new(growth);
        Object.Size = new Vector2(Object.Parent!.Size.X / growth, Object.Size.Y);
    }
}
