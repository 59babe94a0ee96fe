/*
 * Opens the seasons window for the action "open_albums", once the collections feature unlock is
 * claimed.
 */
namespace Ridar;

sealed class GoToAlbums : IPlaceToGo
{
    bool IPlaceToGo.IsFor(string goAction) => goAction == "open_albums";

    void IPlaceToGo.Go(TypeRow asking)
    {
        if (Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Collections))
            ModalSeasons.Make();
    }
}
