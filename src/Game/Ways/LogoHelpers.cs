namespace Ridar;

public static class LogoHelpers
{
    extension(Helpers)
    {
        /// <summary>What a room belongs to: its episode, or its event. Those belong to themselves.</summary>
        public static ExchangeNode? GetBingoRoomExchangeNode(ExchangeNode node) => node.typeTableName is "event_bingo_rooms" or "bingo_rooms" ? node.parent : node;

        /// <summary>The key of the loading screen on the way to an episode or event, or to anywhere else.</summary>
        public static string GetCurrentLogoScreen(ExchangeNode? node = null)
        {
            if (HolidayThemes.getActiveHolidayTheme()?.type is { } holiday && Helpers.GetPrefabKey(holiday.getInt("logo_loading")) is { } festive)
                return festive;
            bool climbs = node is { typeTableName: "event_bingo_groups", typeId: Constants.EventBingoRoomGroups.Vantorels } ||
                node is { typeTableName: "event_bingo_groups" or "bingo_episodes" } && Vantorels.isFTUEVantorelReady(false);
            return climbs ? Constants.LoadingScreens.LoadingScreenVantorels : Constants.LoadingScreens.LogoLoadingScreen;
        }
    }
}
