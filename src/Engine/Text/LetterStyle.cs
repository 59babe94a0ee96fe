namespace Engine;

/// <summary>What tags say about a stretch of a text. What they leave open follows the text's own settings.</summary>
readonly record struct LetterStyle(Face Face)
{
    public Color? Color { get; init; }

    /// <summary>Times the text's own size, or in units where <see cref="Size"/> is set.</summary>
    public float Scale { get; init; } = 1;
    public float Size { get; init; }
}
