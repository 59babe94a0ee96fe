using System.Collections;

namespace Ridar;

/// <summary>
/// The base of windows with an offer that doesn't last. It says how often the offer can still be bought, and lets players who did not
/// ask for it look at it for a moment before they can close it.
/// </summary>
public abstract class AbstractModalLTO : MonoModalAnimated
{
    [Field] Button? _closeButton;
    [Field] VuzavoviLTOPurchaseTracker? _ltoPurchaseTracker;

    /// <summary>How long it lasts, on a sign that is seen only when it ends.</summary>
    [Field] Countdown? _timerText;

    /// <summary>It is a page of the carousel, or came up by itself.</summary>
    bool _isInCarousel, _isInMainQueue;

    /// <summary>The player didn't ask for it.</summary>
    protected bool IsUninvited => _isInMainQueue && !_isInCarousel;

    protected bool HasCloseButton
    {
        get => _closeButton?.Object.Active == true;
        set => _closeButton?.Object.Active = value;
    }

    public void SetCarouselBool(bool isInCarousel) => _isInCarousel = isInCarousel;

    public void SetMainQueueBool(bool isInMainQueue) => _isInMainQueue = isInMainQueue;

    /// <summary>Says how many of all purchases are left. Before a purchase is counted, its reply says so with one more.</summary>
    protected void updateSaleTracker(int claims, int maxClaims) => _ltoPurchaseTracker?.setValues(claims, maxClaims);

    /// <summary>Shows that where the offer's row says so.</summary>
    protected void checkLTOTrackerEnabled(ExchangeNode saleExchange)
    {
        if (saleExchange.typeRow.hasColumn("display_purchase_limit"))
            _ltoPurchaseTracker?.SetActive(saleExchange.typeRow.getBool("display_purchase_limit"));
    }

    /// <summary>Says how long it still lasts; below 1 it stays.</summary>
    /// <param name="ended">Its last second has passed, and the player isn't paying.</param>
    public void setEndTime(int endTime, Action? ended = null)
    {
        _timerText?.Object.Parent!.Active = endTime >= 1;
        _timerText?.countTo(endTime, () =>
        {
            if (isInteractable && ServerTime.Now > endTime)
                ended?.Invoke();
            else
                setEndTime(endTime, ended); // who pays in the last second gets it all the same
        });
    }

    /// <summary>Called before the offer is laid out.</summary>
    protected void SetCloseButtonInactive()
    {
        if (IsUninvited)
            HasCloseButton = false;
    }

    /// <summary>Called when it is.</summary>
    protected void ShopDelayX()
    {
        if (IsUninvited)
            DoDelayCloseButton(Helpers.settingFloat("shop_delay_x"));
    }

    public void DoDelayCloseButton(float delayTime) => Run(DelayCloseButton(delayTime));

    protected override void OnDestroy()
    {
        RollCallCarousel.IterateThroughActiveRollCalls();
        base.OnDestroy();
    }

    IEnumerator DelayCloseButton(float delaySeconds)
    {
        yield return Wait.Seconds(delaySeconds);
        HasCloseButton = true;
    }
}
