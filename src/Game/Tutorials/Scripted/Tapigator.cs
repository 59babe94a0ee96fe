using System.Collections;
using System.Numerics;

namespace Ridar;

/// <summary>
/// Leads through things on the screen: a hand points at one after the other, and each is to be tapped. Who taps beside them again and again
/// doesn't want to be led, and is let go.
/// </summary>
public sealed class Tapigator : TutorialStep
{
    public enum StartPosition
    {
        BottomLeft = 0, BottomMiddle = 1, BottomRight = 2, MiddleLeft = 3, Middle = 4, MiddleRight = 5, TopLeft = 6, TopMiddle = 7, TopRight = 8,
        OnTarget = 9,
    }

    /// <summary>Whether the hand stays for the next such step.</summary>
    public enum ClearingMode { Retain = 0, Clear = 1 }

    const string Hand = "hand";

    /// <summary>Above the mascot, who may stand on the same layer.</summary>
    const int LayerBuffer = 5;

    const int MostMisses = 5;

    /// <summary>The hand, with a <see cref="TutorialArrow"/>'s picture.</summary>
    [Field] Template? prefab;
    [Field] StartPosition startPosition;
    [Field] List<TapigatorStep> steps = [];
    [Field] ClearingMode clearingMode;

    public override string getTypeName() => "Tapigator";

    public override void check()
    {
        Prefab();
        steps.ForEach(static step => step.check());
    }

    protected override IEnumerator Steps()
    {
        TutorialArrow arrow = parent.shown.TryGetValue(Hand, out SceneObject? kept) && Exists(kept) ? kept.Get<TutorialArrow>()! : MakeArrow();
        var block = SharedTutorialBlock.Make();
        int misses = 0;
        block.OnBlockMiss += () =>
        {
            if (++misses == MostMisses)
                parent.leave();
        };
        Blocker.Suspend();
        try
        {
            foreach (TapigatorStep step in steps)
                foreach (Wait wait in step.Play(parent, arrow, block))
                    yield return wait;
        }
        finally
        {
            block.Object.Destroy();
            Blocker.Unsuspend();
            if (clearingMode == ClearingMode.Clear && parent.shown.Remove(Hand))
                arrow.Object.Destroy();
        }
    }

    Template Prefab() => prefab ?? throw new MissingMemberException("Tapigator Tutorial prefab is null");

    TutorialArrow MakeArrow()
    {
        SceneObject made = parent.shown[Hand] = Prefab().Create();
        made.Active = false;
        made.SetCanvasLayer(CanvasManager.Layer.TopMost);
        made.GetOrAdd<Group>().Order = CanvasManager.GetSortOrderForLayer(CanvasManager.Layer.TopMost) + LayerBuffer;
        Vector2 half = startPosition == StartPosition.OnTarget ? default : CanvasManager.SizeDelta / 2;
        made.WorldPosition = new(((int)startPosition % 3 - 1) * half.X, ((int)startPosition / 3 - 1) * half.Y, 0);
        return made.GetOrAdd<TutorialArrow>();
    }
}
