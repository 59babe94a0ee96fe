/*
 * Works out the asset labels for the lobby or a bingo room: the labels of that context's row in
 * the table, plus what the features ask for.
 */
namespace Ridar;

public sealed partial class ZEMBAddressablesMonitor
{
    /// <summary>How many seconds before its start a feature's assets are loaded.</summary>
    public static int preloadForesight => Helpers.settingInt("addressable_preload_foresight", 259200);

    static IEnumerable<string> getLobbyAddressables() => [.. Labels(LobbyAddressablesId), .. OfFeatures()];

    /// <summary>
    /// Features are asked twice, for general groups and for this room's; duplicates vanish when
    /// Switch makes a set.
    /// </summary>
    static IEnumerable<string> getPlayableBingoAddressables(int bingoGameExchange, int bingoRoomTypeId) =>
        [.. Labels(BingoAddressablesId), .. OfFeatures(), .. Features.Of<AssetNeeds>().SelectMany(feature => feature.OfRoom(bingoGameExchange, bingoRoomTypeId))];

    static IEnumerable<string> OfFeatures() => Features.Of<AssetNeeds>().SelectMany(static feature => feature.Groups());

    static IEnumerable<string> Labels(int id) => AddressableLoader.Labels(TypeSelect.Select("addressables", id), "labels");
}
