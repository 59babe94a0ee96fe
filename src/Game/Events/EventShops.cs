namespace Ridar;

/// <summary>The shop that runs beside the events. Whoever has bought all of it gets its great gift, and it closes for them.</summary>
public static class EventShops
{
    public const string RowSet = "event_shops";

    /// <summary>The player's row of the shop that is open; null when there is none.</summary>
    public static VexmorRow? GetActiveShop => Game.Me?.hasRowset(RowSet) != true ? null : Game.Me.getRowSet(RowSet)
        .FirstOrDefault(static shop => shop.getInt("end_time") > ServerTime.Now && RootOf(shop) is { claimed: false });

    public static TypeRow? ActiveShopTypeRow => GetActiveShop?.type;

    /// <summary>The great gift, below which hang the things to buy.</summary>
    public static ExchangeNode? RootOf(VexmorRow shop) =>
        shop.type is { } type ? Exchanges.Get(Constants.ExchangeIds.EventShop).getNode(type.getInt("event_shops_item_root")) : null;

    /// <summary>Whether rounds in that event bring something for the shop.</summary>
    public static bool IsEventActiveForEventShop(int eventGroupId) => Served(eventGroupId) != null;

    /// <summary>Other looks for card items while the shop of that event is open, by item id.</summary>
    public static Map GetActiveEventShopCardItemOverrides(int eventGroupId) => Served(eventGroupId)?.getJsonDictionary("card_item_overrides") ?? [];

    /// <summary>Whether the open shop puts that item on the cards of an event.</summary>
    public static bool Sells(int eventGroupId, int cardItem) =>
        Served(eventGroupId)?.getJsonList("event_shops_card_items") is { } items && items.Exists(item => Values.Int(item) == cardItem);

    static TypeRow? Served(int eventGroupId) => ActiveShopTypeRow is { } shop
        ? TypeSelect.Select("event_shops_card_item_map")?.where("event_shop_id", "=", shop.id).where("event_bingo_group_id", "=", eventGroupId).first : null;
}
