namespace Ridar;

/// <summary>A symbol, how many of them the player has, and a button that gives one away.</summary>
public sealed class VuzavoviGiftSend : MonoVuzavovi
{
    [Field] Image _icon;
    [Field] Text _name, _inventoryText;
    [Field] Button _sendButton;

    TypeRow _tRow = null!;

    public event Action<TypeRow>? onSendGift;

    public void initialize(TypeRow tRow)
    {
        _tRow = tRow;
        Helpers.SetContent(_icon, tRow.getString("sprite"));
        _name.Value = tRow.getStringLocalized("name");
        int amount = Game.Me!.getRowSet("teams_collection_symbols").getOrCreate(tRow.id).getInt("amount");
        _inventoryText.Value = Helpers.Number(amount);
        _sendButton.Interactable = amount > 0;
    }

    public void tapSend()
    {
        _sendButton.Interactable = false;
        onSendGift?.Invoke(_tRow);
    }
}
