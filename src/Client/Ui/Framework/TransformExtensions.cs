using System.Numerics;

namespace Ridar;

public static partial class TransformExtensions
{
    /// <summary>Moves the object to another layer, in front of what is there.</summary>
    public static void SetCanvasLayer(this SceneObject t, CanvasManager.Layer layer, bool worldPositionStays = false) =>
        t.SetParent(CanvasManager.GetLayer(layer), worldPositionStays);

    /// <summary>Takes away all that hangs below the object.</summary>
    public static void DestroyChildren(this SceneObject t)
    {
        for (int i = t.Children.Count - 1; i >= 0; i--)
            t.Children[i].Destroy();
    }

    /// <summary>Hides what stands below the object, which then has its room too.</summary>
    public static void GrowInto(this SceneObject t, SceneObject below)
    {
        if (!below.Active)
            return;
        below.Active = false;
        t.SizeDelta += new Vector2(0, below.Size.Y);
        t.Offset -= new Vector2(0, below.Size.Y * (1 - t.Pivot.Y));
    }
}
