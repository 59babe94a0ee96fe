using System.Numerics;

namespace Ridar;

public static partial class ABAnimation
{
    const float BurstScale = 0.6f, LandingScale = 0.35f;

    /// <summary>What comes out of something larger, a chest or a panel, is not as large as that.</summary>
    const float LargestFlying = 200;

    /// <summary>In semitones, of notes that go together while they ring on.</summary>
    static readonly int[] _scale = [-5, -3, 0, 2, 4, 7];

    /// <summary>Sends several things off, one after the other. Each is gone when it has arrived, unless somebody else takes it then.</summary>
    /// <param name="interval">Between one and the next.</param>
    /// <param name="toScale">How large they get meanwhile.</param>
    public static Sequence Burst(Sequence s, Movement animationMethod, Func<SceneObject> artGenerator, object? from, object? to, int amount = 5, float duration = 1,
        float interval = 0.1f, float toScale = 1, Action<SceneObject>? onBurstComplete = null)
    {
        ScreenPosition target = ScreenPosition.Create(to);
        for (int i = 0; i < amount; i++)
        {
            SceneObject thing = artGenerator();
            Sequence way = animationMethod(SetUpArt(thing, from), thing, target, duration);
            s.Join(Ending(way, thing, onBurstComplete).Delay(i * interval)).Join(thing.ScaleTo(toScale, duration));
        }
        return s;
    }

    /// <summary>The same with things made from a model.</summary>
    public static Sequence Burst_Model(Sequence s, Movement animationMethod, object model, object? from, object? to, int amount = 5, float duration = 1, float interval = 0.1f,
        Action<SceneObject>? onDestroy = null, float toScale = 1) => Burst(s, animationMethod, () => ModelMaker(model), from, to, amount, duration, interval, toScale, onDestroy);

    public static SceneObject ModelMaker(object model) =>
        Helpers.CreateSceneObject(model, (model as SceneObject)?.Parent ?? CanvasManager.GetLayer(CanvasManager.Layer.TopMost)) ?? GameObjectMaker(null);

    /// <summary>
    /// Copies of a picture burst out around the start, light up, and fly on to the target one after the other, getting as small
    /// as what they land on.
    /// </summary>
    /// <param name="duration">Of the flight of each; half as long it takes them to burst out.</param>
    /// <param name="radius">Of the circle that they burst out to, and <paramref name="offset"/> how far from it they may be.</param>
    /// <param name="onDestroy">Gets each when it has landed, in place of its end.</param>
    /// <param name="onFirst">The first has landed.</param>
    public static Sequence BurstArc(Sequence s, object? sprite, object? from, object? to, int amount = 5, float duration = 1, float interval = 0.1f, float toScale = 1,
        float radius = 85, float offset = 5, SceneObject? parent = null, Action<SceneObject>? onDestroy = null, Action? onFirst = null)
    {
        object? art = sprite is SceneObject or Picture ? sprite : Helpers.Create<Picture>(sprite) ?? sprite; // read once for all
        ScreenPosition target = ScreenPosition.Create(to);
        Vector3 start = ScreenPosition.Create(from).position;
        float angle = Rng.Int(0, 359), step = 360 / Math.Max(1, amount), burstTime = duration / 2;
        for (int i = 0; i < amount; i++)
        {
            SceneObject thing = GameObjectMaker(art, parent);
            Sequence way = SetUpArt(thing, from);
            thing.Size *= MathF.Min(1, LargestFlying / MathF.Max(1, thing.Size.Y));
            float landing = SizeOf(to) is { } size && thing.Size.Y > 0 ? size / thing.Size.Y : LandingScale;
            CircularBurst(way, thing, burstTime + i * interval, angle + i * step, radius, offset, start, BurstScale)
                .Join(thing.ScaleTo(toScale, burstTime).Ease(Ease.OutBack));
            if (thing.Get<Image>() is { } image)
                way.Join(image.DOFlashWhite(0.75f * burstTime));
            way.Append(bezierTweenTransform(thing, duration, start, target).Ease(Ease.InOutSine)).Join(thing.ScaleTo(landing, duration).Ease(Ease.InQuad));
            if (i == 0)
                way.Append(onFirst);
            s.Join(Ending(way.Insert(0, thing.TurnTo(Vector3.Zero, duration)), thing, onDestroy));
        }
        return s;
    }

    /// <summary>Copies stand around the start at once and fly to the target together, where they fade.</summary>
    public static Sequence BurstArcImmediate(Sequence s, object? sprite, object? from, object? to, int amount = 5, float duration = 1, float startScale = 1, float toScale = 1,
        float radius = 85, float offset = 5, SceneObject? parent = null, Action<SceneObject>? onDestroy = null, Action? onFirst = null)
    {
        const float FadeTime = 0.1125f;
        ScreenPosition target = ScreenPosition.Create(to);
        Vector3 start = ScreenPosition.Create(from).position;
        float angle = Rng.Int(0, 359), step = 360 / Math.Max(1, amount);
        for (int i = 0; i < amount; i++)
        {
            SceneObject thing = GameObjectMaker(sprite, parent);
            Sequence way = CircularBurst(SetUpArt(thing, from), thing, 0, angle + i * step, radius, offset, start, startScale)
                .Append(bezierTweenTransform(thing, duration, start, target)).Join(thing.ScaleTo(toScale, duration));
            if (i == 0)
                way.Append(onFirst);
            way.Insert(0, thing.TurnTo(Vector3.Zero, duration));
            if (thing.GetBelow<Image>(inactiveToo: true) is { } image)
                way.Insert(0.75f * duration, image.FadeTo(0, FadeTime));
            s.Join(Ending(way, thing, onDestroy));
        }
        return s;
    }

    /// <summary>Copies burst out and float around the start until they are told to fly on.</summary>
    public static FloatingAtoBSequence BurstArcFloat(Sequence s, object? sprite, object? from, object? to, int amount = 10, float duration = 0.6f, float interval = 0.1f,
        float toScale = 1, float radius = 85, float offset = 20, Action<SceneObject>? onFloat = null, SceneObject? parent = null)
    {
        List<SceneObject> things = [];
        Vector3 start = ScreenPosition.Create(from).position;
        for (int i = 0; i < amount; i++)
        {
            SceneObject thing = GameObjectMaker(sprite, parent);
            things.Add(thing);
            thing.Get<Image>()?.DOFlashWhite(0.75f);
            Sequence way = SetUpArt(thing, from).Append(thing.TurnTo(Vector3.Zero, duration));
            CircularBurst(way, thing, duration / 2 + i * interval, i * (360 / amount), radius, offset, start, BurstScale);
            s.Join(Ending(way, thing, floating =>
            {
                IdleFloat(floating);
                onFloat?.Invoke(floating);
            })).Join(thing.ScaleTo(toScale, duration));
        }
        return new(s, things, start, ScreenPosition.Create(to), duration);
    }

    /// <summary>Drifts gently around its place until all its tweens are killed.</summary>
    public static void IdleFloat(SceneObject obj) =>
        obj.ShakePosition(new(15, 15, 0), 4, vibrations: 1).Ease(AnimationEase.EaseOut).Loops(-1);

    /// <summary>For things that are gone when they land, each with a ring one step higher than the last.</summary>
    public static Action<SceneObject> Ringing()
    {
        int landed = 0;
        return thing =>
        {
            thing.Destroy();
            SoundPlayer.PlaySound("kit/coin", 0.35f, MathF.Pow(2, _scale[Math.Min(landed++, _scale.Length - 1)] / 12f));
        };
    }

    /// <summary>What it carries goes on to whoever takes it when it has arrived, and is gone in any other case.</summary>
    static Sequence Ending(Sequence way, SceneObject thing, Action<SceneObject>? taker)
    {
        bool taken = false;
        return way.OnComplete(() =>
        {
            taken = taker != null;
            if (!taken)
                thing.Destroy();
            else if (Exists(thing))
                taker!(thing);
        }).OnEnd(() =>
        {
            if (!taken && Exists(thing))
                thing.Destroy();
        });
    }

    static float? SizeOf(object? target) => target switch
    {
        Component component => component.Object.WorldRect.Size.Y,
        SceneObject o => o.WorldRect.Size.Y,
        _ => null,
    };
}
