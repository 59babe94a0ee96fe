namespace Ridar;

/// <summary>The rooms of the episode that the player is in, or of the last one when all are finished. Then only events have pieces of puzzles.</summary>
sealed class GoToEpisode : IPlaceToGo
{
    const string Pieces = "find_pieces";

    bool IPlaceToGo.IsFor(string goAction) => goAction is "open_episode" or "open_pregame" or Pieces;

    void IPlaceToGo.Go(TypeRow asking)
    {
        ExchangeNode? current = Helpers.GetCurrentEpisode();
        if (current == null && asking.getString("go_action") == Pieces)
        {
            IPlaceToGo.Lead("open_events", asking);
            return;
        }
        ExchangeNode episode = current ?? Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[^1];
        if (MonoModal.OpenModals.OfType<ModalLobby>().FirstOrDefault() is { } lobby)
            lobby.openRooms(episode);
        else
            ModalPregame1.Make(episode);
    }
}
