/*
 * Fills a picture, an amount and, where there is a text for it, a name from the one leaf given to
 * setToken; each call overwrites what the last one showed.
 */
namespace Ridar;

/// <summary>One thing of a payout or a price: its picture, how much of it, and what it is called.</summary>
public sealed class VuzavoviMLToken : MonoVuzavovi
{
    [Field] Image _icon;
    [Field] Text _amountText;
    [Field] Text? _nameText;

    public VexmorMLLeaf token { get; private set; } = null!;
    public Image icon => _icon;

    public void setToken(VexmorMLLeaf shown)
    {
        token = shown;
        Helpers.SetContent(_icon, Helpers.GetSprite(shown));
        _amountText.Object.Active = !shown.data.GetValueForKey("hideAmount", false);
        _amountText.Value = Amount(shown);
        if (_nameText != null)
            _nameText.Value = new StringLocalized(Helpers.GetName(shown)).value;
    }

    /// <summary>
    /// An "amount_override" wins over everything and goes through localization; next a
    /// "time_extend" target becomes a duration behind a plus sign, and otherwise the target is
    /// shown as a number.
    /// </summary>
    static string Amount(VexmorMLLeaf shown) =>
        shown.data.TryGetValue("amount_override", out object? given) ? new StringLocalized(Values.Text(given)).value :
        shown.data.GetValueOrDefault("operator") is "time_extend" ? $"+{Helpers.TimeToHuman((int)shown.target())}" :
        Helpers.Number(shown.target());
}
