/*
 * Plays the unlock in order: the finished episode is marked complete, the view and the marker go
 * to the next one, the way between them fills, the next one opens, and the map closes. A milestone
 * splits this in two, as its reward must be completed first; its onComplete then runs
 * animateUnlock again for the rest. Steps whose item is null are left out, so the map closes even
 * when no episode follows.
 */
using System.Numerics;

namespace Ridar;

// How a finished episode is marked off, and the next one opens.
public sealed partial class ModalEpisodeMap
{
    const int MilestoneQuips = 2;
    const float ScrollTime = 1, FillTime = 1, MilestoneTime = 3, LookTime = 0.6f, JumpHeight = 80;

    [Field] Sound? _connectorFillSound;
    [Field] SceneObject _mascotAnchor, _vfxAnchor;
    [Field] Particles _milestoneBurst, _milestoneSpark, _milestoneDaisy;

    static SharedMascot Mascot => SharedMascot.GetInstance();

    static bool IsMilestone(VuzavoviBingoEpisode item) => item.exchangeNode.typeRow.getString("type") == "Milestone";

    void animateUnlock()
    {
        if (IsClosed)
            return;
        var sequence = new Sequence().Owner(this);
        // On the second run after a milestone isComplete is true, so this block is skipped and the
        // sequence begins with the next episode.
        if (_claimedEpsiodeVuzavovi is { isComplete: false } claimed)
        {
            if (IsMilestone(claimed))
            {
                animateMascotInMilestoneReward();
                sequence.AppendInterval(MilestoneTime).Append(() =>
                {
                    claimed.onComplete += Complete;
                    claimed.afterLobbyAnimationComplete();
                });
                // The steps below end in close, which would take the map away while the reward is
                // still open. Complete decides how it goes on.
                return;

                void Complete()
                {
                    // Taken off first, so that a later onComplete can't start the rest a second
                    // time.
                    claimed.onComplete -= Complete;
                    if (claimed.isComplete)
                        animateUnlock();
                    else
                        close();
                }
            }
            sequence.Append(claimed.playCompleteAnimation()).AppendInterval(1);
        }
        if (_unlockedEpisodeVuzavovi is { } next)
            sequence.Append(() =>
            {
                ScrollTo(next, ScrollTime);
                _milestoneSpark.Stop();
                // Above gives a world position, but the jump needs one of the same kind as
                // Position. The marker is put on its goal for a moment to read that, then put
                // back, so that it jumps from where it stood.
                Vector3 from = _here.Position;
                _here.WorldPosition = Above(next);
                Vector3 to = _here.Position;
                _here.Position = from;
                _here.JumpTo(to, JumpHeight, FillTime, 3);
            });
        // Add laid this stretch with a fill of 0, because the claimed episode doesn't count as
        // walked.
        if (_claimedEpsiodeVuzavovi?.mapConnector is { } way)
            sequence.AppendSound(_connectorFillSound).Append(Tween.To(way, static way => way.fillAmount, static (way, fill) => way.setFill(fill), 1, FillTime));
        // The sign was made as locked, since its index lies beyond the claimed one, so it is set
        // up anew after the animation. A milestone gets neither.
        if (_unlockedEpisodeVuzavovi is { } unlocked && hasClaimedNode && !IsMilestone(unlocked))
            sequence.Append(unlocked.playUnlockAnimation(playUniqueSound: true))
                .Append(() => unlocked.Object.GetBelow<EpisodeSign>()?.initialize(unlocked.exchangeNode, isLocked: false));
        sequence.AppendInterval(LookTime).Append(close);
    }

    /// <summary>Ridar has something to say about it.</summary>
    void animateMascotInMilestoneReward()
    {
        _vfxAnchor.WorldPosition = new(_claimedEpsiodeVuzavovi!.Object.WorldRect.Center, 0);
        _milestoneBurst.Play();
        _milestoneDaisy.Play();
        new Sequence().Owner(this).AppendInterval(1).Append(_milestoneSpark.Play);
        TypeRow? quip = TypeSelect.Select("episode_complete_quips")!.where("group", "=", MilestoneQuips).weightedRandom("weight");
        Mascot.setData(new(_mascotAnchor, CanvasManager.Layer.Modal));
        Mascot.animateOut(immediate: true);
        Mascot.animateIn(() =>
        {
            Mascot.playAnimation("talk");
            if (quip != null)
                Mascot.playLocalizationLow(quip.getString("text"), () => Mascot.animateOut());
        });
    }
}
