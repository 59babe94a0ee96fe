using System.Numerics;

namespace Engine;

/// <summary>
/// Children of one size, in as many rows as let them be largest. They are scaled, so that what they show stays as it is arranged.
/// </summary>
public sealed class FillLayout : LayoutGroup
{
    [Field] public Vector2 Spacing { get; set => Set(ref field, value); }

    /// <summary>However much room there is.</summary>
    [Field] public float MaxScale { get; set => Set(ref field, value); } = float.PositiveInfinity;

    internal override bool SetsWidths => false;
    internal override bool SetsHeights => false;

    private protected override Extent MeasureWidth() => default;

    private protected override Extent MeasureHeight(float width) => default;

    private protected override void PlaceItems(Vector2 room)
    {
        if (Items.Count == 0)
            return;
        Vector2 size = Items[0].Size, step = size + Spacing;
        (int columns, float scale) = (0, 0);
        for (int c = 1; c <= Items.Count; c++)
        {
            Vector2 fits = room / (new Vector2(c, RowsOf(c)) * step - Spacing);
            if (MathF.Min(fits.X, fits.Y) is var s && s > scale)
                (columns, scale) = (c, s);
        }
        scale = MathF.Min(scale, MaxScale);
        int rows = RowsOf(columns);
        for (int i = 0; i < Items.Count; i++)
        {
            int row = i / columns, inRow = Math.Min(columns, Items.Count - row * columns);
            Vector2 middle = room / 2 + new Vector2(i % columns - (inRow - 1) / 2f, row - (rows - 1) / 2f) * step * scale;
            Items[i].Scale = new(scale, scale, 1);
            Place(Items[i], middle - size / 2, size);
        }
    }

    int RowsOf(int columns) => (Items.Count + columns - 1) / columns;
}
