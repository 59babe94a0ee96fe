/*
 * Shows one day of the collection week with the prize for its first claim. The
 * setCollectionExchange method stores the day's node and draws it; after a reveal,
 * animateCollection compares the claims with those stored, lets the prize rise if this was the
 * first, and then redraws the state.
 */
namespace Ridar;

/// <summary>A day of the week, and what the first reveal on it brings.</summary>
public sealed class VuzavoviTeamsCollectionDay : MonoVuzavovi
{
    [Field] List<Text> _dayTexts;
    [Field] SceneObject _currentDayHighlight;
    [Field] VuzavoviMLToken _prizeToken;

    ExchangeNode _dayExchangeNode = null!;
    VexmorMLNode _payout = null!;
    /// <summary>
    /// The claims as last shown, against which animateCollection notices a new one.
    /// </summary>
    int _currentDay, _claims = -1;

    int Day => _dayExchangeNode.typeRow.getInt("node_sequence");

    public void setCollectionExchange(ExchangeNode dayNode, int currentDay)
    {
        (_dayExchangeNode, _currentDay, _claims) = (dayNode, currentDay, dayNode.vexmorRow.getInt("claims"));
        _payout = dayNode.typeRow.getVXM("first_claim_payout_ml", Helpers.GetEconomyMultiplier("teams_zobrik_payout_multiplier"));
        // Only the first token is pictured; the tooltip shows the whole payout.
        if (_payout.tokens.FirstOrDefault() is VexmorMLLeaf token)
            _prizeToken.setToken(token);
        // Longer names are cut to two letters, as "Monday" to "Mo". Without a name of at least
        // three letters the day's number is shown.
        foreach (Text text in _dayTexts)
            text.Value = CollectionTheme.DayName(Day) is { Length: > 2 } name ? name[..2] : Values.Text(Day);
        _currentDayHighlight.Active = Day == currentDay;
        Object.Scale = Day == currentDay ? new(1.12f, 1.12f, 1) : new(1);
        detectState();
    }

    public void detectState()
    {
        bool collected = _dayExchangeNode.vexmorRow.getInt("claims") > 0;
        // If today is day 3, an unclaimed day 3 or later still shows its prize, while an unclaimed
        // day 1 or 2 has been missed.
        toState(collected ? typeof(StateCollected) : Day >= _currentDay ? typeof(StateFuture) : typeof(StateNotCollected));
        _prizeToken.Object.Active = state is StateFuture;
    }

    /// <summary>The prize of the day rises out of it, the first time.</summary>
    public Sequence animateCollection()
    {
        Sequence sequence = new Sequence().Owner(this);
        int claims = _dayExchangeNode.vexmorRow.getInt("claims");
        if (Day == _currentDay && _claims == 0 && claims > 0)
            sequence.Append(() => ABAnimationZEMB.oneUp(_prizeToken.icon.Picture, parent: Object)).AppendInterval(0.6f);
        // Stored at once, so that a second call doesn't let the same prize rise again.
        _claims = claims;
        // The redraw waits for the end, because it hides the prize that the animation starts from.
        return sequence.Append(detectState);
    }

    public void tapPrizeDisplay()
    {
        if (_prizeToken.Object.Active)
            TooltipFactory.CreateTooltipML(_payout, Object);
    }

    sealed class StateCollected : MonoState<VuzavoviTeamsCollectionDay>;

    sealed class StateNotCollected : MonoState<VuzavoviTeamsCollectionDay>;

    sealed class StateFuture : MonoState<VuzavoviTeamsCollectionDay>;
}
