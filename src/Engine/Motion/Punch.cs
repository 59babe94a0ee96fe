/*
 * Weakens the kick evenly and alternates sides: 4 swings at elasticity 1 give 1, -0.75, 0.5,
 * -0.25.
 */
using System.Numerics;

namespace Engine;

/// <summary>A kick in one direction.</summary>
sealed class Punch(SceneObject of, Func<Vector3, Sway> way, Vector3 by, float seconds, int vibrations, float elasticity) : Swing(of, way, seconds, vibrations)
{
    protected override Vector3 Turn(int swing) =>
        by * ((1 - (swing - 1f) / Swings) * (swing % 2 == 1 ? 1 : -elasticity));
}
