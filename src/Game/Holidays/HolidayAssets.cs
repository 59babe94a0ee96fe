/*
 * Gathers asset labels of holiday themes from the schedule and from the player's rows. Planned
 * themes need only be active, while the player's must also be running now.
 */
namespace Ridar;

sealed class HolidayAssets : AssetNeeds
{
    /// <summary>Of the schedule.</summary>
    const int HolidayThemeThread = 18;

    public override IEnumerable<string> Groups() =>
        [.. Scheduler.Planned(HolidayThemeThread).Select(static planned => Row("holiday_themes", planned, "holiday_theme")).Where(IsActive)
            .SelectMany(static theme => AddressableLoader.Labels(theme, "addressables")),
         .. Rows("holiday_themes").Where(static theme => IsActive(theme.type) && IsNow(theme)).SelectMany(static theme => AddressableLoader.Labels(theme.type, "addressables"))];
}
