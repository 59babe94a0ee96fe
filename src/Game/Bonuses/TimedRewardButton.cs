/*
 * Binds a button to one timed payout for as long as the component is enabled. Show switches
 * between the ready and waiting looks whenever the claim state changes, while Update only rewrites
 * the countdown text.
 */
namespace Ridar;

/// <summary>Counts down to a reward that comes back after a while, lights up then, and gives it when it is tapped.</summary>
public sealed class TimedRewardButton : Component
{
    [Field] int _payoutsTimedId;
    [Field] Button _button;
    [Field] SceneObject _picture;
    [Field] Text _countdown;
    [Field] List<SceneObject> _whenReady, _whenWaiting;

    PayoutsTimed? _payout;
    int _shownSeconds;

    protected override void OnEnable()
    {
        // Without a player _payout stays unset, which Update and OnDisable allow for.
        if (Game.Me == null)
            return;
        _payout = PayoutsTimed.Get(_payoutsTimedId);
        _payout.onClaimStateUpdated += Show;
        Show();
    }

    protected override void OnDisable()
    {
        if (_payout != null)
            _payout.onClaimStateUpdated -= Show;
    }

    protected override void Update()
    {
        // Runs each frame, but writes the text only when the number of seconds has changed during
        // a cooldown.
        if (_payout is not { cooldownComplete: false, timeTillClaimAvailable: var seconds } || seconds == _shownSeconds)
            return;
        _shownSeconds = seconds;
        _countdown.Value = Helpers.TimeLeft(seconds);
    }

    public void tapClaim()
    {
        // Blocks a second tap while the claim is under way; Show sets the button again after
        // either outcome.
        _button.Interactable = false;
        _payout!.claim(onAfterProcess: request =>
        {
            // The component may have been destroyed before the answer came.
            if (!Exists(this))
                return;
            if (request.wasSuccessful)
                Helpers.AnimatePayout(Helpers.ServerRequestPayout(request), _picture);
            else
                ModalMessage.Refuse(new("Not quite ready yet. Try again in a moment!"));
            Show();
        });
    }

    void Show()
    {
        bool ready = _payout!.claimable;
        _button.Interactable = ready;
        foreach (SceneObject o in _whenReady)
            o.Active = ready;
        foreach (SceneObject o in _whenWaiting)
            o.Active = !ready;
    }
}
