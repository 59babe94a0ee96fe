namespace Ridar;

/// <summary>Shops of the running events. None opens yet.</summary>
public static class EventShops
{
    /// <summary>Whether the open shop puts that item on the cards of an event.</summary>
    public static bool Sells(int eventGroupId, int cardItem) => Helpers.RunningRow("event_shops")?.type is { } shop &&
        TypeSelect.Select("event_shops_card_item_map")?.where("event_shop_id", "=", shop.id).where("event_bingo_group_id", "=", eventGroupId).first?.getJsonList("event_shops_card_items") is { } items &&
        items.Exists(item => Values.Int(item) == cardItem);

    /// <summary>Other looks for card items while the shop of that event room group is open, by item id.</summary>
    public static Map GetActiveEventShopCardItemOverrides(int eventGroupId) => [];
}
