/*
 * Binds a name, an icon and an amount to the player's row for one power-up. initialize has to be
 * called once; from then on the row's onUpdate redraws the amount until OnDestroy.
 */
namespace Ridar;

/// <summary>How many of one power-up the player owns.</summary>
public sealed class VuzavoviPowerupInventory : MonoVuzavovi
{
    [Field] int _powerupId = 1;
    [Field] Image _icon;
    [Field] Text _amountText, _nameText;

    VexmorRow? _pRow;

    public void initialize()
    {
        TypeRow powerup = TypeSelect.Select("power_ups", _powerupId)!;
        Helpers.SetContent(_icon, powerup.getRaw("sprite"));
        _nameText.Value = new StringLocalized(powerup.getString("name")).value;
        _pRow = Game.Me!.getRowSet("power_ups").getOrCreate(_powerupId);
        _pRow.onUpdate += ShowAmount;
        // The event only brings later changes, so the present amount is shown by hand.
        ShowAmount(_pRow);
    }

    void ShowAmount(VexmorRow row) => _amountText.Value = Helpers.Number(row.getInt("amount"));

    protected override void OnDestroy()
    {
        if (_pRow != null)
            _pRow.onUpdate -= ShowAmount;
        base.OnDestroy();
    }
}
