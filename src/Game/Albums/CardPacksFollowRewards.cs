namespace Ridar;

/// <summary>Packs of cards are opened as soon as the player has them, and has heard of the season that they are for, or is in its album.</summary>
sealed class CardPacksFollowRewards : IFollowsRewards
{
    public int order => 30;

    public RewardPlace PlaceOf(VexmorMLLeaf token, VexmorML payout) => IsPack(token) ? RewardPlace.Shown : RewardPlace.Flies;

    public IMIRDisplay? Follow(ModalItemsReceived modal, VexmorMLNode payout, Action onComplete)
    {
        bool isSeasonOpened = !CheckSeasonsStartEnd.IsAwaited || MonoModal.OpenModals.OfType<ModalSeasons>().Any();
        if (!payout.tokens.Any(IsPack) || !isSeasonOpened ||
            Helpers.CreatePrefab<MIRDisplayCardPackOpen>("card_pack_open", modal.mirDisplayParent) is not { } display)
            return null;
        display.initialize(null, 0, onComplete);
        return display;
    }

    static bool IsPack(VexmorML token) => token is VexmorMLLeafCell cell && CardAlbum.IsPack(cell.rowSet);
}
