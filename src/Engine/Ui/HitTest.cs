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
            if (layers[i].IsSeen && TakesTaps(layers[i].Top.Parent) && Find(layers[i].Top, point, isLayer: true) is { } found)
                return found;
        return null;
    }

    static bool TakesTaps(SceneObject? o)
    {
        for (; o != null; o = o.Parent)
            if (o.Get<Group>() is { IsRunning: true, TakesTaps: false })
                return false;
        return true;
    }

    static SceneObject? Find(SceneObject o, Vector2 point, bool isLayer = false)
    {
        bool caught = false, cut = false;
        foreach (Component component in o.ComponentSpan)
            switch (component)
            {
                case Group { IsRunning: true } group when !group.TakesTaps || group.Order != null && !isLayer:
                    return null;
                case Mask { IsRunning: true }:
                    cut = !o.Covers(point);
                    break;
                case Graphic { IsRunning: true, CatchesPointer: true } or Control { IsRunning: true } or ScrollView { IsRunning: true }:
                    caught = caught || o.Covers(point);
                    break;
            }
        if (!cut)
        {
            ReadOnlySpan<SceneObject> children = o.ChildrenInSight;
            for (int i = children.Length - 1; i >= 0; i--)
                if (children[i].IsLive && Find(children[i], point) is { } found)
                    return found;
        }
        return caught ? o : null;
    }
}
