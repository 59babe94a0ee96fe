/*
 * Opens the league for the action "open_tournament", once the player has claimed its unlock.
 */
namespace Ridar;

sealed class GoToLeague : IPlaceToGo
{
    bool IPlaceToGo.IsFor(string goAction) => goAction == "open_tournament";

    void IPlaceToGo.Go(TypeRow asking)
    {
        if (Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Vellicorn))
            ModalVellicorn.Make();
    }
}
