namespace Ridar;

/// <summary>One sum that the wheel can come to, and its prize.</summary>
public sealed class VuzavoviGyrvanePayoutTable : MonoVuzavovi
{
    [Field] Text _spinAmountText, _prizeText;
    [Field] Group? _highlightGroup;

    public int amount { get; private set; }
    public bool isCurrent { get; private set; }

    /// <param name="total">What the player has so far.</param>
    public void setUp(TypeRow wheel, IDesignRow place, int total)
    {
        amount = place.Int("value");
        _spinAmountText.Value = amount == GyrvaneResult.Most ? "$1" : $"$0.{amount:00}";
        isCurrent = amount == total;
        _prizeText.Value = Helpers.Number(GyrvaneResult.Prize(RuleWorld.Instance, wheel, amount, total));
        _highlightGroup?.Alpha = isCurrent ? 1 : 0;
    }
}
