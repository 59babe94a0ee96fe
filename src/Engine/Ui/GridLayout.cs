using System.Numerics;

namespace Engine;

/// <summary>Children in cells of one size, row by row or column by column.</summary>
public sealed class GridLayout : LayoutGroup
{
    [Field] public Vector2 Cell { get; set => Set(ref field, value); } = new(100);

    [Field] public Vector2 Spacing { get; set => Set(ref field, value); }

    /// <summary>0 for as many as there is room for.</summary>
    [Field] public int Columns { get; set => Set(ref field, value); }

    /// <summary>Counts only while <see cref="Columns"/> is 0: as many columns as it takes to have no more rows than that.</summary>
    [Field] public int Rows { get; set => Set(ref field, value); }

    /// <summary>Fills a column before it begins the next one.</summary>
    [Field] public bool Down { get; set => Set(ref field, value); }

    /// <summary>A last row that is not full stands where the alignment says, and not where the others begin.</summary>
    [Field] public bool AlignsLast { get; set => Set(ref field, value); }

    private protected override bool? GoesDown => !Down;

    internal override bool SetsWidths => true;
    internal override bool SetsHeights => true;

    internal override bool HeedsContentOf(SceneObject child) => false;

    private protected override Extent MeasureWidth()
    {
        int columns = Columns > 0 ? Columns : Rows > 0 ? (Items.Count + Rows - 1) / Rows : Items.Count;
        return new(Along(Columns > 0 || Rows > 0 ? columns : Math.Min(1, columns), Cell.X, Spacing.X), Along(columns, Cell.X, Spacing.X));
    }

    private protected override Extent MeasureHeight(float width)
    {
        float height = Along(RowsIn(ColumnsIn(width)), Cell.Y, Spacing.Y);
        return new(height, height);
    }

    private protected override void PlaceItems(Vector2 room)
    {
        int columns = ColumnsIn(room.X), rows = RowsIn(columns);
        int used = Down ? columns : Math.Min(columns, Items.Count);
        Vector2 first = (room - new Vector2(Along(used, Cell.X, Spacing.X), Along(rows, Cell.Y, Spacing.Y))) * Align.Before();
        int missing = AlignsLast && !Down && rows > 1 ? rows * columns - Items.Count : 0;
        for (int i = 0; i < Items.Count; i++)
        {
            var at = Down ? new Vector2(i / rows, i % rows) : new Vector2(i % columns, i / columns);
            if (at.Y == rows - 1)
                at.X += missing * Align.Before().X;
            Place(Items[i], first + at * (Cell + Spacing), Cell);
        }
    }

    int ColumnsIn(float width) =>
        Columns > 0 ? Columns :
        Rows > 0 ? Math.Max(1, (Items.Count + Rows - 1) / Rows) :
        Math.Max(1, (int)((width + Spacing.X + 0.01f) / (Cell.X + Spacing.X)));

    int RowsIn(int columns) => Math.Max(1, (Items.Count + columns - 1) / columns);

    static float Along(int count, float cell, float spacing) => count > 0 ? count * (cell + spacing) - spacing : 0;
}
