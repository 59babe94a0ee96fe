/*
 * Plays the animations of one lock, which depend on whether it is open already and on whether it
 * hides the star. A lock that was opened earlier stays "empty" on entering and leaving.
 */
namespace Ridar;

/// <summary>A lock of the castle.</summary>
public sealed class VuzavoviEventMinigameLock : VuzavoviEventMinigameCell
{
    [Field] Sound _unlockSound, _masterSound;

    protected override Sequence enter() => isUnlocked ? _animation.play("empty")
        : _animation.play("lock_regular_enter").Append(_animation.play("lock_regular_idle", AnimationSequenceSkeleton.PlayType.PlayLoop));

    public override Sequence playExit() => _animation.play(isUnlocked ? "empty" : "lock_regular_exit");

    protected override Sequence open(VexmorML paid, bool isStar)
    {
        Sequence opening = new Sequence().Owner(this).AppendSound(isStar ? _masterSound : _unlockSound).Append(_animation.play(isStar ? "lock_regular_master" : "lock_regular"));
        // The star shows no payout on the lock itself.
        if (isStar)
            return opening.Append(_animation.play("empty"));
        _payoutDisplay.fillDisplay(ModalEventMinigameBase.stripHyperBoxFromPayout(paid, onlyHyperBox: false));
        // The payout is visible while the lock still opens: it fades in from 0.5 to 0.65 seconds
        // and out from 1.3 to 1.7.
        return opening.Insert(0.5f, _payoutGroup.FadeTo(1, 0.15f)).Insert(1.3f, _payoutGroup.FadeTo(0, 0.4f));
    }
}
