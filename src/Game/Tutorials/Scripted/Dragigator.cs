/*
 * Waits for each target, notes where its centre is, and loops an arrow through those points while
 * the inherited wait runs.
 */
using System.Collections;
using System.Numerics;

namespace Ridar;

/// <summary>Shows again and again how something is drawn from place to place, until a component of the context says that it was done.</summary>
public sealed class Dragigator : WaitForBool
{
    const float FadeTime = 0.5f;

    [Field] Template? arrowPrefab;
    [Field] List<DragigatorStep> steps = [];

    public override string getTypeName() => "Draginator";

    public override void check()
    {
        base.check();
        steps.ForEach(static step => step.check());
    }

    protected override IEnumerator Steps()
    {
        if (arrowPrefab == null)
            throw new MissingMemberException("Dragigator Tutorial prefab is null");
        // Fixed points in the order of the steps; the arrow doesn't follow a target that moves
        // later.
        List<Vector3> places = [];
        foreach (DragigatorStep step in steps)
            foreach (Wait wait in step.Await(parent, found => places.Add(new(found.WorldRect.Center, 0))))
                yield return wait;
        SceneObject arrow = arrowPrefab.Create(CanvasManager.GetLayer(CanvasManager.Layer.TopMost));
        try
        {
            Draw(arrow, places);
            // Stepped through by hand inside the try, so that the arrow goes also when the wait
            // fails.
            for (IEnumerator done = base.Steps(); done.MoveNext();)
                yield return done.Current;
        }
        finally
        {
            arrow.Destroy();
        }
    }

    void Draw(SceneObject arrow, List<Vector3> places)
    {
        Group look = arrow.GetOrAdd<Group>();
        // Each round starts by putting the arrow back, invisible, at the first place.
        Sequence way = new Sequence().Owner(look).Append(() => (arrow.WorldPosition, look.Alpha) = (places.FirstOrDefault(), 0)).Append(look.FadeTo(1, FadeTime));
        // The first step's duration is unused: durations 1, 2 and 1 give 0.5 + 2 + 1 + 0.5 = 4
        // seconds a round.
        for (int i = 1; i < places.Count; i++)
            way.Append(arrow.FlyTo(places[i], steps[i].duration));
        way.Append(look.FadeTo(0, FadeTime)).Loops(-1);
    }
}
