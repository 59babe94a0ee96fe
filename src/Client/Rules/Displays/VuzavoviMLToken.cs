/*
 * Turns one rule token into an icon, an amount text and, where there is one, a name. `setToken` is
 * the entry: it stores the token, reads row and amount from it, undoes an earlier departure and
 * then redraws picture, mark and texts. Until it has run, `token` is null, which taps and language
 * changes check for. `MLDisplay` creates and fills these items, and skips those whose `atobed` is
 * set when it starts flights.
 */
using Orientation = Ridar.TooltipBase.Orientation;

namespace Ridar;

/// <summary>
/// One thing of a payout or a price: its picture and how much of it. A tap says what it is. How it moves stands in its other half.
/// </summary>
public sealed partial class VuzavoviMLToken : MonoVuzavovi, MLDisplay.IMLDisplayVuzavovi, ILocalized
{
    /// <summary>The picture is what the token or its row says, and not the one that stands there.</summary>
    [Field] bool _setDynamicImage = true;

    /// <summary>Takes the token's "display_sprite" all the same.</summary>
    [Field] bool _displayVuzavovi;
    [Field] Text _amountText;

    /// <summary>What is hidden in place of the amount.</summary>
    [Field] SceneObject? _textContainer;
    [Field] Image _icon;
    [Field] Text? _nameText;
    [Field] Group? _canvasGroup, _amountCanvas;
    [Field] List<SceneObject> _bonusBanner = [];
    [Field] bool _shortFormTimes, _useKiloFormat;
    [Field] Particles? _claimBurstParticles;
    [Field] Orientation _tooltipOrientation = Orientation.South;
    [Field] int _tooltipCharOveride = 20;

    /// <summary>
    /// Text that wins over the computed amount, also when the language changes. `setToken` and
    /// `setAmount` drop it.
    /// </summary>
    string? _override;
    SceneObject? _mark;

    public VexmorMLLeaf token { get; private set; } = null!;
    public Text amountText => _amountText;
    public double amount { get; private set; }
    public string? rowset { get; private set; }

    /// <summary>The row of what it is.</summary>
    public TypeRow? typeRow { get; private set; }
    /// <summary>
    /// Taken from the field, or else found or added on the object at first use.
    /// </summary>
    public Group canvasGroup => _canvasGroup ??= Object.GetOrAdd<Group>();
    public Image icon => _icon;
    public bool atobed { get; private set; }
    public double target => 0;
    public SceneObject sceneObject => Object;

    /// <summary>
    /// `MLDisplay` takes this off the height of its grid cells when it hides the names; 0 without a
    /// name text.
    /// </summary>
    public float nameRoom => _nameText?.Object.Size.Y ?? 0;
    public float nameSize => _nameText?.ShownSize ?? 0;

    public void showName(bool shows) => _nameText?.Object.Active = shows;

    /// <summary>
    /// Can be called again on an item that has flown. Clearing `atobed` lets it fly once more, and
    /// `Return` brings back the icon and opacity that leaving took away.
    /// </summary>
    public void setToken(VexmorMLLeaf token)
    {
        this.token = token;
        rowset = token.data.TryGetValue("rowSet", out object? set) ? Values.Text(set) : null;
        typeRow = Helpers.TypeRowOf(token);
        amount = token.target();
        atobed = false;
        _override = null;
        Return();
        ShowPicture();
        _mark?.Destroy();
        // The old mark goes first, or two would lie on the icon. Only the first feature with this
        // row set gets to mark it, and without a type row none does.
        _mark = typeRow == null ? null : Features.Of<IMarksThing>().FirstOrDefault(feature => feature.RowSet == rowset)?.Mark(typeRow.id, _icon.Object);
        (_textContainer ?? _amountText.Object).Active = !token.data.GetValueForKey("hideAmount", false);
        ShowTexts();
        _icon.Object.Scale = new(token.data.GetValueForKey("icon_size_multiplier", 1f));
    }

    /// <summary>Says what it is.</summary>
    public void tapMe()
    {
        if (token != null && Helpers.GetDescription(token) is { Length: > 0 } text)
            TooltipFactory.CreateTooltipText(new StringLocalized(text).value, _icon.Object, _tooltipOrientation, _tooltipCharOveride);
    }

    /// <summary>Adds to the amount.</summary>
    public void updateAmountText(int amount) => addToAmount(amount);

    public void addToAmount(double amount) => setAmount(this.amount + amount);

    public void setAmount(double amount)
    {
        this.amount = amount;
        _override = null;
        _amountText.SetTextProperties(Helpers.Number(amount));
    }

    /// <summary>
    /// Leaves `amount` as it is, so flights still count their icons by the number and not by this
    /// text.
    /// </summary>
    public void overrideAmountText(string text)
    {
        _override = text;
        _amountText.Value = text;
    }

    public void disableAmountText() => _amountText.Object.Active = false;

    public void enableBanner(bool bannerActive)
    {
        foreach (SceneObject piece in _bonusBanner)
            piece.Active = bannerActive;
    }

    public void updateLanguage()
    {
        if (token != null)
            ShowTexts();
    }

    protected override void OnDestroy()
    {
        // Stops the motions this object owns, so that none goes on with a destroyed icon.
        Tweens.Kill(this);
        base.OnDestroy();
    }

    void ShowPicture()
    {
        // With neither flag set this is null, and the icon keeps the picture it has.
        object? sprite = _setDynamicImage ? Helpers.GetSprite(token) : _displayVuzavovi ? token.data.GetValueOrDefault("display_sprite") : null;
        if (sprite != null)
            Helpers.SetContent(_icon, sprite);
    }

    void ShowTexts()
    {
        _amountText.SetTextProperties(_override ?? AmountText());
        if (_nameText != null)
            _nameText.Value = new StringLocalized(Helpers.GetNameBeside(token, amount)).value;
    }

    /// <summary>
    /// The first match decides: a given text, then an extension of time, then the first entry of a
    /// filled "construct" read as seconds, and last the plain or shortened number. The shortened
    /// one loses its fraction first: 1500.7 goes in as 1500.
    /// </summary>
    string AmountText()
    {
        if (token.data.TryGetValue("amount_override", out object? given))
            return new StringLocalized(Values.Text(given)).value;
        if (token.data.GetValueOrDefault("operator") is "time_extend")
            return Time(amount);
        return token is VexmorMLLeafAbstract && token.data.GetValueOrDefault("construct") is List<object?> { Count: > 0 } construct ? Time(Values.Double(construct[0]))
            : _useKiloFormat ? Helpers.KiloFormat((long)amount, 2)
            : Helpers.Number(amount);
    }

    /// <summary>
    /// Fractions of a second are cut off, so 90.9 is shown as 90 seconds would be, with a plus in
    /// front.
    /// </summary>
    string Time(double seconds) => $"+{Helpers.TimeToHuman((int)seconds, 2, _shortFormTimes)}";
}
