namespace Ridar;

/// <summary>
/// Decides which groups of assets the game holds: those of the present context, and of every feature that can be reached from
/// there or begins soon. What changes is loaded and let go behind the loading screen of a switch.
/// </summary>
public sealed partial class ZEMBAddressablesMonitor : AddressableMonitor
{
    /// <summary>Rows of the table "addressables".</summary>
    const int LobbyAddressablesId = 5, BingoAddressablesId = 2;

    static HashSet<string> _loadedAddressableGroups = [];

    static ZEMBAddressablesMonitor() => Statics.OnReset(static () => _loadedAddressableGroups = []);

    public static void loadToLobby(SharedLoadingScreen loadingScreen) => Switch(loadingScreen, getLobbyAddressables());

    public static void loadToBingo(SharedLoadingScreen loadingScreen, int bingoGameExchange, int bingoRoomTypeId) =>
        Switch(loadingScreen, getPlayableBingoAddressables(bingoGameExchange, bingoRoomTypeId));

    /// <summary>What the start has to load for the lobby.</summary>
    public static IReadOnlySet<string> getBootstrapToLobbyAddressables()
    {
        Hold(getLobbyAddressables());
        return _loadedAddressableGroups;
    }

    static void Switch(SharedLoadingScreen loadingScreen, IEnumerable<string> groups)
    {
        HashSet<string> needed = [.. groups], held = _loadedAddressableGroups;
        loadingScreen.initialize(new AddressableLoadingController(
            [.. needed.Where(label => !held.Contains(label) || !AddressableLoader.IsHeld(label))], // a load that failed is tried again
            [.. held.Except(needed)]));
        Hold(needed);
    }

    static void Hold(IEnumerable<string> groups)
    {
        _loadedAddressableGroups = [.. groups];
        CrashReporter.SetCustomKey("Loaded Addressables", Listing);
    }

    static string Listing => $"[Addressables]: Currently Loaded\n{string.Concat(_loadedAddressableGroups.Select(static label => $"{label}\n"))}";

    public void printLoadedAddressableGroups() => Log.Info(Listing);
}
