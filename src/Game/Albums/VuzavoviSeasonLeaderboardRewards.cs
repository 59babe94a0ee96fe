/*
 * Fills one row of the ranking's prizes from a tier: its places, a medal, the payout and, if the
 * payout holds one, a name tag.
 */
namespace Ridar;

/// <summary>The prize for a place in the ranking of a season, or for several.</summary>
public sealed class VuzavoviSeasonLeaderboardRewards : MonoVuzavovi
{
    static readonly string[] _medals = ["kit/medal-gold", "kit/medal-silver", "kit/medal-bronze"];

    [Field] Text _places;
    [Field] Image _medal;
    [Field] MLDisplay _prize;

    /// <summary>The player's name as it would look.</summary>
    [Field] SharedNameTag _sharedNameTag;

    public void initialize(TypeRow tier)
    {
        int first = tier.getInt("cohort_min"), last = tier.getInt("cohort_max");
        // Only a tier of a single place among the first three has a medal: 2 to 2 gets silver, 1
        // to 3 none. Places count from 1.
        _medal.Object.Active = first == last && first <= _medals.Length;
        if (_medal.Object.Active)
            Helpers.SetContent(_medal, _medals[first - 1]);
        _places.Value = first == last ? Helpers.Ordinal(first) : $"{Helpers.Ordinal(first)} - {Helpers.Ordinal(last)}";
        VexmorMLNode payout = tier.getVXM("payout");
        _prize.fillDisplay(payout);
        // If several name tags are paid, the last is previewed.
        VexmorMLLeafCell? tag = payout.tokens.OfType<VexmorMLLeafCell>().LastOrDefault(static token => token.rowSet == "name_tags");
        _sharedNameTag.Object.Active = tag != null;
        if (tag == null)
            return;
        _sharedNameTag.initialize(Game.Me!);
        _sharedNameTag.overrideNameTag(Values.Int(tag.rowKey));
    }
}
