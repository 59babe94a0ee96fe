/*
 * Fills in the golden wheel's promise, price and VIP points from its design row when initialize is
 * called, and passes the buy button on as an event.
 */
namespace Ridar;

/// <summary>A spin of the golden wheel, which is bought; with the VIP points that this brings.</summary>
public sealed class SharedGoldenWheelOffer : AbstractGyrvaneOffer
{
    [Field] SceneObject _vipArea;
    [Field] Text _promiseText, _vipAmountText, _priceText;

    public event Action? onBuyButtonSelected;

    public override void initialize(TypeRow wheel)
    {
        // Rounded down, so a jackpot 2.9 times that of wheel 1 is promised as 2 times.
        _promiseText.Value = new StringLocalized("Golden wheel: {0} times the prizes!", Math.Floor(Jackpot(wheel) / Jackpot(TypeSelect.Select("gyrvanes", 1)!))).value;
        // Without a product as the first token, or without its row, the price text stays as it is.
        if (wheel.getVXM("cost_ml").tokens is not [VexmorMLLeafIAP product, ..] || TypeSelect.Select("iaps", product.typeId) is not { } row)
        {
            _vipArea.Active = false;
            return;
        }
        _priceText.Value = PublishingIAP.FormattedPrice(product.typeId);
        double points = ShopPayout.VipPoints(RuleWorld.Instance, row).target();
        _vipArea.Active = points > 0;
        _vipAmountText.Value = $"+{Helpers.Number(points)}";
    }

    /// <summary>
    /// No stops are needed, because the prize is asked for at the highest total directly.
    /// </summary>
    static double Jackpot(TypeRow wheel) => new GyrvaneResult(RuleWorld.Instance, wheel.id, []).PrizeAt(GyrvaneResult.Most);

    public void handleBuyButtonSelected() => onBuyButtonSelected?.Invoke();
}
