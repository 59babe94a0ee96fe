/*
 * Turns the text of a rect into anchors, pivot, offset and size. Parse takes the first word as the
 * form and the rest as numbers, whose count selects the variant. Anchors are fractions of the
 * parent with y growing upwards, so 1 is its top; SizeDelta is added to the span between them, and
 * Offset moves the pivot from its place in that span. Text that does not fit ends in a
 * FormatException, which the planner turns into a problem.
 */
using System.Numerics;

namespace Engine;

/// <summary>Where an object stands in its parent, read from the forms of <c>rect</c> (see the README beside this file).</summary>
readonly record struct Placement(Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 Offset, Vector2 SizeDelta)
{
    const string Forms = "'stretch', 'center 200 100', 'top-left 200 100 20 -20', 'stretch-top 120' or 'anchors 0 0 0.5 1'";

    public static readonly Placement Fill = new(Vector2.Zero, Vector2.One, new(0.5f), Vector2.Zero, Vector2.Zero);

    /// <summary>The same rectangle, turning and growing around another point.</summary>
    public Placement Around(Vector2 pivot) => this with { Pivot = pivot, Offset = Offset + (pivot - Pivot) * SizeDelta };

    public static Placement Parse(string text)
    {
        // Spaces and commas separate alike and runs of them count once, so "center 200, 100" gives
        // three words.
        string[] words = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 0)
            throw new FormatException($"an empty rect; expected {Forms}");
        // The first word is the form: "center 200 100" leaves n as 200 and 100.
        var n = new float[words.Length - 1];
        for (int i = 0; i < n.Length; i++)
            if (!Notation.IsNumber(words[i + 1], out n[i]))
                throw new FormatException($"'{words[i + 1]}' is no number; a rect looks like {Forms}");

        switch (words[0])
        {
            case "stretch":
                // One number is the margin on all sides, two are left/right and top/bottom, four
                // go round from the left; three are refused.
                return n.Length switch
                {
                    0 => Fill,
                    1 => Between(Vector2.Zero, Vector2.One, n[0], n[0], n[0], n[0]),
                    2 => Between(Vector2.Zero, Vector2.One, n[0], n[1], n[0], n[1]),
                    4 => Between(Vector2.Zero, Vector2.One, n[0], n[1], n[2], n[3]),
                    _ => throw Wrong("stretch [all] or [sides ends] or [left top right bottom]"),
                };
            case "anchors":
                // Without margins the anchors alone make the rectangle: "anchors 0 0 0.5 1" is the
                // left half of the parent.
                return n.Length switch
                {
                    4 => Between(new(n[0], n[1]), new(n[2], n[3]), 0, 0, 0, 0),
                    8 => Between(new(n[0], n[1]), new(n[2], n[3]), n[4], n[5], n[6], n[7]),
                    _ => throw Wrong("anchors minX minY maxX maxY [left top right bottom]"),
                };
            case "stretch-top" or "stretch-middle" or "stretch-bottom":
            {
                if (n.Length is not (1 or 3 or 4))
                    throw Wrong($"{words[0]} height [left right] [y]");
                float y = words[0] switch { "stretch-top" => 1, "stretch-bottom" => 0, _ => 0.5f };
                (float left, float right) = n.Length > 1 ? (n[1], n[2]) : (0, 0);
                // The pivot lies on the anchored edge, so a top strip hangs down from the parent's
                // top. "stretch-top 120 10 30" gives offset x -10 and size (-40, 120): in a parent
                // 400 wide it runs from 10 to 370.
                return new(new(0, y), new(1, y), new(0.5f, y), new((left - right) / 2, n.Length == 4 ? n[3] : 0), new(-left - right, n[0]));
            }
            case "stretch-left" or "stretch-center" or "stretch-right":
            {
                if (n.Length is not (1 or 3 or 4))
                    throw Wrong($"{words[0]} width [top bottom] [x]");
                float x = words[0] switch { "stretch-left" => 0, "stretch-right" => 1, _ => 0.5f };
                (float top, float bottom) = n.Length > 1 ? (n[1], n[2]) : (0, 0);
                // The same turned by a quarter, except that y grows upwards, so the larger bottom
                // margin moves it up: "stretch-left 80 20 60" gives offset y 20 and size (80,
                // -80).
                return new(new(x, 0), new(x, 1), new(x, 0.5f), new(n.Length == 4 ? n[3] : 0, (bottom - top) / 2), new(n[0], -top - bottom));
            }
            default:
                if (Point(words[0]) is not { } point)
                    throw new FormatException($"'{words[0]}' begins no rect; expected {Forms}");
                // Anchor and pivot are the same point, so x and y measure from corner to corner:
                // "top-left 200 100 20 -20" stands 20 right of and 20 below the parent's top left.
                return n.Length switch
                {
                    2 => new(point, point, point, Vector2.Zero, new(n[0], n[1])),
                    4 => new(point, point, point, new(n[2], n[3]), new(n[0], n[1])),
                    _ => throw Wrong($"{words[0]} width height [x y]"),
                };
        }
    }

    static FormatException Wrong(string form) => new($"a wrong count of numbers in rect; expected {form}");

    /// <summary>
    /// Null for an unknown name lets Parse quote the word together with the valid forms.
    /// </summary>
    static Vector2? Point(string name) => name switch
    {
        "center" => new(0.5f, 0.5f),
        "left" => new(0, 0.5f),
        "right" => new(1, 0.5f),
        "top" => new(0.5f, 1),
        "bottom" => new(0.5f, 0),
        "top-left" => new(0, 1),
        "top-right" => new(1, 1),
        "bottom-left" => new(0, 0),
        "bottom-right" => new(1, 0),
        _ => null,
    };

    /// <summary>
    /// Margins become a centre shift and a shrinkage. Left 10, top 20, right 30, bottom 40 give
    /// offset (-10, 10) and size (-40, -60); in a parent of 200 by 100 that is 160 by 40 around
    /// (90, 60).
    /// </summary>
    static Placement Between(Vector2 min, Vector2 max, float left, float top, float right, float bottom) =>
        new(min, max, new(0.5f), new((left - right) / 2, (bottom - top) / 2), new(-left - right, -top - bottom));
}
