/*
 * Shows one step of the team's weekly collection: a number of days, its prize if there is one, and
 * whether that prize can be taken. initialize fills the view and picks its look; a prize that is
 * affordable and not yet claimed gets a live button and a pulsing background. tapMe then sends the
 * claim and, once it succeeds, stops the pulse, enters StateCollected and shows the payout.
 */
namespace Ridar;

/// <summary>So many days of the week with a reveal, and the prize for them where there is one.</summary>
public sealed class VuzavoviTeamsWeeklyCollection : MonoVuzavovi
{
    [Field] Text _dayText;
    [Field] SceneObject _dayComplete, _collectGlow, _background, _prizeArea, _noPrize;
    [Field] MLDisplay _prizeDisplay;
    [Field] Button _claimButton;

    ExchangeNode? _exchange;
    Tween _pulse;

    public void initialize(int day, bool claimed, ExchangeNode? prize)
    {
        _exchange = prize;
        _dayText.Value = new StringLocalized("vuzavovi_teams_weekly_collection_day", day).value;
        _dayComplete.Active = claimed;
        _collectGlow.Active = false;
        _prizeArea.Active = prize != null;
        _noPrize.Active = prize == null && !claimed;
        // Waiting is the starting point, with the button off; the branches below only lift the
        // view from there.
        toState<StateNotCollected>();
        _claimButton.Interactable = false;
        if (prize == null)
            return;
        _prizeDisplay.fillDisplay(prize.getPayout(Helpers.GetEconomyMultiplier("teams_zobrik_payout_multiplier")));
        if (prize.claimed)
            toState<StateCollected>();
        else if (prize.getReq().canAfford())
            callToActionClaim();
    }

    public void callToActionClaim()
    {
        _claimButton.Interactable = _collectGlow.Active = true;
        _pulse = _background.DOGrowAndShrink(1.08f);
    }

    public async void tapMe()
    {
        // A missing exchange ends here too, since null is not true.
        if (_exchange?.isClaimable() != true)
            return;
        // Switched off before the await, so that a second tap can't send the claim twice; a
        // refusal switches it on again.
        _claimButton.Interactable = false;
        ServerRequest reply = await _exchange.claim();
        if (!Exists(this))
            return;
        if (ModalMessage.TellsRefusal(reply))
        {
            Log.Error($"ModalTeamsWeeklyCollection exchange failure. Code: {reply.code}");
            _claimButton.Interactable = true;
            return;
        }
        // The pulse may be stopped halfway, so the scale is put back to 1 after it.
        _pulse.Kill();
        (_background.Scale, _collectGlow.Active) = (new(1), false);
        toState<StateCollected>();
        await ModalItemsReceived.Make(Helpers.ServerRequestPayout(reply));
    }

    sealed class StateCollected : MonoState<VuzavoviTeamsWeeklyCollection>;

    sealed class StateNotCollected : MonoState<VuzavoviTeamsWeeklyCollection>;
}
