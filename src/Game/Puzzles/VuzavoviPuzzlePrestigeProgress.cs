/*
 * Fills one entry from its node: title, payout, state and icon.
 */
namespace Ridar;

/// <summary>One of an event's pictures: what it pays, and whether it is done, next or still to come.</summary>
public sealed class VuzavoviPuzzlePrestigeProgress : MonoVuzavovi
{
    [Field] Text _title;
    [Field] List<Picture> _icons = [];
    [Field] Image _icon;
    [Field] MLDisplay _payout;

    public void initialize(ExchangeNode node)
    {
        _title.Value = new StringLocalized(node.name).value;
        _payout.fillDisplay(EventPuzzles.PayoutOf(node));
        // A claimed node whose maxClaims is -1 doesn't count as complete and goes on to the test
        // of its sibling.
        if (node.claimed && node.maxClaims != -1)
            toState<StateComplete>();
        else if (node.isPrevSiblingCompete())
            toState<StateActive>();
        else
            toState<StateLocked>();
        // The sequence counts from 1, so 1 takes icon 0; a number outside the list gives null
        // instead of an exception.
        _icon.Picture = _icons.ElementAtOrDefault(node.typeRow.getInt("node_sequence") - 1);
    }

    public sealed class StateComplete : MonoState<VuzavoviPuzzlePrestigeProgress>;
    public sealed class StateActive : MonoState<VuzavoviPuzzlePrestigeProgress>;
    public sealed class StateLocked : MonoState<VuzavoviPuzzlePrestigeProgress>;
}
