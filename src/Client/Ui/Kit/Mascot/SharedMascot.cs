using System.Numerics;

namespace Ridar;

/// <summary>
/// Ridar, wherever he walks in to say something: <c>SharedMascot.GetInstance()</c> is the large one, <c>GetInstanceMini()</c> a small
/// one, and screens can have one of their own. A screen gives him a place, lets him come, speak and go:
/// <code>
/// mascot.setData(new(_anchor, CanvasManager.Layer.TopMost));
/// mascot.animateIn(() => mascot.playLocalizationHigh("Which room will it be today?", callback: () => mascot.animateOut()));
/// </code>
/// Whoever waits for his way or his words is called back once, also when he is silenced, hidden or wanted elsewhere before.
/// </summary>
public sealed partial class SharedMascot : MonoStateMachine, IBackReceiver
{
    public enum Facing { Left = 0, Right = 1 }

    const int LayerBuffer = 4;
    const float SlideTime = 0.25f;

    static SharedMascot? _Instance, _InstanceMini;

    [Field] AnimationSequenceSkeleton _sequenceSkeleton;

    /// <summary>What is mirrored when he turns.</summary>
    [Field] SceneObject _mascotContainer;
    [Field] Sound? _textBubbleIntroSfx, _mascotIntroSfx;

    float _xOrigin;

    /// <summary>When his coming was last heard: a bubble that comes along needs no sound of its own.</summary>
    double _cameAt = double.NegativeInfinity;
    Sequence _way;
    Action? _arrived;

    /// <summary>He is taken away: what anybody still wants of him is over at once.</summary>
    bool _isTaken;

    static SharedMascot() => Statics.OnReset(() => _Instance = _InstanceMini = null);

    public SceneObject rect => Object;
    public MascotData? currentData { get; private set; }

    public static SharedMascot GetInstance() => Exists(_Instance) ? _Instance : _Instance = Make("shared/SharedMascot");

    public static SharedMascot GetInstanceMini() => Exists(_InstanceMini) ? _InstanceMini : _InstanceMini = Make("shared/SharedMascotMini");

    static SharedMascot Make(string template)
    {
        SharedMascot made = Template.Create(template, CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy)).Get<SharedMascot>()!;
        Game.OnBeforeSceneReload += made.OutliveScene;
        made.setData(new());
        made.storeMascot();
        return made;
    }

    /// <summary>Hides him where no window takes him along.</summary>
    public void storeMascot()
    {
        Abandon();
        Hide();
    }

    void Hide()
    {
        Object.SetCanvasLayer(CanvasManager.Layer.DoNotDestroy);
        Object.Active = false;
    }

    /// <summary>Who waits for him goes with the scene, and would only disturb the next one.</summary>
    void OutliveScene()
    {
        _arrived = null;
        _way.Kill();
        Forget();
        Hide();
    }

    /// <summary>Brings him to safety from what is about to go. Those who wait for him are to be told when it has gone.</summary>
    internal static Action TakeFrom(SceneObject going)
    {
        Action tell = static () => { };
        foreach (SharedMascot? mascot in (ReadOnlySpan<SharedMascot?>)[_Instance, _InstanceMini])
            if (Exists(mascot) && mascot.Object.IsWithin(going))
            {
                mascot.Object.SetCanvasLayer(CanvasManager.Layer.DoNotDestroy);
                tell += mascot.storeMascot;
            }
        return tell;
    }

    /// <summary>Who wants him at another place takes him from whoever has him.</summary>
    public void setData(MascotData data)
    {
        if (data.anchor != currentData?.anchor)
            Abandon();
        if (data.facing != (currentData?.facing ?? Facing.Left))
            flipLocal(data.facing);
        currentData = data;
        setParentModal(data.anchor, data.layer);
        setMascotScale(data.scale);
    }

    /// <summary>Lets him stand in front of everything on that layer.</summary>
    public void setParentModal(SceneObject? anchor, CanvasManager.Layer layer = CanvasManager.Layer.DoNotDestroy)
    {
        Object.GetOrAdd<Group>().Order = CanvasManager.GetSortOrderForLayer(layer) + LayerBuffer;
        if (anchor != null)
            updateAnchor(anchor);
        else
            Object.SetCanvasLayer(layer);
    }

    /// <summary>Gives him another place; off the screen, he can come in to it.</summary>
    public void updateAnchor(SceneObject anchor, bool placeOffScreen = false)
    {
        currentData?.setAnchor(anchor);
        Object.Scale = Vector3.One;
        Object.SetParent(anchor);
        Object.Position = default;
        _xOrigin = Object.Offset.X;
        if (placeOffScreen)
            animateOut(immediate: true);
    }

    public void setMascotScale(float scale) => Object.Scale = new(scale);

    /// <summary>Lets him look to the other side.</summary>
    public void flip()
    {
        Facing facing = currentData?.facing == Facing.Right ? Facing.Left : Facing.Right;
        currentData?.setFacing(facing);
        flipLocal(facing);
    }

    public void resetMascot()
    {
        if (currentData?.facing == Facing.Right)
            flipLocal(Facing.Left);
        currentData = null;
        setParentModal(null);
        setMascotScale(1);
    }

    /// <summary>He comes to his place from where he is, or from outside the screen when he wasn't to be seen.</summary>
    /// <param name="originOverride">A place beside his own.</param>
    public Sequence animateIn(Action? callback = null, SceneObject? originOverride = null, float duration = SlideTime, bool playIntroSound = true)
    {
        if (_isTaken)
            return StayAway(callback);
        Sequence way = Way(callback, () =>
        {
            if (!Object.Active && Object.Offset.X == _xOrigin)
                Object.WorldPosition = Object.WorldPosition with { X = OffScreen };
            disableAllblurbs();
            Object.Active = true;
        });
        if (playIntroSound)
            way.AppendSound(_mascotIntroSfx).Append(() => _cameAt = Clock.Now);
        return way
            .Append((originOverride != null ? Object.FlyXTo(originOverride.WorldPosition.X, duration) : Object.OffsetXTo(_xOrigin, duration)).Ease(Ease.OutBack))
            .Append(Arrive);
    }

    /// <summary>He leaves, by the nearer side or to a target, and is hidden then.</summary>
    public Sequence animateOut(Action? callback = null, bool immediate = false, SceneObject? target = null)
    {
        if (_isTaken)
            return StayAway(callback);
        Sequence way = Way(callback, () => _activeBlurb?.Cancel(null))
            .Append(Object.FlyXTo(target?.WorldPosition.X ?? OffScreen, immediate ? 0 : SlideTime).Ease(Ease.InQuart))
            .Append(() => Object.Active = false)
            .Append(Arrive);
        if (immediate)
            way.Complete();
        return way;
    }

    public Sequence playAnimation(string anim, AnimationSequenceSkeleton.PlayType playType = AnimationSequenceSkeleton.PlayType.PlayOnceAndReturnToCurrentLoop) =>
        _sequenceSkeleton.play(anim, playType);

    /// <summary>Behind the side that his place is nearer to.</summary>
    float OffScreen => (Screen.Size.X + Object.Size.X * Object.WorldScale.X) / (Object.Parent?.WorldPosition.X > 0 ? 2 : -2);

    Sequence StayAway(Action? callback)
    {
        callback?.Invoke();
        return new Sequence().Owner(this);
    }

    /// <summary>From its beginning on no earlier way counts. Who waited for the end of that goes on.</summary>
    Sequence Way(Action? callback, Action begin)
    {
        Sequence way = new Sequence().Owner(this);
        return way.Append(() =>
        {
            _way.Kill();
            _way = way;
            Arrive();
            _arrived = callback;
            begin();
        });
    }

    /// <summary>All who wait for a line or for his way go on.</summary>
    void Abandon()
    {
        if (_isTaken)
            return;
        _isTaken = true;
        try
        {
            _way.Kill();
            Arrive();
            disableAllblurbs();
            Drop();
        }
        finally
        {
            _isTaken = false;
        }
    }

    void Arrive()
    {
        Action? arrived = _arrived;
        _arrived = null;
        arrived?.Invoke();
    }

    void flipLocal(Facing facing)
    {
        _mascotContainer.Scale *= new Vector3(-1, 1, 1);
        foreach (BlurbObject bubble in Bubbles)
            bubble.flip(facing);
    }

    protected override void OnDestroy()
    {
        Game.OnBeforeSceneReload -= OutliveScene;
        Abandon();
        base.OnDestroy();
    }
}
