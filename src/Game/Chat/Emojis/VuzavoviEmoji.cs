/*
 * Turns a hexadecimal code point into a picture, and on a tap into the string for onTapped, so
 * setEmoji must come before any tap.
 */
using System.Globalization;

namespace Ridar;

/// <summary>An emoji to tap.</summary>
public sealed class VuzavoviEmoji : MonoVuzavovi
{
    [Field] Image _image;

    int _code;

    public event Action<string>? onTapped;

    public void setEmoji(string code)
    {
        _code = int.Parse(code, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        _image.Picture = Emoji.Find(_code);
    }

    public void tapEmoji() => onTapped?.Invoke(char.ConvertFromUtf32(_code));
}
