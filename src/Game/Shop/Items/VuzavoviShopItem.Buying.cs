/*
 * Takes an offer from the tap to onPurchaseComplete. tapBuy checks state and requirement, lets
 * ResolveML step in where the cost can't be afforded, and goes on to continueBuy, which claims
 * with beforeProcess and afterProcess as callbacks. After a success Present shows the payout,
 * rising on the spot or in a window, and afterMIR reports the purchase once that is over;
 * afterProcess reports a refusal itself.
 */
using System.Numerics;

namespace Ridar;

/// <summary>From the tap to the moment when all has arrived that was bought.</summary>
public partial class VuzavoviShopItem
{
    const float BarTime = 0.5f, BarPause = 1.5f, Rise = 100, RiseTime = 1, RiseInterval = 0.4f;

    [Field] Sound? _buyButtonSfx;

    /// <summary>Shows what is given on the spot, where it needs no window.</summary>
    [Field] MLDisplay? _oneUpMLDisplay;
    [Field] SceneObject? _oneUpArea;
    [Field] Particles? _oneUpPFX;

    /// <summary>
    /// Comes from PauseUpdates in beforeProcess and goes to the window in Present, which then
    /// clears it. It stays null when the payout is shown on the spot.
    /// </summary>
    Action? _numbers;

    public void tapBuy()
    {
        if (state is StateProcessing)
            return;
        if (state is StateLocked)
        {
            Explain(new(WhyLocked));
            return;
        }
        // Raised before the requirement is checked, so a failure there still ends in
        // onPurchaseComplete with false. A locked offer has returned earlier and raises neither
        // event.
        onPurchaseBegin?.Invoke(this);
        if (!shopItemExchange.getReq().canAfford())
        {
            ErrorReporting.ErrorOccured($"TapBuy called on shop item {new StringLocalized(Offer.getString("name")).value} when req_ml is not affordable.", LogKind.Error);
            onPurchaseComplete?.Invoke(this, false);
            return;
        }
        VexmorMLNode cost = shopItemExchange.getCost();
        if (cost.canAfford())
        {
            continueBuy();
            return;
        }
        // Keeps further taps out while the player is helped to pay. Both callbacks go back to
        // StateIdle first, and do nothing if this object is gone by then.
        toState<StateProcessing>();
        _ = new ResolveML(cost, () =>
        {
            if (!Exists(this))
                return;
            toState<StateIdle>();
            continueBuy();
        }, () =>
        {
            if (!Exists(this))
                return;
            toState<StateIdle>();
            onPurchaseComplete?.Invoke(this, false);
        }, Helpers.CreatePurchaseLogData(_modalPrefabKey, shopItemExchange));
    }

    public void continueBuy()
    {
        HideClaimable();
        toState<StateProcessing>();
        _buyButtonSfx?.Play();
        shopItemExchange.claim(beforeProcess, afterProcess);
    }

    /// <summary>Numbers on the screen wait until it lands.</summary>
    void beforeProcess(ServerRequest request)
    {
        // OneUp has nothing to end a pause with, so the numbers are held back only for the window.
        if (request.wasSuccessful && !ShowsOnTheSpot)
            _numbers = MonoShared.PauseUpdates(-1);
    }

    /// <summary>
    /// False once this object is destroyed, so that Present then falls back to the window, which
    /// doesn't need it.
    /// </summary>
    bool ShowsOnTheSpot => !isIAPPurchase && _pusleOnIdle && _oneUpMLDisplay != null && Exists(this);

    /// <summary>The counters take it from what the player has now.</summary>
    void Present(ServerRequest request)
    {
        _inventoryBar?.forceAnimateOffScreen(BarTime);
        VexmorMLNode paid = Helpers.ServerRequestPayout(request);
        if (ShowsOnTheSpot)
            OneUp(paid, _oneUpMLDisplay!);
        else
            ModalItemsReceived.Make(paid, _numbers, window => window.onClose += afterMIR, bonusPayout: Helpers.ServerRequestPayout(request, "bonusPayout"));
        _numbers = null;
    }

    void OneUp(VexmorMLNode paid, MLDisplay things)
    {
        things.fillDisplay(Helpers.combinePayoutsRandom(paid));
        VexmorMLNode highlights = VexmorML.Make("[]");
        bool hasHighlights = Helpers.filterHighlightPayouts(paid, highlights);
        Layout.AfterNext(() => // what rises takes its place and size from them
        {
            if (!Exists(this))
                return;
            Sequence rising = new Sequence().Owner(this).Append(things.oneUp(0, Rise, RiseTime, _oneUpArea, whiteOutImage: false, interval: RiseInterval));
            if (_checkmarkPulse != null)
                rising.Join(_checkmarkPulse.Object.PunchScale(new Vector3(0.4f), 0.5f, 1, 0.5f).Ease(Ease.InOutSine));
            // Inserted at 0, the particles start together with the rise although they are added
            // after it.
            rising.Insert(0, () => _oneUpPFX?.Restart());
            rising.Append(() =>
            {
                // Either way afterMIR runs in the end; without it the purchase would never be
                // reported as complete.
                if (hasHighlights)
                    ModalItemsReceived.Make(highlights, window => window.onClose += afterMIR);
                else
                    afterMIR();
            });
        });
    }

    async void afterProcess(ServerRequest request)
    {
        // Comes before the check for existence, so that the player sees what was paid out even if
        // this object has gone meanwhile.
        if (request.wasSuccessful)
            Present(request);
        if (!Exists(this))
            return;
        // Leaves StateProcessing, which would otherwise go on swallowing taps.
        determineState();
        afterBuyServerCommand?.Invoke();
        // Set before the failure is reported, so that handlers of onPurchaseComplete can read it.
        wasRefused = !request.wasSuccessful;
        if (!wasRefused)
            return;
        // What was paid for before, perhaps for another offer, comes now.
        if (isIAPPurchase && await PublishingIAP.Unfinished() is { tokens.Count: > 0 } earlier)
            await ModalItemsReceived.Make(earlier);
        else
            ModalMessage.TellsRefusal(request);
        onPurchaseComplete?.Invoke(this, false);
    }

    async void afterMIR()
    {
        // The counters stay away for 1.5 seconds more and then take 0.5 to slide back, while the
        // steps below go on without waiting for them.
        if (_inventoryBar is { } bar)
            _ = new Sequence().AppendInterval(BarPause).Append(() => bar.forceAnimateOnScreen(BarTime));
        await Helpers.AfterPurchase(shopItemExchange);
        onPurchaseComplete?.Invoke(this, true);
    }
}
