namespace Engine;

/// <summary>What tags say about a stretch of a text. What they leave open follows the text's own settings.</summary>
record struct LetterStyle(FontWeight Weight, bool Italic)
{
    public Face Face = Face.Of(Weight, Italic);

    /// <summary>The face that holds for all that the game has letters for.</summary>
    public readonly Face OwnFace => Face.Of(Weight, Italic);

    public bool Underlined, Struck;
    public Color? Color;
    public Measure Size = new(1, true), Offset, LineHeight;
    public Alignment? Align;
    public string? Link;
    public Picture? Picture;
}
