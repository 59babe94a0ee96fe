namespace Engine;

[Flags]
enum LetterKind : byte
{
    None,
    White = 1,
    /// <summary>Ends its line.</summary>
    NewLine = 2,
    /// <summary>A line may break behind it.</summary>
    Breaks = 4,
    /// <summary>Written from right to left.</summary>
    Leftwards = 8,
}

/// <summary>What a reader sees as one character, however many code points it is made of.</summary>
struct Letter
{
    public int Start, Length;
    public int Glyph, GlyphCount;
    public LetterKind Kind;

    /// <summary>In parts of the font size.</summary>
    public float Advance;

    /// <summary>The tags that hold for it.</summary>
    public int Style;

    /// <summary>Its place in the text's rectangle, from the left.</summary>
    public float X, Width;
    public int Line;

    public readonly bool Is(LetterKind kind) => (Kind & kind) != 0;
}
