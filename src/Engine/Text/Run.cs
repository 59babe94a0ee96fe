using SkiaSharp;

namespace Engine;

/// <summary>Letters of one line that look alike and are drawn together.</summary>
struct Run
{
    public int First, End;
    public int Style;
    public float Size;
    public SKTextBlob? Blob;
}
