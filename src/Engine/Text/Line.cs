namespace Engine;

/// <summary>A line of a laid out text, with its letters' range. White space at its end hangs over and counts for nothing.</summary>
struct Line
{
    public int First, End, VisibleEnd;
    public float Width, Ascent, Descent;
    public Alignment Align;

    /// <summary>To the line above, in parts of the natural distance or in units.</summary>
    public Measure Spacing;

    /// <summary>From the left and from the top of the text's rectangle.</summary>
    public float X, Baseline;

    /// <summary>Where the dots stand for what was cut off.</summary>
    public float Dots;

    /// <summary>Ends because the text says so, and not for lack of room.</summary>
    public bool EndsParagraph;

    /// <summary>Ends within a word that is longer than the line.</summary>
    public bool TearsWord;
    public bool HasEllipsis;
}
