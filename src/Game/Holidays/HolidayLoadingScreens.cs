/*
 * Picks the running holiday's loading screen, or null when there is none.
 */
namespace Ridar;

sealed class HolidayLoadingScreens : IChoosesLoadingScreen
{
    public bool IsForAllWays => true;

    public string? LoadingScreen(ExchangeNode? node) => HolidayThemes.getActiveHolidayTheme()?.type is { } holiday ? Helpers.GetPrefabKey(holiday.getInt("logo_loading")) : null;
}
