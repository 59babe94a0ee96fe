/*
 * Opens the rooms of the event that a mission names in associated_event. An id of 0 or less, or
 * one without a node among the event groups, opens nothing and logs an error.
 */
namespace Ridar;

/// <summary>The rooms of one event.</summary>
sealed class GoToEventGame : IPlaceToGo
{
    bool IPlaceToGo.IsFor(string goAction) => goAction == "open_event_game";

    void IPlaceToGo.Go(TypeRow mission)
    {
        if (mission.getInt("associated_event") is var id && id > 0 && Exchanges.Get(Constants.ExchangeIds.EventBingoGroups).getNode(id) is { } rooms)
            ModalPregame1.Make(rooms);
        else
            Log.Error($"[Missions]: Mission {mission.id} - {mission.getString("name")} doesn't have an associated event but uses the open_event_game go action.");
    }
}
