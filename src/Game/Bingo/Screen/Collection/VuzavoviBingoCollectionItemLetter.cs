/*
 * Shows one letter of the tray, which changes colour and springs up when collected and can be put
 * back to its default colour with a shake.
 */
namespace Ridar;

/// <summary>A place for a letter, which can be read from the start.</summary>
public sealed class VuzavoviBingoCollectionItemLetter : VuzavoviBingoCollectionItem
{
    [Field] Text _letterText;
    [Field] Color _defaultColor;
    [Field] public Color collectedColor { get; set; }

    public string letter => _letterText.Value;

    public override void init(string content) => _letterText.Value = content;

    public override void collected()
    {
        _letterText.ColorTo(collectedColor, 0.15f);
        // Zero first, so that the elastic tween has something to grow from; the colour is done
        // long before it, after 0.15 of 1 second.
        _letterText.Object.Scale = default;
        _letterText.Object.ScaleTo(1, 1).Ease(Ease.OutElastic);
    }

    public void resetColor()
    {
        _letterText.ColorTo(_defaultColor, 0.15f);
        _letterText.Object.ShakePosition(new(1, 1, 0), 0.5f);
    }
}
