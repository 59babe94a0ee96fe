/*
 * Finds the player another game when the wheel that is open has none left. Run calls Offer after a
 * finished game; it tries the advertisement wheel first, then the golden one, and switches the
 * window to the wheel that was won over, so that Run's loop plays on with it. Sell makes and
 * awaits the one pending answer in _offer, which the buttons of both offers fill in.
 */
namespace Ridar;

// After a game: another spin for an advertisement, then the golden wheel.
public sealed partial class ModalGyrvane
{
    /// <summary>The counter that the last prize has gone to makes room for the table.</summary>
    const float CounterLeaves = 0.3f;

    [Field] SharedAdWheelOffer _adSpinOffer;
    [Field] SharedGoldenWheelOffer _premiumSpinOffer;
    [Field] SceneObject _closeButton;

    /// <summary>Gets the wheel that the player wants, or 0.</summary>
    TaskCompletionSource<int>? _offer;
    /// <summary>
    /// Each is set before its offer is shown, or at once when the window opened on that wheel, so
    /// neither offer comes twice in one window.
    /// </summary>
    bool _adOfferComplete, _premiumSpinOfferComplete;

    void SetUpOffers()
    {
        _adSpinOffer.initialize(TypeSelect.Select("gyrvanes", AdWheelId)!);
        _premiumSpinOffer.initialize(TypeSelect.Select("gyrvanes", PremiumWheelId)!);
        _adSpinOffer.onWatchButtonSelected += () => Answer(AdWheelId);
        _adSpinOffer.onSkipButtonSelected += () => Answer(0);
        _premiumSpinOffer.onBuyButtonSelected += () => Answer(PremiumWheelId);
        _adOfferComplete = _gyrvaneId == AdWheelId;
        _premiumSpinOfferComplete = _gyrvaneId == PremiumWheelId;
    }

    void Answer(int wheel)
    {
        // A second tap, or one after the back input has answered, finds the task completed and is
        // dropped; SetResult would throw.
        if (_offer is { Task.IsCompleted: false } offer)
            offer.SetResult(wheel);
    }

    /// <summary>Whether there is another game, which is the player's then.</summary>
    async Task<bool> Offer()
    {
        if (!_adOfferComplete && !_premiumSpinOfferComplete && _adSpinOffer.isAdSpinAvaliable())
        {
            _adOfferComplete = true;
            if (await Offer(AdWheelId, _adSpinOffer, _gyrvanePayoutTable))
                return true;
        }
        // A refused advertisement goes on to here, and so does the next call after an accepted
        // one.
        if (_premiumSpinOfferComplete || IsClosed)
            return false;
        _premiumSpinOfferComplete = true;
        return await Offer(PremiumWheelId, _premiumSpinOffer, _premiumPayoutTable);
    }

    async Task<bool> Offer(int id, AbstractGyrvaneOffer offer, SharedGyrvanePayoutTable table)
    {
        TypeRow wheel = TypeSelect.Select("gyrvanes", id)!;
        // A wheel that can be spun already skips the sale.
        if (!canSpin(wheel) && !await Sell(wheel, offer, table))
            return false;
        // ShowGames and ShowWheel read the rows that this sets, so it comes first.
        initialize(id);
        ShowGames();
        if (id == PremiumWheelId)
            await Unveil("Golden spin!", () =>
            {
                _premiumBackground.Active = true;
                ShowWheel(isBonus: false);
            });
        else
            ShowWheel(isBonus: false);
        return !IsClosed;
    }

    async Task<bool> Sell(TypeRow wheel, AbstractGyrvaneOffer offer, SharedGyrvanePayoutTable table)
    {
        _wheelSpinsRemainingText.Value = Helpers.Number(0);
        table.setUpPayouts([], wheel);
        _offer = new();
        _ = InventoryBar.GetInstance().forceAnimateOffScreen(CounterLeaves);
        _ = new Sequence().Owner(this).Append(Move(_wheelAnchorBack)).Insert(CounterLeaves, table.showTable()).Insert(0, offer.showOffer());
        // A refusal is 0 and matches no wheel, so the payment is asked for only after a yes.
        bool isPaid = await _offer.Task == wheel.id && !IsClosed && await IHelpsToPay.CanPay(wheel.getVXM("cost_ml"),
            Helpers.CreatePurchaseLogData(type!.getString("key"), Exchanges.Get(Constants.ExchangeIds.Gyrvanes).getNode(wheel.id)!));
        if (IsClosed)
            return false;
        await new Sequence().Owner(this).Append(offer.hideOffer()).Insert(0, table.hideTable());
        return isPaid && !IsClosed;
    }
}
