namespace Ridar;

public static class WayHelpers
{
    extension(Helpers)
    {
        /// <summary>
        /// Goes to the lobby behind the loading screen of that key; the lobby closes it. The first action prepares the screen, which
        /// by itself loads what the lobby needs, the second runs when it covers everything, the last one in the lobby.
        /// </summary>
        public static void loadLobbyContext(string loadingScreenKey, ContextLobby.LobbyContextData? contextData = null,
            Action<SharedLoadingScreen>? loadingScreenInit = null, Action? onLoadingScreenOpen = null, Action? onContextLoaded = null, bool openImmediate = false) =>
            SharedLoadingScreenController.ShowLoadingScreenPrefab(loadingScreenKey, openImmediate, screen =>
            {
                ZEMBAddressablesMonitor.loadToLobby(screen);
                loadingScreenInit?.Invoke(screen);
            }, onLoadingScreenOpen, () => Game.loadContext(Constants.Contexts.Lobby, contextData, onContextLoaded));
    }
}
