namespace Ridar;

/// <summary>
/// A feature that goes on where the window with the rewards ends: it opens the packs that were among them, shows a new avatar, or
/// offers the game that a token is for.
/// </summary>
public interface IFollowsRewards
{
    /// <summary>Lower ones come first.</summary>
    int order { get; }

    /// <summary>What becomes of a thing in the window itself, when this will follow.</summary>
    /// <param name="payout">All that it comes with.</param>
    RewardPlace PlaceOf(VexmorMLLeaf token, VexmorML payout) => RewardPlace.Flies;

    /// <summary>What follows on that payout; null for nothing.</summary>
    /// <param name="onComplete">For a <see cref="MIRDisplayRedirect"/>: what it has to call at its end.</param>
    IMIRDisplay? Follow(ModalItemsReceived modal, VexmorMLNode payout, Action onComplete);
}

public enum RewardPlace
{
    /// <summary>It is listed, and flies to its counter.</summary>
    Flies,

    /// <summary>It is listed, and fades when the others fly: it will be opened, or nobody counts it.</summary>
    Opens,

    /// <summary>It is not listed, but has a show of its own.</summary>
    Shown,
}
