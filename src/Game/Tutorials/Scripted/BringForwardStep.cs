namespace Ridar;

/// <summary>One thing that a <see cref="BringForward"/> lifts above the screen, or puts back.</summary>
public sealed class BringForwardStep : GuideStep
{
    internal IEnumerable<Wait> Play(Tutorial tutorial, SharedTutorialBlock block, bool lifts)
    {
        SceneObject target = null!;
        foreach (Wait wait in Await(tutorial, found => target = found))
            yield return wait;
        if (!lifts)
        {
            block.lower(target);
            yield break;
        }
        block.takesTaps = behaviour == Behaviour.Forced;
        block.lift(target, imageFlash);
        Tween fade = block.dim(dimBackground);
        yield return Wait.Until(() => !fade.IsAlive);
    }
}
