using System.Numerics;

namespace Ridar;

/// <summary>One thing that a <see cref="Tapigator"/> points at until it is tapped.</summary>
public sealed class TapigatorStep : GuideStep
{
    /// <summary>From its middle to where the hand stands.</summary>
    [Field] Vector2 offset;

    /// <summary>It goes on by itself after so many seconds.</summary>
    [Field] bool autoTap;
    [Field] float autoTapTime;

    internal IEnumerable<Wait> Play(Tutorial tutorial, TutorialArrow arrow, SharedTutorialBlock block)
    {
        SceneObject target = null!;
        foreach (Wait wait in Await(tutorial, found => target = found))
            yield return wait;
        bool tapped = false;
        block.OnBlockHit += Tapped;
        block.lift(target, imageFlash);
        block.takesTaps = behaviour == Behaviour.Forced;
        block.dim(dimBackground);
        arrow.Object.Active = true;
        arrow.offsetPosition = offset;
        arrow.setTarget(target);
        double end = autoTap ? Clock.Now + autoTapTime : double.PositiveInfinity;
        yield return Wait.Until(() => tapped || !target.IsLive || Clock.Now >= end);
        block.OnBlockHit -= Tapped;
        block.lower(target);

        void Tapped() => tapped = true;
    }
}
