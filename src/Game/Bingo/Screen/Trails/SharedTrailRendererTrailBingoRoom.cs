/*
 * Makes a flying ribbon on the top-most layer, from the given template or the default one. Make
 * comes first, since it sets the start, end and callback that the inherited flight uses. The
 * object is destroyed when its flight ends.
 */
using System.Numerics;

namespace Ridar;

/// <summary>A ribbon behind something that flies.</summary>
public sealed class SharedTrailRendererTrailBingoRoom : SharedAbstractTrailBingoRoom
{
    const string Prefab = "shared/TrailRendererTrail";

    public static SharedTrailRendererTrailBingoRoom Make(SceneObject startTransform, SceneObject endTransform, Template? trailPrefab = null, Action? callback = null,
        bool hasOffset = false) => Make(startTransform.WorldPosition, endTransform, trailPrefab, callback, hasOffset);

    public static SharedTrailRendererTrailBingoRoom Make(Vector3 startPos, SceneObject endTransform, Template? trailPrefab = null, Action? callback = null, bool hasOffset = false)
    {
        SceneObject made = (trailPrefab ?? Assets.Get<Template>(Prefab)).Create(CanvasManager.GetLayer(CanvasManager.Layer.TopMost));
        made.WorldPosition = startPos;
        var trail = made.Get<SharedTrailRendererTrailBingoRoom>()!;
        (trail._startPos, trail._endTransform, trail._callback, trail._hasOffset) = (startPos, endTransform, callback, hasOffset);
        // Hidden until activateTrail, the first step of the flight, turns it on.
        trail._trailTransform.Active = false;
        return trail;
    }
}
