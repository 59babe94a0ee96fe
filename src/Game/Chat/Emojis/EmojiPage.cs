namespace Ridar;

/// <summary>Emoji that are shown together, by their codes.</summary>
public sealed class EmojiPage
{
    /// <summary>Which of them stands on the page's button.</summary>
    [Field] public int buttonSpriteIndex { get; set; }

    /// <summary>In hexadecimal digits.</summary>
    [Field] public List<string> unicodes { get; set; } = [];
}
