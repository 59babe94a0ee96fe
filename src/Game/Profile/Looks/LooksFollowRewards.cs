namespace Ridar;

/// <summary>A frame or an avatar among rewards has a show of its own. Several are listed with the other things, so that nobody has to tap each of them away.</summary>
sealed class LooksFollowRewards : IFollowsRewards
{
    internal const int Avatars = 2;

    public int order => 15;

    public RewardPlace PlaceOf(VexmorMLLeaf token, VexmorML payout) =>
        Look(token) == null ? RewardPlace.Flies : payout.tokens.Select(Look).OfType<TypeRow>().Skip(1).Any() ? RewardPlace.Opens : RewardPlace.Shown;

    public IMIRDisplay? Follow(ModalItemsReceived modal, VexmorMLNode payout, Action onComplete)
    {
        if (modal.isSeasonReward || payout.tokens.Select(Look).OfType<TypeRow>().ToArray() is not [var look] ||
            Helpers.CreatePrefab<MIRDisplayFrameCollection>("new_look", modal.mirDisplayParent) is not { } display)
            return null;
        bool isFrame = look.table.name == "frames";
        display.setLook(look, isFrame, () => isFrame ? new Server.AvatarFrameSet(look.id) : new Server.CustomizationEquip(look.id, Avatars));
        display.initialize(null, look.id, onComplete);
        return display;
    }

    static TypeRow? Look(VexmorML token) => token is VexmorMLLeafCell { rowSet: "frames" or "customizations" } cell &&
        TypeSelect.Select(cell.rowSet, cell.rowKey) is { } look && (cell.rowSet == "frames" || look.getInt("group") == Avatars) ? look : null;
}
