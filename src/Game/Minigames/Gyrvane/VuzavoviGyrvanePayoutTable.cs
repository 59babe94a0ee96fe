namespace Ridar;

/// <summary>One sum that the wheel can come to, and its prize.</summary>
public sealed class VuzavoviGyrvanePayoutTable : MonoVuzavovi
{
    [Field] Text _spinAmountText, _prizeText;
    [Field] Group? _highlightGroup;

    public int amount { get; private set; }
    public bool isCurrent { get; private set; }

    /// <param name="isFirst">Of the table. It is the current one while there is no sum.</param>
    public void setUp(IDesignRow place, GyrvaneResult soFar, bool isFirst)
    {
        amount = place.Int("value");
        _spinAmountText.Value = PublishingIAP.Dollars(amount == GyrvaneResult.Most ? "1" : $"0.{amount:00}");
        isCurrent = soFar.total == 0 ? isFirst : amount == soFar.total;
        _prizeText.Value = Helpers.Number(soFar.PrizeAt(amount));
        _highlightGroup?.Alpha = isCurrent ? 1 : 0;
    }
}
