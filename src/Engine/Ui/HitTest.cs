using System.Numerics;

namespace Engine;

/// <summary>What a player sees at a place: the drawing order, backwards.</summary>
static class HitTest
{
    public static SceneObject? At(Vector2 point) => Find(Scene.Root, point);

    static SceneObject? Find(SceneObject o, Vector2 point)
    {
        for (int i = 0; i < o.Components.Count; i++)
            if (o.Components[i] is Group { IsRunning: true, TakesTaps: false })
                return null;
        for (int i = o.Children.Count - 1; i >= 0; i--)
            if (o.Children[i].IsLive && Find(o.Children[i], point) is { } found)
                return found;
        for (int i = 0; i < o.Components.Count; i++)
            if (o.Components[i] is Graphic { IsRunning: true, CatchesPointer: true } && o.Covers(point))
                return o;
        return null;
    }
}
