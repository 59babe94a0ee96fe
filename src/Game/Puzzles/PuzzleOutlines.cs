using System.Globalization;
using System.Numerics;
using System.Text;

namespace Ridar;

/// <summary>How the pieces of a grid interlock.</summary>
public sealed class PuzzleOutlines
{
    /// <summary>A piece without its knobs, and how far they stand out.</summary>
    const float Cell = 100, Knob = 24;

    /// <summary>Half a side, from its corner to the top of the knob: along the side, and away from it.</summary>
    static readonly Vector2[] half = [new(0, 0), new(24, 4), new(44, 5), new(40, -6), new(36, -15), new(38, -Knob), new(50, -Knob)];

    static readonly Dictionary<(int, int), PuzzleOutlines> known = [];

    PuzzleOutlines(int x, int y)
    {
        Picture[] pieces = new Picture[x * y];
        Rect[] places = new Rect[x * y];
        StringBuilder lines = new();
        for (int column = 0; column < x; column++)
            for (int row = 0; row < y; row++)
            {
                Vector2 corner = new(column * Cell, row * Cell), right = new(Cell, 0), down = new(0, Cell);
                // Clockwise. Knobs point up and down from every other piece, and to the sides from those between.
                int knob = (column + row) % 2 == 0 ? 1 : -1;
                StringBuilder path = new($"M{Number(corner)}");
                Side(path, corner, right, row == 0 ? 0 : knob);
                Side(path, corner + right, down, column == x - 1 ? 0 : -knob);
                Side(path, corner + right + down, -right, row == y - 1 ? 0 : knob);
                Side(path, corner + down, -down, column == 0 ? 0 : -knob);
                lines.Append(path).Append('Z');
                Vector2 min = Vector2.Max(corner - new Vector2(Knob + 2), default), max = Vector2.Min(corner + right + down + new Vector2(Knob + 2), new Vector2(x, y) * Cell);
                int index = column * y + row;
                places[index] = new Rect(min.X / (x * Cell), 1 - max.Y / (y * Cell), (max.X - min.X) / (x * Cell), (max.Y - min.Y) / (y * Cell));
                pieces[index] = Draw(x, y, string.Create(CultureInfo.InvariantCulture,
                    $"""<view id="piece" viewBox="{min.X} {min.Y} {max.X - min.X} {max.Y - min.Y}"/><path d="{path}Z"/>""")).Part("piece")!;
            }
        (Pieces, Places) = (pieces, places);
        Lines = Draw(x, y, $"""
            <path d="{lines}" fill="none" stroke="#2B1055" stroke-opacity=".45" stroke-width="3.4"/>
            <path d="{lines}" fill="none" stroke="#fff" stroke-opacity=".5" stroke-width="1.2"/>
            """);
    }

    /// <summary>What to cut out of the whole picture for each piece.</summary>
    public IReadOnlyList<Picture> Pieces { get; }

    /// <summary>Where each of those lies in the whole picture, as shares of its size from the bottom left.</summary>
    public IReadOnlyList<Rect> Places { get; }

    /// <summary>The seams between all pieces.</summary>
    public Picture Lines { get; }

    public static PuzzleOutlines Of(int x, int y)
    {
        if (!known.TryGetValue((x, y), out PuzzleOutlines? outlines))
            known[(x, y)] = outlines = new(x, y);
        return outlines;
    }

    static void Side(StringBuilder path, Vector2 from, Vector2 along, int knob)
    {
        if (knob != 0)
        {
            Vector2 way = along / Cell, inwards = new(-way.Y, way.X);
            Vector2 At(int i, bool second) => from + way * (second ? Cell - half[i].X : half[i].X) + inwards * half[i].Y * knob;
            path.Append($"C{Number(At(1, false))} {Number(At(2, false))} {Number(At(3, false))}C{Number(At(4, false))} {Number(At(5, false))} {Number(At(6, false))}")
                .Append($"C{Number(At(5, true))} {Number(At(4, true))} {Number(At(3, true))}C{Number(At(2, true))} {Number(At(1, true))} {Number(At(0, true))}");
        }
        else
            path.Append($"L{Number(from + along)}");
    }

    static string Number(Vector2 point) => string.Create(CultureInfo.InvariantCulture, $"{point.X:0.##} {point.Y:0.##}");

    static Picture Draw(int x, int y, string content) => Picture.Load($"puzzle {x} x {y}", new MemoryStream(Encoding.UTF8.GetBytes(
        string.Create(CultureInfo.InvariantCulture, $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {x * Cell} {y * Cell}">{content}</svg>"""))));
}
