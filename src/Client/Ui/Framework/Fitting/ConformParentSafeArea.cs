using System.Numerics;

namespace Ridar;

/// <summary>Moves what stands at the left edge of the screen as far in as the safe area begins.</summary>
public sealed class ConformParentSafeArea : ScreenFitter
{
    [Field] bool _fixHorizontal;

    float _moved;

    public void conformToSafeArea() => Fit();

    protected override void Fit()
    {
        if (!_fixHorizontal)
            return;
        Object.Offset += new Vector2(CanvasManager.Padding.Left - _moved, 0);
        _moved = CanvasManager.Padding.Left;
    }
}
