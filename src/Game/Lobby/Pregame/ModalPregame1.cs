/*
 * Offers a room's card amounts and starts the round. The room must be set before make runs, since
 * the name, picture and price all come from it. Each change of toggle recalculates the cost that
 * tapPlay checks.
 */
namespace Ridar;

/// <summary>The player chooses how many cards to play in a room, and starts.</summary>
public sealed class ModalPregame1 : MonoModal
{
    [Field] Text _name, _price;
    [Field] Image _picture;
    [Field] ToggleGroup _cards;

    /// <summary>For one card, two, and so on.</summary>
    [Field] List<Toggle> _choices;

    ExchangeNode _room = null!;
    VexmorMLNode _cost = null!;

    /// <summary>
    /// The position in the list is the amount: the third toggle, at index 2, means 3 cards. With
    /// none found it is 0.
    /// </summary>
    int CardAmount => _choices.IndexOf(_cards.Current!) + 1;

    public static void Make(ExchangeNode room) => Make<ModalPregame1>(modal => modal._room = room, "modal_pregame_episodes");

    public override void make()
    {
        base.make();
        _name.Value = new StringLocalized(_room.name).value;
        Helpers.SetContent(_picture, _room.typeRow.getRaw("sprite"));
        // Subscribed before the preselection below, so that a change made there already sets the
        // cost and price.
        _cards.Changed += _ => ShowPrice();
        // Clamped because the stored amount may not fit: 0 selects the first choice, and 6 of four
        // choices the last.
        _choices[Math.Clamp(Game.Me!.personal.getInt("last_card_amount_played"), 1, _choices.Count) - 1].IsOn = true;
    }

    void ShowPrice()
    {
        _cost = RoundCost.Of(RuleWorld.Instance, _room.typeTableName, _room.typeId, CardAmount, RoundBoost.Of(_room.typeRow));
        string coins = _cost.target() > 0 ? $"<sprite=kit/coin> {_cost.target():N0}" : new StringLocalized("Free").value;
        _price.Value = $"{new StringLocalized("Play")}  {coins}";
    }

    public void tapPlay()
    {
        if (_cost.canAfford())
            Helpers.StartBingoGame(_room.exchange.exchangesId, _room.typeId, CardAmount, refused: interactabilityPause(0));
        else
            ModalMessage.Make(new("You are {0} coins short. Every hour the lobby has new ones for you!", $"{_cost.target() - _cost.progress():N0}"));
    }
}
