/*
 * Opens the teams screen for the action "open_zobrik", provided the teams unlock is claimed;
 * otherwise nothing happens.
 */
namespace Ridar;

sealed class GoToTeams : IPlaceToGo
{
    bool IPlaceToGo.IsFor(string goAction) => goAction == "open_zobrik";

    void IPlaceToGo.Go(TypeRow asking)
    {
        if (Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Teams))
            ModalTeams.Make();
    }
}
