namespace Ridar;

/// <summary>Nobody counts the signs that a name can stand on.</summary>
sealed class SignsFollowRewards : IFollowsRewards
{
    public int order => 0;

    public RewardPlace PlaceOf(VexmorMLLeaf token, VexmorML payout) => token is VexmorMLLeafCell { rowSet: "name_tags" } ? RewardPlace.Opens : RewardPlace.Flies;

    public IMIRDisplay? Follow(ModalItemsReceived modal, VexmorMLNode payout, Action onComplete) => null;
}
