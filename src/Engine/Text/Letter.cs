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
    /// <summary>Is read from right to left.</summary>
    Backwards = 8,
}

/// <summary>What a reader sees as one character, however many code points it is made of.</summary>
struct Letter
{
    /// <summary>Its stretch of the text without tags.</summary>
    public int Start, Length;
    public int Glyph, GlyphCount;
    public LetterKind Kind;

    /// <summary>Which of the text's styles holds for it.</summary>
    public int Style;

    /// <summary>In parts of the font size.</summary>
    public float Advance;

    /// <summary>Its place in the text's rectangle, once it is arranged. A letter that was cut off stands in line -1.</summary>
    public float X, Width;
    public int Line;

    public readonly bool Is(LetterKind kind) => (Kind & kind) != 0;
}
