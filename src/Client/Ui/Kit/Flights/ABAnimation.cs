using System.Numerics;

namespace Ridar;

/// <summary>
/// Things on their way from one place on the screen to another. Places are whatever <see cref="ScreenPosition"/> takes; an
/// object is followed when it moves meanwhile. Art is an object to copy, a picture or what data says of one.
/// </summary>
public static partial class ABAnimation
{
    /// <summary>The size of pictures that come from a mere point.</summary>
    const float FromNowhere = 100;

    /// <summary>One way to bring a thing to its destination, as steps behind those that the sequence has.</summary>
    public delegate Sequence Movement(Sequence s, SceneObject t, object? destination, float duration);

    /// <summary>The object that flies.</summary>
    public static SceneObject GameObjectMaker(object? originalObject, SceneObject? parent = null)
    {
        parent ??= CanvasManager.GetLayer(CanvasManager.Layer.TopMost);
        if (originalObject is SceneObject original)
            return original.Copy(parent);
        var made = new SceneObject("flying", parent);
        Image image = made.Add<Image>(static image => image.Fit = ImageFit.Inside);
        if (originalObject is Picture picture)
            image.Picture = picture;
        else if (originalObject != null)
            Helpers.SetContent(image, originalObject);
        return made;
    }

    public static SceneObject GameObjectMaker(object? originalObject, CanvasManager.Layer layer) => GameObjectMaker(originalObject, CanvasManager.GetLayer(layer));

    /// <summary>Hides the object where it will start, as large as what it comes from. The sequence shows it. What it flies over can be tapped.</summary>
    public static Sequence SetUpArt(SceneObject g, object? from)
    {
        g.GetOrAdd<Group>().TakesTaps = false;
        if (from is SceneObject or Component)
        {
            SceneObject source = from as SceneObject ?? ((Component)from).Object;
            g.Size = source.Size * source.WorldScale / (g.Parent?.WorldScale ?? Vector2.One);
        }
        else if (g.Size == default)
            g.Size = new(FromNowhere);
        g.WorldPosition = ScreenPosition.Create(from).position;
        g.Active = false;
        return new Sequence().Append(() =>
        {
            if (Exists(g))
                g.Active = true;
        });
    }

    /// <summary>Moves sideways in one way and up or down in another.</summary>
    public static Sequence EasedMovement(Sequence s, SceneObject t, object? destination, float duration, Ease easeX = Ease.Linear, Ease easeY = Ease.Linear)
    {
        Vector3 end = ScreenPosition.Create(destination).position;
        return s.Append(t.FlyXTo(end.X, duration).Ease(easeX)).Join(t.FlyYTo(end.Y, duration).Ease(easeY));
    }

    public static Sequence Anim_ArcUp(Sequence s, SceneObject t, object? destination, float duration) =>
        EasedMovement(s, t, destination, duration, Ease.InSine, Ease.OutSine);

    public static Sequence Anim_ArcHorizontal(Sequence s, SceneObject t, object? destination, float duration) =>
        EasedMovement(s, t, destination, duration, Ease.OutSine, Ease.InSine);

    public static Sequence Anim_CurveUp(Sequence s, SceneObject t, object? destination, float duration) =>
        EasedMovement(s, t, destination, duration, Ease.Linear, Ease.OutQuad);

    /// <summary>Tumbles out towards the player, then dives into its destination.</summary>
    public static Sequence Anim_PopFly3D(Sequence s, SceneObject t, object? destination, float duration)
    {
        const float Reach = 250, Lean = 45;
        float popTime = 0.66f * duration, diveTime = 0.33f * duration;
        Vector3 end = ScreenPosition.Create(destination).position;
        return s.Append(t.MoveTo(new(Rng.Float(-Reach / 2, Reach), Rng.Float(-Reach / 2, Reach / 2), 0), popTime).Relative().Ease(Ease.OutCirc))
            .Join(t.TurnTo(new Vector3(Rng.Float(-Lean, Lean), Rng.Float(-Lean, Lean) + 1080, Rng.Float(-Lean, Lean)), popTime).Ease(Ease.OutCirc))
            .Append(t.FlyTo(end, diveTime).Ease(Ease.InQuad))
            .Join(t.TurnTo(Vector3.Zero, diveTime).Ease(Ease.InQuad))
            .Join(t.ScaleTo(0.1f, diveTime).Ease(Ease.InQuad));
    }

    /// <summary>Flies along a cubic Bezier curve, whose handles are shares of the way: 0 0 is where it starts, 1 1 where it ends.</summary>
    public static Tween bezierTweenTransform(SceneObject target, float duration, object? endPosition, Vector2 handle1Map, Vector2 handle2Map) =>
        Flight.Start(target, duration, endPosition, handle1Map, handle2Map);

    public static Tween bezierTweenTransform(SceneObject target, float duration, object? endPosition, float handle1x, float handle1y, float handle2x, float handle2y) =>
        Flight.Start(target, duration, endPosition, new(handle1x, handle1y), new(handle2x, handle2y));

    /// <summary>The same in an arc that suits the way: it leaves level and arrives from above or below, or the other way round.</summary>
    public static Tween bezierTweenTransform(SceneObject target, float duration, object? startPosition, object? endPosition, bool allowMirror = true)
    {
        ScreenPosition end = ScreenPosition.Create(endPosition);
        Vector2 now = Direction(target.WorldPosition), start = Direction(ScreenPosition.Create(startPosition).position), goal = Direction(end.position);
        float side = (goal.X - start.X) * (goal.Y - now.Y) - (now.X - start.X) * (goal.Y - start.Y);
        return side <= 0 && allowMirror
            ? Flight.Start(target, duration, end, new(0, 0.5f), new(0.5f, 1))
            : Flight.Start(target, duration, end, new(0.5f, 0), new(1, 0.5f));
    }

    /// <summary>The same in an arch, up and down again or, where that is allowed, down and up.</summary>
    /// <param name="allowMirror">Lets what goes down hang through.</param>
    public static Tween bezierTweenTransformParabola(SceneObject target, float duration, object? endPosition, float height = 0.5f, bool allowMirror = false, bool forceDown = false)
    {
        ScreenPosition end = ScreenPosition.Create(endPosition);
        Vector3 from = target.WorldPosition, to = end.position;
        float rise = to.Y - from.Y;
        if (MathF.Abs(rise) < 1)
        {
            // On the level there is no height to take a share of: as high as it is far.
            float lift = height * MathF.Abs(to.X - from.X) * (forceDown ? -1 : 1);
            return Flight.Start(target, duration, end, new(0, 0), new(1, 0), lift);
        }
        float bend = to.Y / MathF.Abs(rise) / 0.75f * height;
        if (MathF.Abs(bend) <= 1)
            bend = (1 + MathF.Abs(bend)) * (height < 0 ? -1 : 1);
        if (rise < 0 && !allowMirror)
            bend = -bend;
        if (forceDown)
            bend = MathF.Abs(bend);
        return Flight.Start(target, duration, end, new(0, bend), new(1, bend));
    }

    /// <summary>Moves to a point on a circle around the start, not quite exactly.</summary>
    public static Sequence CircularBurst(Sequence s, SceneObject t, float duration, float angle, float radius, float offset, Vector3 startPosition, float startingScale = 0.6f)
    {
        Vector2 way = UtilsMath.PolarToCartesian(radius, angle) + new Vector2(Rng.Float(-offset, offset), Rng.Float(-offset, offset));
        Vector3 place = startPosition + way.AsVector3();
        return s.Append(t.FlyTo(place, duration).Ease(Ease.OutCubic)).Join(t.ScaleTo(startingScale, 0));
    }

    static Vector2 Direction(Vector3 at) => new Vector2(at.X, at.Y) is var way && way.Length() > 1e-5f ? Vector2.Normalize(way) : default;
}
