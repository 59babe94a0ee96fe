namespace Ridar;

/// <summary>One of the things that the player may put into a bundle.</summary>
public sealed class VuzavoviShopDIYSelection : MonoVuzavovi
{
    [Field] MLDisplay _rewardDisplay;

    public event Action<VuzavoviShopDIYSelection>? onSelected;

    public ExchangeNode item { get; private set; } = null!;

    public void setItem(ExchangeNode item)
    {
        this.item = item;
        _rewardDisplay.fillDisplay(item.getPayout());
    }

    public void setActive() => toState<StateActive>();
    public void setSelected() => toState<StateSelected>();
    public void setSelectable() => toState<StateSelectable>();

    public void tapSelect() => onSelected?.Invoke(this);

    /// <summary>It stands in the place that is being changed.</summary>
    public sealed class StateActive : MonoState;

    /// <summary>It stands in another one.</summary>
    public sealed class StateSelected : MonoState;
    public sealed class StateSelectable : MonoState;
}
