namespace Ridar;

/// <summary>A place of the player's own bundle, with what stands there now.</summary>
public sealed class VuzavoviShopDIYSelected : MonoVuzavovi
{
    [Field] MLDisplay _rewardDisplay;

    public event Action<VuzavoviShopDIYSelected>? onSwapItem;

    public ExchangeNode item { get; private set; } = null!;

    public void setItem(ExchangeNode item)
    {
        this.item = item;
        _rewardDisplay.fillDisplay(item.getPayout());
    }

    public void tapSwapItem() => onSwapItem?.Invoke(this);
}
