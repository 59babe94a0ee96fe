namespace Ridar;

/// <summary>The player chooses how many cards to play in a room, and starts.</summary>
public sealed class ModalPregame1 : MonoModal
{
    [Field] Text _name, _price;
    [Field] Image _picture;
    [Field] ToggleStateGroup _cards;

    /// <summary>For one card, two, and so on.</summary>
    [Field] List<ToggleStateButton> _choices;

    ExchangeNode _room = null!;
    VexmorMLNode _cost = null!;

    int CardAmount => _choices.IndexOf(_cards.current!) + 1;

    public static Task Make(ExchangeNode room) => Make<ModalPregame1>(modal => modal._room = room, "modal_pregame_episodes");

    /// <summary>Offers the room that was played last, or the nearest one that is open.</summary>
    public static void MakeForGroup(ExchangeNode group)
    {
        int last = Game.Me!.personal.getInt("last_bingo_boost_played");
        Make(group.children.Where(static room => room is { sequenceNumber: > 0 } && room.isExchangeable() && RoundBoost.IsOpen(RuleWorld.Instance, room.typeRow)).MinBy(room => Math.Abs(room.sequenceNumber - last)) ?? group.children[0]);
    }

    public override void make()
    {
        base.make();
        _name.Value = new StringLocalized(_room.name).value;
        Helpers.SetContent(_picture, _room.typeRow.getRaw("sprite"));
        _cards.onToggleChanged += _ => ShowPrice();
        _cards.setToggle(_choices[Math.Clamp(Game.Me!.personal.getInt("last_card_amount_played"), 1, _choices.Count) - 1]);
    }

    void ShowPrice()
    {
        _cost = RoundCost.Of(RuleWorld.Instance, _room.typeTableName, _room.typeId, CardAmount, RoundBoost.Of(_room.typeRow));
        string coins = _cost.target() > 0 ? $"<sprite=kit/coin> {Helpers.Number(_cost.target())}" : new StringLocalized("Free").value;
        _price.Value = $"{new StringLocalized("Play")}  {coins}";
    }

    public void tapPlay() => _ = new ResolveML(_cost, () => Helpers.StartBingoGame(_room.exchange.exchangesId, _room.typeId, CardAmount, refused: interactabilityPause(0)), null);

    /// <summary>After a round the lobby is another place; otherwise it is just behind this window.</summary>
    public void tapClose()
    {
        if (Game.CurrentContext != Constants.Contexts.Pregame)
        {
            close();
            return;
        }
        interactabilityPause(0);
        Game.loadContext(Constants.Contexts.Lobby);
    }

    protected override void processInput() => tapClose();
}
