using System.Numerics;

namespace Engine;

public enum AspectFit { Inside, Around, HeightFromWidth, WidthFromHeight }

/// <summary>Keeps the rectangle's proportions: as large as fits inside the parent, just covering it, or from one of its sides. Sides
/// that a group above sets stay as they are.</summary>
public sealed class AspectFitter : LayoutNode
{
    [Field] public AspectFit Fit { get; set => Set(ref field, value); }

    /// <summary>Width divided by height.</summary>
    [Field] public float Ratio { get; set => Set(ref field, MathF.Max(0.001f, value)); } = 1;

    internal override void Arrange()
    {
        (bool widthIsSet, bool heightIsSet) = SetByGroup;
        Vector2 size = Object.Size;
        switch (Fit)
        {
            case AspectFit.HeightFromWidth when !heightIsSet:
                Object.Size = new(size.X, size.X / Ratio);
                return;
            case AspectFit.WidthFromHeight when !widthIsSet:
                Object.Size = new(size.Y * Ratio, size.Y);
                return;
            case AspectFit.Inside or AspectFit.Around when Object.Parent is not { Arranger: { } }:
                break;
            default:
                return;
        }
        // Stretched over the parent, it hears of every change of the parent's size.
        Object.AnchorMin = Vector2.Zero;
        Object.AnchorMax = Vector2.One;
        Vector2 room = Object.Parent?.Size ?? default;
        float width = Fit is AspectFit.Inside == room.X < room.Y * Ratio ? room.X : room.Y * Ratio;
        Object.Size = new(width, width / Ratio);
        Object.Offset = default;
    }

    void Set<T>(ref T field, T value)
    {
        field = value;
        Queue();
    }
}
