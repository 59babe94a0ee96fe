/*
 * Lays a group's items out one after another, with the same code for rows and columns.
 * MeasureWidth stores what each item asks for, MeasureHeight shares out a given width and asks for
 * heights to match, and PlaceItems shares out the height and places the items. The arrays carry
 * results between these steps by index into Items, so widths must be settled before heights.
 */
using System.Numerics;

namespace Engine;

/// <summary>Children one after another, in a row or a column.</summary>
public abstract class LineLayout : LayoutGroup
{
    /// <summary>
    /// Entries past Items.Count may be left from a longer list, so loops stop at the count, not at
    /// Length.
    /// </summary>
    Extent[] _widths = [], _heights = [];
    float[] _solvedWidths = [], _solvedHeights = [];

    [Field] public float Spacing { get; set => Set(ref field, value); }

    /// <summary>Gives the children the width that they ask for, instead of leaving them theirs.</summary>
    [Field] public bool ControlWidth { get; set => Set(ref field, value); }

    [Field] public bool ControlHeight { get; set => Set(ref field, value); }

    /// <summary>Shares the room that is left over among all children. Those that keep their size get space around them.</summary>
    [Field] public bool ExpandWidth { get; set => Set(ref field, value); }

    [Field] public bool ExpandHeight { get; set => Set(ref field, value); }

    private protected abstract bool IsColumn { get; }

    private protected override bool? GoesDown => IsColumn;

    internal override bool SetsWidths => ControlWidth;
    internal override bool SetsHeights => ControlHeight;

    private protected override Extent MeasureWidth()
    {
        int count = Items.Count;
        if (_widths.Length < count)
        {
            // Nothing is copied over: widths are refilled below, and Measure has set _heightFor to
            // NaN, which equals no width, so heights are worked out again.
            int room = Math.Max(count, _widths.Length * 2);
            _widths = new Extent[room];
            _heights = new Extent[room];
            _solvedWidths = new float[room];
            _solvedHeights = new float[room];
        }
        for (int i = 0; i < count; i++)
            _widths[i] = ControlWidth ? Layout.WidthOf(Items[i]) : Fixed(Items[i].Fitter?.Width ?? Items[i].Size.X);
        return IsColumn ? Largest(_widths) : Sum(_widths);
    }

    private protected override Extent MeasureHeight(float width)
    {
        Solve(_widths, _solvedWidths, width, !IsColumn, ControlWidth, ExpandWidth);
        for (int i = 0; i < Items.Count; i++)
        {
            // An item that keeps its width may sit in a wider slot, so its height is asked for its
            // own width.
            float itemWidth = ControlWidth ? _solvedWidths[i] : _widths[i].Preferred;
            _heights[i] = ControlHeight ? Layout.HeightOf(Items[i], itemWidth) : Fixed(Items[i].Fitter?.HeightFor(itemWidth) ?? Items[i].Size.Y);
        }
        return IsColumn ? Sum(_heights) : Largest(_heights);
    }

    private protected override void PlaceItems(Vector2 room)
    {
        // The padding is added because LayoutHeight takes it off again.
        LayoutHeight(room.X + Padding.Left + Padding.Right); // settles widths and heights
        Solve(_heights, _solvedHeights, room.Y, IsColumn, ControlHeight, ExpandHeight);
        Vector2 before = Align.Before(), at = default;
        if (IsColumn)
            at.Y = (room.Y - Total(_solvedHeights)) * before.Y;
        else
            at.X = (room.X - Total(_solvedWidths)) * before.X;

        for (int i = 0; i < Items.Count; i++)
        {
            var slot = new Vector2(_solvedWidths[i], _solvedHeights[i]);
            var size = new Vector2(ControlWidth ? slot.X : _widths[i].Preferred, ControlHeight ? slot.Y : _heights[i].Preferred);
            // Along the line an item is aligned within its slot, across it within the whole room.
            Vector2 spare = IsColumn ? new(room.X - size.X, slot.Y - size.Y) : new(slot.X - size.X, room.Y - size.Y);
            Place(Items[i], at + spare * before, size);
            if (IsColumn)
                at.Y += slot.Y + Spacing;
            else
                at.X += slot.X + Spacing;
        }
    }

    static Extent Fixed(float size) => new(size, size);

    /// <summary>How much each item gets of the room: along the line they share it, across it each has all.</summary>
    void Solve(Extent[] asked, float[] solved, float room, bool along, bool control, bool expand)
    {
        int count = Items.Count;
        Extent all = along ? Sum(asked) : default;
        float flexible = 0;
        for (int i = 0; i < count; i++)
            flexible += Share(asked[i], expand);

        // With Preferred 100 and 200, Min 50 and 100, and a room of 225, spare is -75 and squeeze
        // 75 / 150 = 0.5, which gives 75 and 150. Squeeze stops at 1, so items at their Min may
        // overflow.
        float spare = room - all.Preferred;
        float squeeze = spare >= 0 || all.Preferred <= all.Min ? 0 : MathF.Min(1, -spare / (all.Preferred - all.Min));
        for (int i = 0; i < count; i++)
        {
            // Across the line, a controlled item with Min 50 and Preferred 100 gets 100 of 300, or
            // all 300 if it has a share; of 20 it gets 50.
            float share = Share(asked[i], expand);
            if (!along)
                solved[i] = control ? Math.Clamp(room, asked[i].Min, share > 0 ? MathF.Max(room, asked[i].Min) : asked[i].Preferred) : asked[i].Preferred;
            else if (spare > 0 && flexible > 0)
                solved[i] = asked[i].Preferred + spare * share / flexible;
            else
                solved[i] = float.Lerp(asked[i].Preferred, asked[i].Min, squeeze);
        }
    }

    /// <summary>
    /// Expanding turns shares of 0 and 2 into 1 and 2, so 30 spare units split into 10 and 20.
    /// </summary>
    static float Share(Extent asked, bool expand) => expand ? MathF.Max(1, asked.Flexible) : asked.Flexible;

    Extent Sum(Extent[] extents)
    {
        // Gaps count in Min and Preferred alike, so squeezing leaves them whole.
        float gaps = Spacing * Math.Max(0, Items.Count - 1);
        var sum = new Extent(gaps, gaps);
        for (int i = 0; i < Items.Count; i++)
            sum = new(sum.Min + extents[i].Min, sum.Preferred + extents[i].Preferred, sum.Flexible + extents[i].Flexible);
        return sum;
    }

    Extent Largest(Extent[] extents)
    {
        Extent largest = default;
        for (int i = 0; i < Items.Count; i++)
            largest = Extent.Larger(largest, extents[i]);
        return largest;
    }

    float Total(float[] solved)
    {
        // Must match the gaps in Sum, or alignment would start the line at the wrong place.
        float total = Spacing * Math.Max(0, Items.Count - 1);
        for (int i = 0; i < Items.Count; i++)
            total += solved[i];
        return total;
    }
}
