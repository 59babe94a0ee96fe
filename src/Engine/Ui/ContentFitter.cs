using System.Numerics;

namespace Engine;

/// <summary>
/// Makes its object as large as its contents ask. An axis that a group above controls is the group's.
/// </summary>
public sealed class ContentFitter : LayoutNode
{
    [Field] public bool FitWidth { get; set => Set(ref field, value); }

    [Field] public bool FitHeight { get; set => Set(ref field, value); }

    /// <summary>Where a text begins to wrap, so that a bubble grows only so wide; 0 for no end.</summary>
    [Field] public float MaxWidth { get; set => Set(ref field, value); }

    /// <summary>The width that the object has or will have.</summary>
    public float Width
    {
        get
        {
            if (!FitWidth)
                return Object.Size.X;
            float width = Layout.WidthOf(Object).Preferred;
            return MaxWidth > 0 ? MathF.Min(width, MaxWidth) : width;
        }
    }

    internal float HeightFor(float width) => FitHeight ? Layout.HeightOf(Object, width).Preferred : Object.Size.Y;

    internal override void Arrange()
    {
        (bool widthIsSet, bool heightIsSet) = SetByGroup;
        float width = widthIsSet ? Object.Size.X : Width;
        float height = heightIsSet ? Object.Size.Y : HeightFor(width);
        if (Object.Size != new Vector2(width, height))
            Object.Size = new(width, height);
    }

    protected override void OnEnable()
    {
        Object.Fitter = this;
        Layout.Mark(Object);
    }

    protected override void OnDisable()
    {
        if (Object.Fitter == this)
            Object.Fitter = null;
    }

    void Set<T>(ref T field, T value)
    {
        field = value;
        if (Object != null)
            Layout.Mark(Object);
    }
}
