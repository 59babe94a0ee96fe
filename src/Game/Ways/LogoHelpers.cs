namespace Ridar;

public static class LogoHelpers
{
    extension(Helpers)
    {
        /// <summary>What a room belongs to: its episode, or its event. Those belong to themselves.</summary>
        public static ExchangeNode? GetBingoRoomExchangeNode(ExchangeNode node) => node.typeTableName is "event_bingo_rooms" or "bingo_rooms" ? node.parent : node;

        /// <summary>The key of the loading screen on the way to an episode or event, or to anywhere else.</summary>
        public static string GetCurrentLogoScreen(ExchangeNode? node = null) =>
            Features.Of<IChoosesLoadingScreen>().OrderByDescending(static feature => feature.IsForAllWays).Select(feature => feature.LoadingScreen(node))
                .FirstOrDefault(static key => key != null) ?? Constants.LoadingScreens.LogoLoadingScreen;
    }
}
