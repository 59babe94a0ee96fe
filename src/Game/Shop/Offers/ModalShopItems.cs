/*
 * Fills a tray with the shop offers that the window's row names, and closes after a purchase that
 * leaves none of them exchangeable. GetShopItems turns a row into nodes for the open window and
 * for IsAvailable, so both judge the same list. The list is read once in make(), and
 * checkAvailableItems() asks those same nodes again.
 */
namespace Ridar;

/// <summary>
/// Any offers of the shop in one window. Its row says which: "shop_categories" or "shop_category", and "shop_items" or "shop_item"; and with
/// "roll_call", until when.
/// </summary>
public sealed class ModalShopItems : AbstractModalLTO
{
    [Field] MonoTray2 _tray;

    /// <summary>Looks of their own for the first offers.</summary>
    [Field] List<Template> _vuzavoviOverrides = [];

    List<ExchangeNode> _items = [];

    public static Task Make(Action<ModalShopItems>? initialization, string prefabKey) => Make<ModalShopItems>(initialization, prefabKey);

    public static bool IsAvailable(string prefabKey) => GetShopItems(Helpers.GetPrefabData(prefabKey)).Exists(static item => item.isExchangeable());

    public static List<ExchangeNode> GetShopItems(Map? configuration)
    {
        // Offers of categories come before single ones. Ids without a node drop out.
        return [.. Ids("shop_categories", "shop_category").SelectMany(static id => Exchanges.Get(Constants.ExchangeIds.ShopCategories).getNode(id)?.children ?? []),
            .. Ids("shop_items", "shop_item").Select(static id => Exchanges.Get(Constants.ExchangeIds.ShopItems).getNode(id)).OfType<ExchangeNode>()];

        // The plural key wins even when its list is empty; the singular one is read only when the
        // plural is absent.
        IEnumerable<int> Ids(string several, string one) => configuration == null ? [] :
            configuration.ContainsKey(several) ? configuration.GetList<int>(several) : configuration.ContainsKey(one) ? [configuration.GetValueForKey(one, 0)] : [];
    }

    public override void make()
    {
        base.make();
        SetCloseButtonInactive();
        _items = GetShopItems(data);
        // Looks are used up in order: with two of them and five offers, the first two offers get
        // one and the other three get null from the callback below.
        Queue<Template> looks = new(_vuzavoviOverrides);
        _tray.fillWith<VuzavoviShopItem, ExchangeNode>(_items, (item, offer) =>
        {
            item.setItem(offer.typeRow, false, false);
            item.setModalPrefabKey(type!.getString("key"));
            Action? release = null;
            item.onPurchaseBegin += _ => release = interactabilityPause(0);
            // Runs after a failed purchase too, as the pause has to end either way.
            item.onPurchaseComplete += (_, _) =>
            {
                release?.Invoke();
                checkAvailableItems();
            };
        }, _ => looks.TryDequeue(out Template? look) ? look.Create(Scene.Root).Get<VuzavoviShopItem>() : null);
        setEndTime(data!.GetValueForKey("roll_call", 0) is > 0 and var call ? Game.Me!.getRowSet("roll_calls").getOrCreate(call).getInt("end_time") : 0, close);
        ShopDelayX();
    }

    void checkAvailableItems()
    {
        if (!_items.Exists(static item => item.isExchangeable()))
            close();
    }
}
