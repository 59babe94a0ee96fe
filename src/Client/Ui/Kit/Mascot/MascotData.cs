namespace Ridar;

/// <summary>
/// Where the mascot stands: in a rectangle of its own size, or hidden on its layer when there is none. The mascot keeps this, and
/// notes in it where it was moved and turned to.
/// </summary>
public sealed class MascotData(SceneObject? anchor = null, CanvasManager.Layer layer = CanvasManager.Layer.DoNotDestroy, float scale = 1,
    SharedMascot.Facing facing = SharedMascot.Facing.Left)
{
    public SceneObject? anchor { get; private set; } = anchor;
    public CanvasManager.Layer layer { get; } = layer;
    public float scale { get; } = scale;
    public SharedMascot.Facing facing { get; private set; } = facing;

    public void setAnchor(SceneObject? anchor) => this.anchor = anchor;

    public void setFacing(SharedMascot.Facing facing) => this.facing = facing;
}
