/*
 * Shows the emoji at the page's buttonSpriteIndex as its icon, and on a tap has the modal turn to
 * the page number that initialize stored.
 */
using System.Globalization;

namespace Ridar;

/// <summary>Turns to a page of emoji.</summary>
public sealed class VuzavoviEmojiPageButton : MonoVuzavovi
{
    [Field] Image _icon;

    ModalPickEmoji? _pickEmoji;
    int _index;

    public void initialize(ModalPickEmoji pickEmoji, int index, EmojiPage page)
    {
        (_pickEmoji, _index) = (pickEmoji, index);
        _icon.Picture = Emoji.Find(int.Parse(page.unicodes[page.buttonSpriteIndex], NumberStyles.HexNumber, CultureInfo.InvariantCulture));
    }

    public void tapPage() => _pickEmoji!.setPage(_index);
}
