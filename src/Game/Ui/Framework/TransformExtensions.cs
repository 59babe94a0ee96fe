namespace Ridar;

public static partial class TransformExtensions
{
    /// <summary>Moves the object to another layer, in front of what is there.</summary>
    public static void SetCanvasLayer(this SceneObject t, CanvasManager.Layer layer, bool worldPositionStays = false) =>
        t.SetParent(CanvasManager.GetLayer(layer), worldPositionStays);
}
