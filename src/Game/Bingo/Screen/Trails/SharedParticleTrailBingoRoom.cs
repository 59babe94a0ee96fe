/*
 * Makes a flying light with sparks and readies it for the base class to move. Make creates the
 * object, places it and fills in the fields that the inherited flight reads, so it comes before
 * animateTrail or animateTrailCustom. Those start the sparks through activateTrail and destroy the
 * object at the end, so each light flies once.
 */
using System.Numerics;

namespace Ridar;

/// <summary>Sparks along the way.</summary>
public sealed class SharedParticleTrailBingoRoom : SharedAbstractTrailBingoRoom
{
    const string Prefab = "shared/SharedParticleTrail";

    [Field] Particles _particleSystem;
    [Field] Graphic _head;

    /// <param name="lifeTimeGradient">Colours that each spark goes through, in place of the one colour.</param>
    public static SharedParticleTrailBingoRoom Make(SceneObject start, SceneObject end, Color trailColor, bool hasOffset = false, Action? callback = null, bool topMost = false,
        Fill? lifeTimeGradient = null) => Make(start.WorldPosition, end, trailColor, start, hasOffset, callback, topMost, lifeTimeGradient);

    public static SharedParticleTrailBingoRoom Make(Vector3 startPos, SceneObject end, Color trailColor, SceneObject parent, bool hasOffset = false, Action? callback = null,
        bool topMost = false, Fill? lifeTimeGradient = null)
    {
        // topMost wins over parent.
        SceneObject made = Template.Create(Prefab, topMost ? CanvasManager.GetLayer(CanvasManager.Layer.TopMost) : parent);
        made.WorldPosition = startPos;
        var trail = made.Get<SharedParticleTrailBingoRoom>()!;
        (trail._startPos, trail._endTransform, trail._callback, trail._hasOffset) = (startPos, end, callback, hasOffset);
        trail._particleSystem.Life = trail._particleLifeTime;
        // With a gradient the head stays white and trailColor goes unused; the sparks get the
        // gradient over their life.
        trail._particleSystem.Color = trail._head.Color = lifeTimeGradient == null ? trailColor : Color.White;
        if (lifeTimeGradient != null)
            trail._particleSystem.ColorOverLife = lifeTimeGradient;
        return trail;
    }

    protected override void activateTrail()
    {
        base.activateTrail();
        _particleSystem.Play();
    }
}
