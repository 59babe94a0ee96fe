/*
 * Brings the player to the events in the lobby: a locked feature only gets its reason told, a
 * missing lobby is loaded, and an open one is zoomed in once the other modals are closed.
 */
namespace Ridar;

/// <summary>The rooms of events in the lobby.</summary>
sealed class GoToEvents : IPlaceToGo
{
    bool IPlaceToGo.IsFor(string goAction) => goAction == "open_events";

    void IPlaceToGo.Go(TypeRow asking) => Go();

    public static void Go()
    {
        if (PregameLock.Reason(Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms) is { } why)
        {
            PregameLock.Tell("Events", why);
            return;
        }
        if (MonoModal.OpenModals.OfType<ModalLobby>().FirstOrDefault() is not { } lobby)
        {
            LobbyView.beginAtEvents();
            Helpers.loadLobbyContext(Helpers.GetCurrentLogoScreen());
            return;
        }
        // Copied first, since closing modals can change the list.
        foreach (MonoModal modal in MonoModal.OpenModals.Where(modal => modal != lobby).ToArray())
            modal.close();
        lobby.Get<LobbyView>()!.zoomInEvents(true);
    }
}
