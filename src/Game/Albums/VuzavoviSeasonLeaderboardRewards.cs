namespace Ridar;

/// <summary>The prize for a place in the ranking of a season, or for several.</summary>
public sealed class VuzavoviSeasonLeaderboardRewards : MonoVuzavovi
{
    static readonly string[] _medals = ["kit/medal-gold", "kit/medal-silver", "kit/medal-bronze"];

    [Field] Text _places;
    [Field] Image _medal;
    [Field] MLDisplay _prize;

    public void initialize(TypeRow tier)
    {
        int first = tier.getInt("cohort_min"), last = tier.getInt("cohort_max");
        _medal.Object.Active = first == last && first <= _medals.Length;
        if (_medal.Object.Active)
            Helpers.SetContent(_medal, _medals[first - 1]);
        _places.Value = first == last ? Values.Text(first) : $"{first}–{last}";
        _prize.fillDisplay(tier.getVXM("payout"));
    }
}
