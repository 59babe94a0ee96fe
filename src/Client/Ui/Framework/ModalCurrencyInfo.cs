/*
 * Fills the title, the description and, where there is one, the picture from a single table row,
 * chosen by table name and row key when the window starts.
 */
namespace Ridar;

/// <summary>Tells what a currency is for.</summary>
public sealed class ModalCurrencyInfo : MonoModalAnimated
{
    [Field] bool _setUpOnStart = true;
    [Field] string _typeTableName = "currencies";
    [Field] string _typeRowKey;
    [Field] Text _title, _description;
    [Field] Image? _currencyImage;

    public static Task Make(Action<ModalCurrencyInfo>? initialization = null, string prefabKey = "modal_currency_info") =>
        Make<ModalCurrencyInfo>(initialization, prefabKey);

    protected override void Start()
    {
        // Switched off, or without a matching row, it writes nothing, and texts and picture stay
        // as they are.
        if (!_setUpOnStart || TypeSelect.Select(_typeTableName, _typeRowKey) is not { } _typeRow)
            return;
        _title.SetTextProperties(_typeRow.getStringLocalized("name"));
        _description.SetTextProperties(_typeRow.getStringLocalized("description"));
        if (_currencyImage != null)
            Helpers.SetContent(_currencyImage, _typeRow.getRaw("sprite"));
    }
}
