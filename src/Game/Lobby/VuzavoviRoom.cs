/*
 * Shows one room as open or locked, and leads from a tap to the choice of cards.
 */
namespace Ridar;

/// <summary>A room that the player can choose in the lobby, or what is missing for it.</summary>
public sealed class VuzavoviRoom : MonoVuzavovi
{
    [Field] Text _name, _cost;
    [Field] Image _picture;
    [Field] SceneObject _open, _locked;

    public override void initData(TypeRow row)
    {
        base.initData(row);
        ExchangeNode room = ExchangeNode.Get(row)!;
        // Both must hold: the node can be exchanged, and the boost rules have the row open.
        bool open = room.isExchangeable() && RoundBoost.IsOpen(RuleWorld.Instance, row);
        _name.Value = new StringLocalized(row.getString("name")).value;
        Helpers.SetContent(_picture, row.getRaw("sprite"));
        _open.Active = open;
        _locked.Active = !open;
        // The price is for one card, and is written only for an open room; a locked one leaves the
        // text as it was.
        if (open)
            _cost.Value = $"<sprite=kit/coin> {new StringLocalized("{0} a card", Helpers.GetRoomCost(0, row.id, 1, isEventRoom: false))}";
    }

    public void tapPlay() => ModalPregame1.Make(ExchangeNode.Get(type!)!);
}
