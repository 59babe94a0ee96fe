using System.Numerics;

namespace Engine;

public sealed partial class SceneObject
{
    /// <summary>The running group that places this object's children.</summary>
    internal LayoutGroup? Arranger { get; set; }

    /// <summary>The running fitter that gives this object its size.</summary>
    internal ContentFitter? Fitter { get; set; }

    /// <summary>The running view that scrolls this object.</summary>
    internal ScrollView? Scroller { get; set; }

    /// <summary>In drawing order, without those that a scroll view has moved out of its window.</summary>
    internal ReadOnlySpan<SceneObject> ChildrenInSight => Scroller is { } view ? view.InSight : ChildSpan;

    /// <summary>Puts the rectangle that far right of and below the parent's top left corner, in the given size.</summary>
    internal void PlaceInside(Vector2 corner, Vector2 size)
    {
        var topLeft = new Vector2(0, 1);
        var at = new Vector2(corner.X + size.X * _pivot.X, -corner.Y - size.Y * (1 - _pivot.Y));
        if (_anchorMin == topLeft && _anchorMax == topLeft && _sizeDelta == size && _offset == at)
            return;
        _anchorMin = _anchorMax = topLeft;
        _sizeDelta = size;
        _offset = at;
        Placed();
    }
}
