/*
 * Builds two tween sequences that change an episode on the map, one for completion and one for
 * unlocking. Both are owned by the episode and end in the same kick, and the state machine is
 * moved inside a callback so that the look changes only when the sequence gets there.
 */
using System.Numerics;

namespace Ridar;

// How it changes before the player's eyes.
public sealed partial class VuzavoviBingoEpisode
{
    const float KickSize = 0.2f, KickTime = 0.8f, LockRise = 80, LockWait = 0.3f, LockOpens = 0.6f;

    /// <summary>The way from here to the next one.</summary>
    public VuzavoviEpisodeMapConnector? mapConnector { get; set; }

    /// <summary>It turns to gold.</summary>
    public Sequence playCompleteAnimation() => new Sequence().Owner(this)
        .Append(() =>
        {
            // Entering the state shows the banner and loops "idle_complete", so the banner is made
            // transparent and "switch" played only afterwards.
            toState<StateCompleted>();
            _episodeCompleteBanner.Alpha = 0;
            _podium.skeleton.Play("switch");
            _podium.skeleton.Queue("idle_complete", loop: true);
        })
        .Append(Kick())
        .Insert(0.25f, _episodeCompleteBanner.FadeTo(1, 0.5f));

    /// <summary>Its lock springs open.</summary>
    public Sequence playUnlockAnimation(bool playUniqueSound)
    {
        SceneObject padlock = _podiumLock.Object;
        Sequence sequence = new Sequence().Owner(this).AppendInterval(LockWait);
        if (playUniqueSound)
            sequence.AppendSound(_unlockSFX);
        // The insert counts from the start of the sequence: at 0.6 the lock opens, 0.3 after it
        // began to rise.
        return sequence
            .Append(padlock.OffsetYTo(LockRise, KickTime).Relative())
            .Insert(LockOpens, _podiumLock.play(LockAnimationOpen))
            .Append(() => determineState())
            .Append(Kick());
    }

    Tween Kick() => Object.PunchScale(new Vector3(KickSize, KickSize, 0), KickTime, 1);
}
