/*
 * Lifts or lowers its targets one after another, using one shade that the tutorial keeps in its
 * shown map, so that later steps find the same one.
 */
using System.Collections;

namespace Ridar;

/// <summary>Lifts things above the screen, where they stay until another such step, or the end of the tutorial, puts them back.</summary>
public sealed class BringForward : TutorialStep
{
    public enum ClearingMode { Retain = 0, Clear = 1 }

    const string Shade = "shade";

    [Field] List<BringForwardStep> steps = [];
    [Field] ClearingMode clearingMode;

    public override string getTypeName() => "BringForward";

    public override void check() => steps.ForEach(static step => step.check());

    protected override IEnumerator Steps()
    {
        // The entry can outlast its object, so a destroyed shade is replaced.
        if (!parent.shown.TryGetValue(Shade, out SceneObject? shade) || !Exists(shade))
            shade = parent.shown[Shade] = SharedTutorialBlock.Make(CanvasManager.Layer.Modal).Object;
        SharedTutorialBlock block = shade.Get<SharedTutorialBlock>()!;
        foreach (BringForwardStep step in steps)
            foreach (Wait wait in step.Play(parent, block, lifts: clearingMode == ClearingMode.Retain))
                yield return wait;
        if (clearingMode == ClearingMode.Retain)
            yield break;
        // Forgotten before it fades, so that a following step makes a new shade and doesn't pick
        // up one about to be destroyed.
        parent.shown.Remove(Shade);
        block.takesTaps = false;
        _ = new Sequence().Owner(block).Append(block.dim(false)).Append(shade.Destroy);
    }
}
