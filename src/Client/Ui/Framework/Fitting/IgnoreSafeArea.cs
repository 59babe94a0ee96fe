using System.Numerics;

namespace Ridar;

/// <summary>Lets a ground or a bar reach to the edge of the screen, while what stands beside it keeps clear of notches.</summary>
public sealed class IgnoreSafeArea : ScreenFitter
{
    [Flags]
    public enum IgnoreSafeAreaDirections { None = 0, Top = 1, Right = 2, Bottom = 4, Left = 8, Everything = 15 }

    /// <summary>As large as the screen, wherever the object hangs.</summary>
    [Field] bool _setWithDimensions;

    /// <summary>For bars of a fixed height at the top or the bottom.</summary>
    [Field] bool _anchored;
    [Field] IgnoreSafeAreaDirections _safeAreaDirection = IgnoreSafeAreaDirections.Everything;

    public event Action? afterFix;

    public bool fixedSettings { get; private set; }

    public void fixPadding() => Fit();

    protected override void Fit()
    {
        if (Object.GetAbove<CanvasManager.CanvasLayer>() == null)
            return;
        if (_setWithDimensions)
        {
            Object.AnchorMin = Object.AnchorMax = Object.Pivot = new(0.5f);
            Cover(Object, Canvas.Size, keepsAspect: false);
        }
        else
            Grow(CanvasManager.Padding);
        if (_anchored && Object.AnchorMin.Y == Object.AnchorMax.Y && Object.AnchorMin.Y is 0 or 1)
            Object.Offset = new(Object.Offset.X, -(Object.AnchorMin.Y == 1 ? CanvasManager.Padding.Top : CanvasManager.Padding.Bottom));
        fixedSettings = true;
        afterFix?.Invoke();
    }

    /// <summary>Only where it fills its parent from side to side.</summary>
    void Grow(Edges margins)
    {
        Vector2 min = Object.Offset - Object.SizeDelta * Object.Pivot, max = min + Object.SizeDelta;
        if (Object is { AnchorMin.X: 0, AnchorMax.X: 1 })
        {
            min.X = Ignores(IgnoreSafeAreaDirections.Left) ? -margins.Left : min.X;
            max.X = Ignores(IgnoreSafeAreaDirections.Right) ? margins.Right : max.X;
        }
        if (Object is { AnchorMin.Y: 0, AnchorMax.Y: 1 })
        {
            min.Y = Ignores(IgnoreSafeAreaDirections.Bottom) ? -margins.Bottom : min.Y;
            max.Y = Ignores(IgnoreSafeAreaDirections.Top) ? margins.Top : max.Y;
        }
        Object.SizeDelta = max - min;
        Object.Offset = min + (max - min) * Object.Pivot;
    }

    bool Ignores(IgnoreSafeAreaDirections side) => _safeAreaDirection.HasFlag(side);
}
