/*
 * Answers the "open_farm" action by opening the hourly farm, without awaiting it.
 */
namespace Ridar;

sealed class GoToFarm : IPlaceToGo
{
    bool IPlaceToGo.IsFor(string goAction) => goAction == "open_farm";

    void IPlaceToGo.Go(TypeRow asking) => ModalHourlyFarm.Make();
}
