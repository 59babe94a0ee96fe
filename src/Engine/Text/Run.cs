using SkiaSharp;

namespace Engine;

/// <summary>Letters of one line that look alike and are drawn together, or one sprite.</summary>
struct Run
{
    public int First, End;
    public LetterStyle Style;
    public float Size;

    /// <summary>From the top of the text's rectangle.</summary>
    public float Baseline;

    public SKTextBlob? Blob;

    /// <summary>Gradients of the letters and their outline.</summary>
    public SKShader? Fill, Outline;

    public Sight Sight;
}
