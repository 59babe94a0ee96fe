/*
 * Tells whether an advertisement spin can be offered, and passes its two buttons on as events;
 * initialize has to come first, as it sets the price.
 */
namespace Ridar;

/// <summary>A spin for an advertisement.</summary>
public sealed class SharedAdWheelOffer : AbstractGyrvaneOffer
{
    VexmorMLNode _wheelCostMl = null!;

    public event Action? onWatchButtonSelected, onSkipButtonSelected;

    public override void initialize(TypeRow wheel) => _wheelCostMl = wheel.getVXM("cost_ml");

    /// <summary>
    /// True without an advertisement if the price can be paid already; otherwise the first token's
    /// row key must name an available placement.
    /// </summary>
    public bool isAdSpinAvaliable() => _wheelCostMl.canAfford() ||
        _wheelCostMl.tokens is [VexmorMLLeafCell place, ..] && AdPlayer.GetPlacement(Values.IntOrZero(place.rowKey))?.isAvailable() == true;

    public void handleWatchButtonSelected() => onWatchButtonSelected?.Invoke();

    public void handleSkipButtonSelected() => onSkipButtonSelected?.Invoke();
}
