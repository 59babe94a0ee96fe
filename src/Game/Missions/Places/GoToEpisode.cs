/*
 * Opens the rooms of the current episode, in the lobby if that is open, else in a window of their
 * own.
 */
namespace Ridar;

/// <summary>The rooms of the episode that the player is in.</summary>
sealed class GoToEpisode : IMissionPlace
{
    string IMissionPlace.GoAction => "open_episode";

    void IMissionPlace.Go(TypeRow mission)
    {
        // Nothing to do without an episode, or when its rooms are open already.
        if (Helpers.GetCurrentEpisode() is not { } episode || MonoModal.OpenModals.OfType<ModalPregame1>().Any(open => open.bingoRoomParent == episode))
            return;
        MonoModal.CloseModalsOfType<ModalPregame1>();
        if (MonoModal.OpenModals.OfType<ModalLobby>().FirstOrDefault() is { } lobby)
            lobby.openRooms(episode);
        else
            ModalPregame1.Make(episode);
    }
}
