/*
 * Picks the loading screen: an active holiday's if it has a prefab, then that of Vantorels, and
 * otherwise null.
 */
namespace Ridar;

/// <summary>Holidays decorate all ways; the climbing game has its own.</summary>
sealed class EventLoadingScreens : IChoosesLoadingScreen
{
    public string? LoadingScreen(ExchangeNode? node)
    {
        if (HolidayThemes.getActiveHolidayTheme()?.type is { } holiday && Helpers.GetPrefabKey(holiday.getInt("logo_loading")) is { } festive)
            return festive;
        // Besides its own group, any event group or episode counts while isFTUEVantorelReady says
        // so.
        bool climbs = node is { typeTableName: "event_bingo_groups", typeId: Constants.EventBingoRoomGroups.Vantorels } ||
            node is { typeTableName: "event_bingo_groups" or "bingo_episodes" } && Vantorels.isFTUEVantorelReady(false);
        return climbs ? Constants.LoadingScreens.LoadingScreenVantorels : null;
    }
}
