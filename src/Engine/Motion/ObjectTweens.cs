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
    }

    extension(Graphic graphic)
    {
        public Tween ColorTo(Color color, float seconds) => Tween.To(graphic, static g => g.Color, static (g, v) => g.Color = v, color, seconds);

        public Tween FadeTo(float alpha, float seconds) => Tween.To(graphic, static g => g.Color.A, static (g, v) => g.Color = g.Color.WithAlpha(v), alpha, seconds);
    }
}
