namespace Ridar;

/// <summary>
/// The patterns of a card by the numbers that design data and the generator use: rows 0 to 4, columns 5 to 9, the two
/// diagonals, the corners, and the patterns of other rules. Cells are (column, row).
/// </summary>
public static class BingoPatterns
{
    public const int FirstColumn = 5, Falling = 10, Rising = 11, Corners = 12, Blackout = 13, Collection = 14, Path = 15;

    /// <summary>The thirteen lines of an ordinary room, with the centre.</summary>
    public static readonly (int Column, int Row)[][] Lines = Enumerable.Range(0, 13).Select(Line).ToArray();

    /// <summary>Every cell, column by column.</summary>
    public static readonly (int Column, int Row)[] All = [.. Enumerable.Range(0, 25).Select(static i => (i / 5, i % 5))];

    /// <summary>The lines through a cell, in the order in which a card looks for them.</summary>
    public static IEnumerable<int> Through(int column, int row)
    {
        yield return FirstColumn + column;
        yield return row;
        if (column is 0 or 4 && row is 0 or 4)
            yield return Corners;
        if (column + row == 4)
            yield return Rising;
        if (column == row)
            yield return Falling;
    }

    static (int, int)[] Line(int id) => id switch
    {
        < FirstColumn => [(0, id), (1, id), (2, id), (3, id), (4, id)],
        < Falling => [(id - 5, 0), (id - 5, 1), (id - 5, 2), (id - 5, 3), (id - 5, 4)],
        Falling => [(0, 0), (1, 1), (2, 2), (3, 3), (4, 4)],
        Rising => [(0, 4), (1, 3), (2, 2), (3, 1), (4, 0)],
        _ => [(0, 0), (4, 0), (4, 4), (0, 4)],
    };
}
