namespace Ridar;

/// <summary>Shops of the running events. None opens yet.</summary>
public static class EventShops
{
    /// <summary>Other looks for card items while the shop of that event room group is open, by item id.</summary>
    public static Map GetActiveEventShopCardItemOverrides(int eventGroupId) => [];
}
