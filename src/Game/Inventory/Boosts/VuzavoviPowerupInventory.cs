/*
 * Shows the icon, name and live amount of the power-up with the id _powerupId. initialize checks
 * that the power-up exists before it touches the player's rows, so an unknown id is logged and
 * nothing is subscribed.
 */
namespace Ridar;

public sealed class VuzavoviPowerupInventory : MonoVuzavovi
{
    [Field] int _powerupId = 1;
    [Field] Image _icon;
    [Field] Text _amountText, _nameText;

    VexmorRow? _pRow;

    public void initialize()
    {
        if (TypeSelect.Select("power_ups", _powerupId) is not { } powerUp)
        {
            Log.Error($"'{Object.Path}' shows power-up {_powerupId}, which there isn't.");
            return;
        }
        Helpers.SetContent(_icon, powerUp.getRaw("sprite"));
        _nameText.Value = powerUp.getStringLocalized("name");
        _pRow = Game.Me!.getRowSet("power_ups").getOrCreate(_powerupId);
        _pRow.OnFrameAfterChange += Show;
        Show(_pRow);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // Null when initialize never ran or found no such power-up.
        if (_pRow != null)
            _pRow.OnFrameAfterChange -= Show;
    }

    void Show(VexmorRow row) => _amountText.Value = Helpers.Number(row.getInt("amount"));
}
