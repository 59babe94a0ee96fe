/*
 * Takes the window from the claim to its end. tapClaim completes the intro and starts
 * AnimateItems, whose sequence calls Burst after 0.2 seconds; Burst sends the listed things off in
 * a sequence of its own. When that ends, HandleAfterAnimateMisc reports it and doNext shows the
 * queued displays one after the other, then closes the window. With nothing listed, the claim goes
 * straight to that last part.
 */
namespace Ridar;

public partial class ModalItemsReceived
{
    const int MostIcons = 20;
    const float BarTime = 0.5f, FadeTime = 0.3f, BurstDelay = 0.2f, FlightTime = 0.45f, Haste = 2;

    /// <summary>How far things burst out before they fly, and how evenly.</summary>
    [Field] float _mirBurstRadius = 110, _mirBurstOffset = 20;

    /// <summary>Plays where the things have been.</summary>
    [Field] Particles? _sparkBurstParticleReward;

    Sequence _sequence, _burstSequence;
    /// <summary>
    /// Kept for Burst: a second tap may come before its sequence is built, which then starts at
    /// this speed.
    /// </summary>
    float _sequenceSpeed = 1;
    bool _claimStarted;

    public void setBurstParams(float radius, float offset) => (_mirBurstRadius, _mirBurstOffset) = (radius, offset);

    /// <summary>Takes it all; a second tap doubles the speed of what is under way.</summary>
    public virtual void tapClaim()
    {
        if (_claimStarted)
        {
            _sequenceSpeed = Haste;
            _sequence.Speed(Haste);
            _burstSequence.Speed(Haste);
            _buttonClaim.Interactable = false;
            return;
        }
        _claimStarted = true;
        _introSequence.Complete();
        _buttonText.FadeTo(0, 0.15f);
        onClaimStart?.Invoke();
        AnimateItems();
    }

    void AnimateItems()
    {
        if (_miscVuzavovis.Count == 0)
            _pause(); // nothing will land
        if (_miscVuzavovis.Count + _cardPackVuzavovis.Count == 0)
        {
            HandleAfterAnimateMisc();
            return;
        }
        // The shade stays when displays are queued, as they still follow in this window.
        Tween fading = blocker != null && fadeBlocker && _displays.Count == 0 ? blocker.fadeBlocker(BarTime) : default;
        _updateRequest.landInFront();
        _sequence = new Sequence().Owner(this).Append(_titleCanvas.FadeTo(0, FadeTime)).Join(_inventories.animateOnScreen(BarTime)).Insert(0, fading);
        MascotLeaves();
        if (_fadeOnClaim != null)
            _sequence.Insert(0, _fadeOnClaim.FadeTo(0, FadeTime));
        foreach (Particles sparkles in _hoveringSparkles)
            sparkles.Stop();
        _sequence.Insert(BurstDelay, Burst); // the counters are there before anything can land
    }

    void Burst()
    {
        SoundPlayer.PlaySoundClip(_currencyTweenSfx);
        List<AtoBReceiverAnimator> receivers = _inventories.inventoryAtoBReceivers;
        if (VipReceiver is { } vip)
            receivers.Add(vip);
        _burstSequence = new Sequence().Owner(this);
        // Some items may stand elsewhere, added by addVuzavovis, and can be gone by now.
        foreach (VuzavoviMLToken item in _miscVuzavovis)
            if (Exists(item))
            {
                item.enableBanner(false);
                _burstSequence.Insert(0, item.atob(CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy), Land, duration: FlightTime, disableOrigin: true, maxIcons: MostIcons,
                    radius: _mirBurstRadius, offset: _mirBurstOffset, interval: Rng.Float(0.03f, 0.05f), atobOverride: _atobOverride, atobReceiverList: receivers));
            }
        foreach (VuzavoviMLToken pack in _cardPackVuzavovis)
            _burstSequence.Insert(0, pack.animateOut());
        // Appended after all the inserts, so what follows waits for the longest of them.
        _burstSequence.Append(HandleAfterAnimateMisc).Speed(_sequenceSpeed);
        _sparkBurstParticleReward?.Restart();
    }

    /// <summary>
    /// Comes from the flights, possibly once for each item. The pause is also released by Open and
    /// OnDestroy, so it has to bear repeated calls.
    /// </summary>
    void Land(float seconds)
    {
        _updateRequest.updateSlots(seconds);
        _pause();
    }

    void HandleAfterAnimateMisc()
    {
        VipLeaves();
        AfterInventoryTween?.Invoke();
        onClaimComplete?.Invoke();
        doNext();
    }

    /// <summary>
    /// Features get this as their onComplete, so each display leads to the next. With two queued,
    /// the first call shows one, the second the other, and the third closes. A call that comes
    /// after the window has closed does nothing.
    /// </summary>
    void doNext()
    {
        if (IsClosed)
            return;
        _buttonClaim.Object.Active = false;
        if (_displays.TryDequeue(out IMIRDisplay? next))
            next.animateIn();
        else
            close();
    }
}
