namespace Engine;

/// <summary>A word or a line of a text: its characters from the first up to, but not including, the end.</summary>
public readonly record struct TextPart(int First, int End)
{
    public int Count => End - First;
}
