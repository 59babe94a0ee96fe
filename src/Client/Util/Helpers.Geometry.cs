using System.Numerics;

namespace Ridar;

public static partial class Helpers
{
    /// <summary>What of an object is measured: what it draws, or what of it can be tapped.</summary>
    public enum BoundingMethod { Mesh = 0, Collider = 1 }

    static readonly Dictionary<Particles, (int Requests, bool Loops)> ParticleSystemEmitStack = [];

    /// <summary>The smallest rectangle on the screen around all of them; an empty one in the middle when there is nothing to measure.</summary>
    public static Rect Bounds(IEnumerable<SceneObject?> objects, BoundingMethod boundingMethod = BoundingMethod.Mesh, bool includingChildren = true)
    {
        Rect? all = null;
        foreach (SceneObject? o in objects)
            if (Exists(o))
                foreach (Component part in includingChildren ? o.GetAllBelow<Component>() : o.Components)
                    if (boundingMethod == BoundingMethod.Mesh ? part is Graphic : part is Graphic { CatchesPointer: true } or Control or ScrollView)
                        all = all is { } before ? Rect.Around([before.Min, before.Max, part.Object.WorldRect.Min, part.Object.WorldRect.Max]) : part.Object.WorldRect;
        return all ?? default;
    }

    public static Rect Bounds(SceneObject o, BoundingMethod boundingMethod = BoundingMethod.Mesh, bool includingChildren = true) =>
        Bounds([o], boundingMethod, includingChildren);

    /// <summary>The smallest rectangle in an object's own space around one on the screen.</summary>
    public static Rect InverseTransformBounds(SceneObject o, Rect worldBounds) => Rect.Around([
        o.ToLocal(worldBounds.Min), o.ToLocal(worldBounds.Max),
        o.ToLocal(new(worldBounds.Left, worldBounds.Top)), o.ToLocal(new(worldBounds.Right, worldBounds.Bottom)),
    ]);

    public static Vector3 RandomEulerRotation => new(Rng.Float(0, 360), Rng.Float(0, 360), Rng.Float(0, 360));

    /// <summary>Begins effects anew that belong together.</summary>
    public static void PlayParticles(List<Particles>? particles)
    {
        foreach (Particles effect in particles ?? [])
            effect.Restart();
    }

    /// <summary>Lets particles come for so many seconds. Whoever asked for the longest time decides.</summary>
    public static void EmitFor(Particles ps, float duration)
    {
        (int requests, bool loops) = ParticleSystemEmitStack.GetValueOrDefault(ps, (0, ps.Loops));
        ParticleSystemEmitStack[ps] = (requests + 1, loops);
        ps.Loops = true;
        ps.Play();
        Game.DelayedCallback(() =>
        {
            (requests, loops) = ParticleSystemEmitStack[ps];
            ParticleSystemEmitStack[ps] = (requests - 1, loops);
            if (requests > 1)
                return;
            ParticleSystemEmitStack.Remove(ps);
            ps.Loops = loops;
            ps.Stop();
        }, duration);
    }
}
