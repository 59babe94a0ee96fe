namespace Ridar;

/// <summary>One of an event's pictures: what it pays, and whether it is done, next or still to come.</summary>
public sealed class VuzavoviPuzzlePrestigeProgress : MonoVuzavovi
{
    const string Additive = "event_room_puzzle_additive";

    [Field] Text _title;
    [Field] List<Picture> _icons = [];
    [Field] Image _icon;
    [Field] MLDisplay _payout;

    public void initialize(ExchangeNode node)
    {
        _title.Value = new StringLocalized(node.name).value;
        VexmorMLNode payout = node.getPayout();
        if (node.exchange.typeRow is { } exchange && exchange.hasColumn("economy_scaling_payout_column") && exchange.getString("economy_scaling_payout_column") == Additive &&
            TypeSelect.Select("economy_scaling", Game.Me!.personal.getInt("economy_level")) is { } economy)
            payout.merge(economy.getVXM(Additive));
        _payout.fillDisplay(payout);
        if (node.claimed && node.maxClaims != -1)
            toState<StateComplete>();
        else if (node.isPrevSiblingCompete())
            toState<StateActive>();
        else
            toState<StateLocked>();
        _icon.Picture = _icons.ElementAtOrDefault(node.typeRow.getInt("node_sequence") - 1);
    }

    public sealed class StateComplete : MonoState<VuzavoviPuzzlePrestigeProgress>;
    public sealed class StateActive : MonoState<VuzavoviPuzzlePrestigeProgress>;
    public sealed class StateLocked : MonoState<VuzavoviPuzzlePrestigeProgress>;
}
