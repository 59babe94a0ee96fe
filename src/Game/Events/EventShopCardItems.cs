namespace Ridar;

/// <summary>What the shop of an event sells for lies on the cards of its rooms as long as it is open.</summary>
sealed class EventShopCardItems : IEventCardItems
{
    public bool AreOut(int eventGroupId, int cardItem) => EventShops.Sells(eventGroupId, cardItem);

    public Map Looks(int eventGroupId) => EventShops.GetActiveEventShopCardItemOverrides(eventGroupId);
}
