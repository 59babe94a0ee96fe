using System.Numerics;

namespace Engine;

/// <summary>The usual tweens of scene objects and graphics. Each ends with its object.</summary>
public static class ObjectTweens
{
    extension(SceneObject o)
    {
        /// <summary>Moves within the parent, see <see cref="SceneObject.Position"/>.</summary>
        public Tween MoveTo(Vector3 position, float seconds) => Tween.To(o, static o => o.Position, static (o, v) => o.Position = v, position, seconds);

        public Tween MoveXTo(float x, float seconds) => Tween.To(o, static o => o.Position.X, static (o, v) => o.Position = o.Position with { X = v }, x, seconds);

        public Tween MoveYTo(float y, float seconds) => Tween.To(o, static o => o.Position.Y, static (o, v) => o.Position = o.Position with { Y = v }, y, seconds);

        /// <summary>Moves on the screen, wherever its parent stands.</summary>
        public Tween FlyTo(Vector3 world, float seconds) => Tween.To(o, static o => o.WorldPosition, static (o, v) => o.WorldPosition = v, world, seconds);

        public Tween FlyXTo(float x, float seconds) => Tween.To(o, static o => o.WorldPosition.X, static (o, v) => o.WorldPosition = o.WorldPosition with { X = v }, x, seconds);

        public Tween FlyYTo(float y, float seconds) => Tween.To(o, static o => o.WorldPosition.Y, static (o, v) => o.WorldPosition = o.WorldPosition with { Y = v }, y, seconds);

        /// <summary>Moves against its anchors, see <see cref="SceneObject.Offset"/>.</summary>
        public Tween OffsetTo(Vector2 offset, float seconds) => Tween.To(o, static o => o.Offset, static (o, v) => o.Offset = v, offset, seconds);

        public Tween OffsetXTo(float x, float seconds) => Tween.To(o, static o => o.Offset.X, static (o, v) => o.Offset = o.Offset with { X = v }, x, seconds);

        public Tween OffsetYTo(float y, float seconds) => Tween.To(o, static o => o.Offset.Y, static (o, v) => o.Offset = o.Offset with { Y = v }, y, seconds);

        public Tween SizeTo(Vector2 size, float seconds) => Tween.To(o, static o => o.Size, static (o, v) => o.Size = v, size, seconds);

        public Tween ScaleTo(float scale, float seconds) => o.ScaleTo(new Vector3(scale), seconds);

        public Tween ScaleTo(Vector3 scale, float seconds) => Tween.To(o, static o => o.Scale, static (o, v) => o.Scale = v, scale, seconds);

        public Tween ScaleXTo(float x, float seconds) => Tween.To(o, static o => o.Scale.X, static (o, v) => o.Scale = o.Scale with { X = v }, x, seconds);

        public Tween ScaleYTo(float y, float seconds) => Tween.To(o, static o => o.Scale.Y, static (o, v) => o.Scale = o.Scale with { Y = v }, y, seconds);

        /// <summary>Turns counter-clockwise; 720 from 0 are two full turns.</summary>
        public Tween TurnTo(float degrees, float seconds) => Tween.To(o, static o => o.Angle, static (o, v) => o.Angle = v, degrees, seconds);

        public Tween TurnTo(Vector3 angles, float seconds) => Tween.To(o, static o => o.Angles, static (o, v) => o.Angles = v, angles, seconds);

        /// <summary>Hops to a place within the parent.</summary>
        /// <param name="height">How far above the straight way each hop goes.</param>
        public Tween JumpTo(Vector3 position, float height, float seconds, int jumps = 1) =>
            Tween.Along(o, static o => o.Position, static (o, v) => o.Position = v, position, seconds, new JumpRoute(height, jumps)).Ease(Ease.Linear);

        /// <summary>Hops to a place on the screen.</summary>
        public Tween LeapTo(Vector3 world, float height, float seconds, int jumps = 1) =>
            Tween.Along(o, static o => o.WorldPosition, static (o, v) => o.WorldPosition = v, world, seconds, new JumpRoute(height, jumps)).Ease(Ease.Linear);

        /// <summary>Flies along Bezier curves on the screen, at an even pace before easing. Each curve is two handles and its end.</summary>
        /// <param name="turns">Whether its right side looks ahead on the way.</param>
        public Tween FlyAlong(ReadOnlySpan<Vector3> points, float seconds, bool turns = false)
        {
            if (points.Length == 0 || points.Length % 3 != 0)
                throw new ArgumentException($"A path has two handles and an end for each of its curves, so {points.Length} points are no path.");
            return Tween.Along(o, static o => new Waypoint(o.WorldPosition, o.WorldAngle), turns ? FlyAhead : Fly, new Waypoint(points[^1], 0), seconds,
                new BezierRoute(points.ToArray()));
        }

        /// <summary>Kicks the size; it springs back to what it was. Several, and whatever else moves the object, go together.</summary>
        /// <param name="vibrations">How often it changes sides in a second; below 2 it just goes there and back.</param>
        /// <param name="elasticity">How far it swings to the other side, from 0 to 1.</param>
        public Tween PunchScale(Vector3 by, float seconds, int vibrations = 10, float elasticity = 1) =>
            Tweens.Start(new Punch(o, Scale, by, seconds, vibrations, elasticity));

        public Tween PunchPosition(Vector3 by, float seconds, int vibrations = 10, float elasticity = 1) =>
            Tweens.Start(new Punch(o, Place, by, seconds, vibrations, elasticity));

        public Tween PunchAngles(Vector3 by, float seconds, int vibrations = 10, float elasticity = 1) =>
            Tweens.Start(new Punch(o, Turn, by, seconds, vibrations, elasticity));

        /// <summary>Shakes it and leaves it as it was.</summary>
        /// <param name="strength">How far on each axis.</param>
        /// <param name="randomness">From 0, evenly to and fro, to 180, all at random.</param>
        /// <param name="fades">Whether it calms down towards the end.</param>
        public Tween ShakePosition(Vector3 strength, float seconds, int vibrations = 10, float randomness = 90, bool fades = true) =>
            Tweens.Start(new Shake(o, Place, strength, seconds, vibrations, randomness, fades));

        public Tween ShakeAngles(Vector3 strength, float seconds, int vibrations = 10, float randomness = 90, bool fades = true) =>
            Tweens.Start(new Shake(o, Turn, strength, seconds, vibrations, randomness, fades));

        public Tween ShakeScale(Vector3 strength, float seconds, int vibrations = 10, float randomness = 90, bool fades = true) =>
            Tweens.Start(new Shake(o, Scale, strength, seconds, vibrations, randomness, fades));

        /// <summary>For effects that are made, seen and forgotten.</summary>
        public void DestroyAfter(float seconds) => new Sequence().AppendInterval(seconds).Append(o.Destroy).Owner(o);
    }

    static Sway Place(Vector3 by) => new(by, default, default);
    static Sway Scale(Vector3 by) => new(default, by, default);
    static Sway Turn(Vector3 by) => new(default, default, by);

    static void Fly(SceneObject o, Waypoint at) => o.WorldPosition = at.Position;

    static void FlyAhead(SceneObject o, Waypoint at)
    {
        o.WorldPosition = at.Position;
        o.Angle += at.Angle - o.WorldAngle;
    }

    extension(Group group)
    {
        public Tween FadeTo(float alpha, float seconds) => Tween.To(group, static g => g.Alpha, static (g, v) => g.Alpha = v, alpha, seconds);
    }

    extension(Image image)
    {
        /// <summary>Fills it up to that share, see <see cref="Image.Filled"/>.</summary>
        public Tween FillTo(float share, float seconds) => Tween.To(image, static i => i.Filled, static (i, v) => i.Filled = v, share, seconds);
    }

    extension(Graphic graphic)
    {
        public Tween ColorTo(Color color, float seconds) => Tween.To(graphic, static g => g.Color, static (g, v) => g.Color = v, color, seconds);

        public Tween FadeTo(float alpha, float seconds) => Tween.To(graphic, static g => g.Color.A, static (g, v) => g.Color = g.Color.WithAlpha(v), alpha, seconds);
    }
}
