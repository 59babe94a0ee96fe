namespace Ridar;

/// <summary>Frames and avatars among rewards have a show of their own.</summary>
abstract class LooksFollowRewards(string rowSet) : IFollowsRewards
{
    public abstract int order { get; }

    protected virtual bool IsOne(TypeRow look) => true;

    protected abstract ServerBase.ServerCommand Equip(int id);

    public RewardPlace PlaceOf(VexmorMLLeaf token) => Look(token) == null ? RewardPlace.Flies : RewardPlace.Shown;

    /// <summary>One after the other, in the order of the payout.</summary>
    public IMIRDisplay? Follow(ModalItemsReceived modal, VexmorMLNode payout, Action onComplete)
    {
        if (modal.isSeasonReward)
            return null; // they come together
        MIRDisplayFrameCollection? first = null;
        foreach (TypeRow look in payout.tokens.Select(Look).OfType<TypeRow>().Reverse())
        {
            if (Helpers.CreatePrefab<MIRDisplayFrameCollection>("new_look", modal.mirDisplayParent) is not { } display)
                return null;
            display.setLook(look, this is FramesFollowRewards, () => Equip(look.id));
            display.initialize(null, look.id, first is { } next ? () => next.animateIn() : onComplete);
            first = display;
        }
        return first;
    }

    TypeRow? Look(VexmorML token) => token is VexmorMLLeafCell cell && cell.rowSet == rowSet && TypeSelect.Select(rowSet, cell.rowKey) is { } look && IsOne(look) ? look : null;
}
