/*
 * Zooms the open lobby in on the events, or loads a lobby that begins there.
 */
namespace Ridar;

/// <summary>The rooms of events in the lobby.</summary>
sealed class GoToEvents : IMissionPlace
{
    string IMissionPlace.GoAction => "open_events";

    void IMissionPlace.Go(TypeRow mission)
    {
        if (MonoModal.OpenModals.OfType<ModalLobby>().FirstOrDefault() is not { } lobby)
        {
            ModalLobby.beginAtEvents();
            Helpers.loadLobbyContext(Helpers.GetCurrentLogoScreen());
            return;
        }
        // Copied first, since closing a modal may take it out of OpenModals during the loop.
        foreach (MonoModal modal in MonoModal.OpenModals.Where(modal => modal != lobby).ToArray())
            modal.close();
        lobby.zoomInEvents(true);
    }
}
