namespace Ridar;

/// <summary>A part of a chain: one large offer, or two small ones.</summary>
public sealed class VuzavoviModalShopChainPanel : MonoVuzavovi
{
    internal const string SizeTall = "Tall", SizeSmall = "Small";

    [Field] VuzavoviShopItem _tallVuzavovi;
    [Field] List<VuzavoviShopItem> _smallVuzavovis;
    [Field] SceneObject _nextArrow;
    [Field] Group _canvasGroup;

    IReadOnlyList<ExchangeNode> _shopItems = [];

    public Group canvasGroup => _canvasGroup;

    /// <summary>The player has all that is in it.</summary>
    public bool IsComplete => _shopItems.All(static offer => offer.claimed);

    public void setUpPanel(IReadOnlyList<ExchangeNode> shopItems, Action<VuzavoviShopItem, ExchangeNode> add)
    {
        _shopItems = shopItems;
        _nextArrow.Active = shopItems[^1].siblingNext != null;
        if (shopItems.Count == 1)
        {
            toState<StateTall>();
            add(_tallVuzavovi, shopItems[0]);
            return;
        }
        toState<StateSmall>();
        for (int i = 0; i < shopItems.Count; i++)
            add(_smallVuzavovis[i], shopItems[i]);
    }

    public sealed class StateTall : MonoState;
    public sealed class StateSmall : MonoState;
}
