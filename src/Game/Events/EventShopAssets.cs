/*
 * Collects the asset labels of event shops, both those planned in the schedule and those whose
 * rows are running now.
 */
namespace Ridar;

sealed class EventShopAssets : AssetNeeds
{
    /// <summary>Of the schedule.</summary>
    const int EventShopThread = 19;

    public override IEnumerable<string> Groups() =>
        [.. Scheduler.Planned(EventShopThread).SelectMany(static planned => AddressableLoader.Labels(Row("event_shops", planned, "event_shop"), "event_shop_addressables")),
         .. Rows("event_shops").Where(IsNow).SelectMany(static shop => AddressableLoader.Labels(shop.type, "event_shop_addressables"))];
}
