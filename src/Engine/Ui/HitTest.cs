/*
 * Finds the object that a pointer at a world point hits, or null. At goes through the layers from
 * last to first; for each, Find searches down from the layer's top, and Taker then applies the
 * groups above that top, which Find has not visited. A layer that yields nothing lets the search
 * go on to the one before it.
 */
using System.Numerics;

namespace Engine;

/// <summary>What a player sees at a place: the drawing order, backwards.</summary>
static class HitTest
{
    public static SceneObject? At(Vector2 point)
    {
        if (!Scene.Root.Rect.Contains(point))
            return null;
        ReadOnlySpan<Layers.Layer> layers = Layers.Sorted();
        for (int i = layers.Length - 1; i >= 0; i--)
            if (layers[i].IsSeen && Find(layers[i].Top, point, isLayer: true) is { } found && Taker(found, layers[i].Top.Parent) is { } taker)
                return taker;
        return null;
    }

    /// <summary>What is hit in place of an object in a layer, which hangs below groups that may take no taps.</summary>
    static SceneObject? Taker(SceneObject hit, SceneObject? above)
    {
        for (; above != null; above = above.Parent)
            if (above.Get<Group>() is { IsRunning: true, TakesTaps: false } group)
            {
                // A group that does not shield voids the hit; shielding ones replace it, so the
                // outermost wins.
                if (!group.Shields)
                    return null;
                hit = above;
            }
        return hit;
    }

    static SceneObject? Find(SceneObject o, Vector2 point, bool isLayer = false)
    {
        bool caught = false, cut = false, shields = false;
        foreach (Component component in o.ComponentSpan)
            switch (component)
            {
                case Group { IsRunning: true } group:
                    // A group with its own Order is entered only as a layer's top, not on the way
                    // through its parent.
                    if (!group.TakesTaps && !group.Shields || group.Order != null && !isLayer)
                        return null;
                    shields = !group.TakesTaps;
                    break;
                case Mask { IsRunning: true }:
                    // Outside the mask only the children are skipped; the object itself can still
                    // be caught.
                    cut = !o.Covers(point);
                    break;
                case Graphic { IsRunning: true, CatchesPointer: true } or Control { IsRunning: true } or ScrollView { IsRunning: true }:
                    caught = caught || o.Covers(point);
                    break;
            }
        if (!cut)
        {
            ReadOnlySpan<SceneObject> children = o.ChildrenInSight;
            // Children come before their parent, the last first, so the object itself counts only
            // if none is hit.
            for (int i = children.Length - 1; i >= 0; i--)
                if (children[i].IsLive && Find(children[i], point) is { } found)
                    return shields ? o : found;
        }
        return caught ? o : null;
    }
}
