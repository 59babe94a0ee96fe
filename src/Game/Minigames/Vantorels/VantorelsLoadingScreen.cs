/*
 * Picks the mountain's loading screen for its own event room group, and for any event group or
 * bingo episode while isFTUEVantorelReady(false) holds; otherwise it gives null, also for a null
 * node.
 */
namespace Ridar;

/// <summary>Ways to the mountain have their own.</summary>
sealed class VantorelsLoadingScreen : IChoosesLoadingScreen
{
    public string? LoadingScreen(ExchangeNode? node)
    {
        bool climbs = node is { typeTableName: "event_bingo_groups", typeId: Constants.EventBingoRoomGroups.Vantorels } ||
            node is { typeTableName: "event_bingo_groups" or "bingo_episodes" } && Vantorels.isFTUEVantorelReady(false);
        return climbs ? Constants.LoadingScreens.LoadingScreenVantorels : null;
    }
}
