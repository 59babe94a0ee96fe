/*
 * Opens the missions for the action open_missions, whatever row asks.
 */
namespace Ridar;

sealed class GoToMissions : IPlaceToGo
{
    bool IPlaceToGo.IsFor(string goAction) => goAction == "open_missions";

    void IPlaceToGo.Go(TypeRow asking) => ModalPlayerMissions.Make();
}
