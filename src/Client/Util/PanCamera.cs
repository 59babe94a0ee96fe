using System.Numerics;

namespace Ridar;

/// <summary>
/// Lets a finger look around: what moves is the one who looks, against the finger, so that the world stays under it. Each axis
/// may follow by a factor of its own.
/// </summary>
public sealed class PanCamera(SceneObject translationTarget, Vector2 initialPosition, Vector2? axisMultipler = null)
{
    readonly Vector2 _muliplier = axisMultipler ?? Vector2.One;
    Vector2 _p1 = initialPosition, _p2;

    /// <summary>The last movement.</summary>
    public Vector2 inertia { get; private set; }

    /// <summary>The finger is somewhere else now, and nothing moves.</summary>
    public void addPosition(Vector2 v) => (_p2, _p1) = (_p1, v);

    public void panTo(Vector2 newPosition)
    {
        addPosition(newPosition);
        inertia = (_p2 - _p1) * _muliplier;
        translationTarget.WorldPosition += inertia.AsVector3();
    }
}
