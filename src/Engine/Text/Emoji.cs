using System.Globalization;

namespace Engine;

/// <summary>The pictures that stand for emoji in texts. <c>content/fonts/emoji.txt</c> has their codes, and a picture for each.</summary>
public static class Emoji
{
    static Dictionary<int, string>? _pictures;

    static Emoji() => Statics.OnReset(() => _pictures = null);

    /// <summary>The picture of the emoji with that code; null when there is none.</summary>
    public static Picture? Find(int code) => (_pictures ??= Read()).TryGetValue(code, out string? name) ? Assets.Get<Picture>(name) : null;

    /// <summary>The one that a text begins with, and how many characters make it.</summary>
    internal static Picture? At(ReadOnlySpan<char> text, out int length)
    {
        length = 1;
        if (text[0] < '⌀' || System.Text.Rune.DecodeFromUtf16(text, out System.Text.Rune first, out _) != System.Buffers.OperationStatus.Done ||
            Find(first.Value) is not { } picture)
            return null;
        length = StringInfo.GetNextTextElementLength(text);
        return picture;
    }

    static Dictionary<int, string> Read()
    {
        string file = Path.Combine(Assets.Root, "fonts", "emoji.txt");
        return !File.Exists(file) ? [] : File.ReadLines(file).Select(static line => line.Split(' '))
            .ToDictionary(static parts => int.Parse(parts[0], NumberStyles.HexNumber, CultureInfo.InvariantCulture), static parts => parts[1]);
    }
}
