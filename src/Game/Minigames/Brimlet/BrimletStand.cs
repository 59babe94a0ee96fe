/*
 * Adds to the base stand the regular and the jackpot show, both on one skeleton, which then
 * returns to its current loop.
 */
namespace Ridar;

public sealed class BrimletStand : AbstractBrimletStand
{
    [Field] AnimationSequenceSkeleton _jackpotPocket;

    public override Sequence onJackpotPayoutAnimation() => _jackpotPocket.play("Jackpot_Payout", AnimationSequenceSkeleton.PlayType.PlayOnceAndReturnToCurrentLoop);

    public override Sequence onRegularPayoutAnimation() => _jackpotPocket.play("Regular_Payout", AnimationSequenceSkeleton.PlayType.PlayOnceAndReturnToCurrentLoop);
}
