namespace Ridar;

/// <summary>The rooms of the episode that the player is in, or of the last one when all are finished.</summary>
sealed class GoToEpisode : IPlaceToGo
{
    bool IPlaceToGo.IsFor(string goAction) => goAction is "open_episode" or "open_pregame";

    void IPlaceToGo.Go(TypeRow asking)
    {
        ExchangeNode episode = Helpers.GetCurrentEpisode() ?? Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[^1];
        if (MonoModal.OpenModals.OfType<ModalPregame1>().Any(open => open.bingoRoomParent == episode))
            return;
        MonoModal.CloseModalsOfType<ModalPregame1>();
        if (MonoModal.OpenModals.OfType<ModalLobby>().FirstOrDefault() is { } lobby)
            lobby.openRooms(episode);
        else
            ModalPregame1.Make(episode);
    }
}
