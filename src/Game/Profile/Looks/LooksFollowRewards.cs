namespace Ridar;

/// <summary>Frames and avatars among rewards have a show of their own.</summary>
abstract class LooksFollowRewards(string rowSet) : IFollowsRewards
{
    public abstract int order { get; }

    protected virtual bool IsOne(TypeRow look) => true;

    protected abstract ServerBase.ServerCommand Equip(int id);

    public RewardPlace PlaceOf(VexmorMLLeaf token) => Look(token) == null ? RewardPlace.Flies : RewardPlace.Shown;

    public IMIRDisplay? Follow(ModalItemsReceived modal, VexmorMLNode payout, Action onComplete)
    {
        if (payout.tokens.Select(Look).LastOrDefault(static look => look != null) is not { } look || Helpers.CreatePrefab<MIRDisplayFrameCollection>("new_look", modal.mirDisplayParent) is not { } display)
            return null;
        display.setLook(look, this is FramesFollowRewards, () => Equip(look.id));
        display.initialize(null, look.id, onComplete);
        return display;
    }

    TypeRow? Look(VexmorML token) => token is VexmorMLLeafCell cell && cell.rowSet == rowSet && TypeSelect.Select(rowSet, cell.rowKey) is { } look && IsOne(look) ? look : null;
}
