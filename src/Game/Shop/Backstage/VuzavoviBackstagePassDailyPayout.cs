namespace Ridar;

/// <summary>What a backstage pass gives on one of its days.</summary>
public sealed class VuzavoviBackstagePassDailyPayout : MonoVuzavovi
{
    [Field] TextLocalized _headerText;
    [Field] MLDisplay _payoutDisplay;

    public void init(int day, VexmorML payout)
    {
        _headerText.apply(day);
        _payoutDisplay.fillDisplay(payout);
    }
}
