using System.Numerics;

namespace Ridar;

public static class RectExtensions
{
    extension(SceneObject o)
    {
        /// <summary>Lets the object turn and grow around another point, and stay where it is.</summary>
        public void SetPivot(Vector2 pivot)
        {
            Vector2 at = o.ToWorld((pivot - o.Pivot) * o.Size);
            float depth = o.WorldPosition.Z;
            o.Pivot = pivot;
            o.WorldPosition = new(at, depth);
        }

        /// <summary>Turns the object's right side to a point on the screen, and so many degrees further.</summary>
        public void LookAt(Vector2 target, float offset = 0)
        {
            Vector2 way = target - o.WorldPosition.AsVector2();
            o.Angle += float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)) + offset - o.WorldAngle;
        }
    }
}
