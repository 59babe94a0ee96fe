/*
 * Does the arithmetic of tweens, with one stateless object for each type of value that can be
 * animated. Blend<T>.Of asks Find for the one that fits its T and keeps it in a static field, so
 * the search runs once for each T. A further type needs a nested class here and an entry in the
 * list.
 */
using System.Numerics;

namespace Engine;

/// <summary>The types that tweens know.</summary>
static class Blends
{
    static readonly object[] _all = [new OfFloat(), new OfVector2(), new OfVector3(), new OfColor(), new OfDouble(), new OfInt(), new OfLong(), new OfWaypoint()];

    /// <summary>
    /// Compares T of the direct base class, so a blend has to derive from Blend&lt;T&gt; itself,
    /// without a class in between. An unknown type gives null, which Blend&lt;T&gt;.Of turns into
    /// an exception.
    /// </summary>
    public static object? Find(Type type) => Array.Find(_all, b => b.GetType().BaseType!.GenericTypeArguments[0] == type);

    sealed class OfFloat : Blend<float>
    {
        /// <summary>
        /// Not clamped, so an easing may overshoot: from 0 to 10, a t of 1.1 gives 11.
        /// </summary>
        public override float Between(float a, float b, float t) => a + (b - a) * t;
        public override float Add(float a, float b) => a + b;
        public override float Subtract(float a, float b) => a - b;
        public override float Length(float a) => MathF.Abs(a);
    }

    sealed class OfDouble : Blend<double>
    {
        public override double Between(double a, double b, float t) => a + (b - a) * t;
        public override double Add(double a, double b) => a + b;
        public override double Subtract(double a, double b) => a - b;
        public override float Length(double a) => (float)Math.Abs(a);
    }

    sealed class OfInt : Blend<int>
    {
        /// <summary>
        /// The difference is taken in double, since two distant ints would overflow. Halves round
        /// to the even number: from 0 to 5, a t of 0.5 gives 2.
        /// </summary>
        public override int Between(int a, int b, float t) => (int)Math.Round(a + ((double)b - a) * t);
        public override int Add(int a, int b) => a + b;
        public override int Subtract(int a, int b) => a - b;
        public override float Length(int a) => MathF.Abs(a);
    }

    sealed class OfLong : Blend<long>
    {
        /// <summary>
        /// Only the step goes through double; adding it to a as a long keeps the low digits of
        /// large values.
        /// </summary>
        public override long Between(long a, long b, float t) => a + (long)Math.Round((b - a) * (double)t);
        public override long Add(long a, long b) => a + b;
        public override long Subtract(long a, long b) => a - b;
        public override float Length(long a) => MathF.Abs(a);
    }

    sealed class OfVector2 : Blend<Vector2>
    {
        public override Vector2 Between(Vector2 a, Vector2 b, float t) => a + (b - a) * t;
        public override Vector2 Add(Vector2 a, Vector2 b) => a + b;
        public override Vector2 Subtract(Vector2 a, Vector2 b) => a - b;
        public override float Length(Vector2 a) => a.Length();
    }

    sealed class OfVector3 : Blend<Vector3>
    {
        public override Vector3 Between(Vector3 a, Vector3 b, float t) => a + (b - a) * t;
        public override Vector3 Add(Vector3 a, Vector3 b) => a + b;
        public override Vector3 Subtract(Vector3 a, Vector3 b) => a - b;
        public override float Length(Vector3 a) => a.Length();
    }

    sealed class OfWaypoint : Blend<Waypoint>
    {
        /// <summary>
        /// Only the position is blended; the angle is that of b from the start.
        /// </summary>
        public override Waypoint Between(Waypoint a, Waypoint b, float t) => new(a.Position + (b.Position - a.Position) * t, b.Angle);
        public override Waypoint Add(Waypoint a, Waypoint b) => new(a.Position + b.Position, a.Angle);
        public override Waypoint Subtract(Waypoint a, Waypoint b) => new(a.Position - b.Position, a.Angle);
        public override float Length(Waypoint a) => a.Position.Length();
    }

    sealed class OfColor : Blend<Color>
    {
        public override Color Between(Color a, Color b, float t) => Color.Lerp(a, b, t);
        public override Color Add(Color a, Color b) => new(a.R + b.R, a.G + b.G, a.B + b.B, a.A + b.A);
        public override Color Subtract(Color a, Color b) => new(a.R - b.R, a.G - b.G, a.B - b.B, a.A - b.A);
        /// <summary>
        /// Alpha counts like the other channels: a difference of 1 in all four has length 2.
        /// </summary>
        public override float Length(Color a) => new Vector4(a.R, a.G, a.B, a.A).Length();
    }
}
