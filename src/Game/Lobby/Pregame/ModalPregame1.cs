namespace Ridar;

/// <summary>The player chooses how many cards to play in a room, and starts.</summary>
public sealed class ModalPregame1 : MonoModal
{
    const int MostCards = 4;

    [Field] Text _name, _price;
    [Field] Image _picture;
    [Field] SceneObject _cards;
    [Field] Template _cardCount;
    [Field] Button _play;

    readonly List<SceneObject> _chosen = [];
    ExchangeNode _room = null!;
    int _cardAmount;

    public static void Make(ExchangeNode room) => Make<ModalPregame1>(modal => modal._room = room, "modal_pregame_episodes");

    public override void make()
    {
        base.make();
        _name.Value = new StringLocalized(_room.name).value;
        Helpers.SetContent(_picture, _room.typeRow.getRaw("sprite_room_background"));
        for (int amount = 1; amount <= MostCards; amount++)
        {
            int cards = amount;
            SceneObject item = _cardCount.Create(_cards);
            item.Find("face/amount")!.Get<Text>()!.Value = Values.Text(cards);
            item.Get<Button>()!.Clicked += () => Choose(cards);
            _chosen.Add(item.Find("chosen")!);
        }
        Choose(Math.Clamp(Game.Me!.personal.getInt("last_card_amount_played"), 1, MostCards));
    }

    void Choose(int cards)
    {
        _cardAmount = cards;
        for (int i = 0; i < _chosen.Count; i++)
            _chosen[i].Active = i + 1 == cards;
        VexmorMLNode price = RoundCost.Of(RuleWorld.Instance, _room.typeTableName, _room.typeId, cards, RoundBoost.Of(_room.typeRow));
        _price.Value = price.target() is > 0 and var coins ? $"<sprite=kit/coin> {coins:N0}" : new StringLocalized("Free").value;
        _play.Interactable = price.canAfford();
    }

    public void tapPlay() => Helpers.StartBingoGame(_room.exchange.exchangesId, _room.typeId, _cardAmount, refused: interactabilityPause(0));
}
