/*
 * Shows a timed payout as a gift that is either ready or cooling down. Creation hides it if
 * "req_ml" can't be afforded; otherwise determineState picks the state and, while it cools down,
 * gives itself to the countdown as callback. A tap leaves the ready state, claims from the server
 * and then determines the state anew.
 */
using System.Numerics;

namespace Ridar;

/// <summary>A present on the shop's shelf, which comes back after a while.</summary>
public sealed class VuzavoviGiftboxShopItem : MonoVuzavovi
{
    const int Giftbox = 5;

    [Field] Countdown _timerText;
    [Field] Glint? _glintController;
    [Field] SceneObject _giftboxTransform;
    [Field] float _glintDuration = 1.5f, _glintDelay = 0.5f, _shakeDuration = 1, _shakeStrength = 10, _shakeDelay = 0.5f;
    [Field] int _shakeVibrato = 5;

    PayoutsTimed _payoutsTimed = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        _payoutsTimed = PayoutsTimed.Get(Giftbox);
        if (TypeSelect.Select("payouts_timed", Giftbox)!.getVXM("req_ml").canAfford())
            determineState();
        else
            Object.Active = false;
        // With the defaults one round lasts 0.5 + 2 * 1.5 = 3.5 seconds, as the sweep's callback
        // itself takes no time in the sequence.
        if (_glintController != null)
            _ = new Sequence().Owner(this).AppendInterval(_glintDelay).Append(() => _glintController.Sweep()).AppendInterval(2 * _glintDuration).Loops(-1);
        _ = new Sequence().Owner(this).AppendInterval(_shakeDelay).Append(_giftboxTransform.PunchScale(new Vector3(_shakeStrength / 100), _shakeDuration, _shakeVibrato)).Loops(-1);
    }

    public void determineState()
    {
        if (_payoutsTimed.claimable)
            toState<StateReady>();
        else
        {
            toState<StateCooldown>();
            _timerText.countTo(_payoutsTimed.nextClaimTime, determineState);
        }
    }

    public async void tapClaim()
    {
        if (state is not StateReady)
            return;
        toState<StateCooldown>(); // a second tap takes no second one
        _timerText.stop();
        using Held numbers = Held.By(this, MonoShared.PauseUpdates(-1));
        ServerRequest reply = await _payoutsTimed.claim();
        // On success the window takes over the pause of the numbers; after a refusal it ends with
        // this method.
        if (!ModalMessage.TellsRefusal(reply))
            _ = ModalGiftboxOpen.Make(Helpers.ServerRequestPayout(reply), numbers.HandOver());
        // The object may have been destroyed while the claim was awaited.
        if (Exists(this))
            determineState();
    }

    protected override void OnDestroy()
    {
        // The glint and the shake loop without end, so they have to be stopped here.
        Tweens.Kill(this);
        base.OnDestroy();
    }

    public sealed class StateReady : MonoState;

    public sealed class StateCooldown : MonoState;
}
