using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Shows a rig, as large as it fits into the object's rectangle, and plays its animations: each fades in over the one
/// before it. Layers above the first change only what their animation moves, so a figure can talk while it waves.
/// </summary>
public sealed class RigPlayer : Graphic, IBlended, ILayoutSize
{
    readonly List<RigLayer> _layers = [new(isLowest: true)];
    readonly RigPose _pose = new();
    RigPose? _under, _own;
    Look[] _looks = [];
    SKPaint? _fading;
    Rig? _rig;
    Dictionary<Picture, Picture>? _stand;
    string? _skin, _animation;
    bool _isPosed;

    /// <summary>What a slot keeps for drawing.</summary>
    struct Look
    {
        public Sight Sight;
        public Coloring Coloring;
    }

    [Field]
    public Rig? Rig
    {
        get => _rig;
        set
        {
            if (_rig == value)
                return;
            _rig = value;
            _looks = new Look[value?.Slots.Length ?? 0];
            Reset();
            Skin = _skin;
            if (Object != null)
                Layout.Mark(Object);
        }
    }

    /// <summary>The loop that plays from the start.</summary>
    [Field]
    public string? Animation
    {
        get => _animation;
        set
        {
            _animation = value;
            if (IsRunning)
                PlayFirst();
        }
    }

    /// <summary>The skin's name; null shows the rig as it was drawn.</summary>
    [Field]
    public string? Skin
    {
        get => _skin;
        set
        {
            _skin = value;
            _stand = null;
            if (_rig != null && !string.IsNullOrEmpty(value) && !_rig.Skins.TryGetValue(value, out _stand))
                Log.Error($"The rig {_rig} has no skin '{value}'{Hint.Closest(value, _rig.Skins.Keys)}");
        }
    }

    /// <summary>Blended into the whole figure; the colour's alpha is how much.</summary>
    [Field] public Color Blend { get; set; }

    /// <summary>From 0, all its colours, to 1, none.</summary>
    [Field] public float Grey { get; set; }

    [Field] public float Speed { get; set; } = 1;

    /// <summary>Seconds in which an animation fades in over the one before it.</summary>
    [Field] public float Mix { get; set; } = 0.15f;

    /// <summary>A named moment of an animation has come.</summary>
    public event Action<string>? Happened;

    /// <summary>An animation has reached its end, or the end of one loop.</summary>
    public event Action<string>? Completed;

    /// <summary>What plays on a layer, or stands still at its end; null when nothing does.</summary>
    public string? Playing(int layer = 0) => Layer(layer).Animation?.Name;

    public bool IsLooping(int layer = 0) => Layer(layer).Loops;

    /// <summary>Nothing plays on the layer, or it has come to its end.</summary>
    public bool IsDone(int layer = 0) => Layer(layer).IsDone;

    /// <summary>Plays an animation now, in place of all that plays or waits on its layer.</summary>
    public void Play(string animation, bool loop = false, int layer = 0, float? mix = null)
    {
        if (Find(animation) is { } found)
            Layer(layer).Play(found, loop, mix ?? Mix);
    }

    /// <summary>Plays an animation after those that play or wait; after the present round of a loop.</summary>
    public void Queue(string animation, bool loop = false, int layer = 0, float? mix = null)
    {
        if (Find(animation) is { } found)
            Layer(layer).Queue(found, loop, mix ?? Mix);
    }

    /// <summary>Plays an animation once and then goes back to the loop that runs now, if one does, or that would have followed.</summary>
    public void PlayAndReturn(string animation, int layer = 0, float? mix = null)
    {
        string? loop = Layer(layer).Loop?.Name;
        Play(animation, false, layer, mix);
        if (loop != null)
            Queue(loop, true, layer, mix);
    }

    /// <summary>Fades to what the layers below show, or to the rig as it was drawn.</summary>
    public void Stop(int layer = 0, float? mix = null) => Layer(layer).Play(null, false, mix ?? Mix);

    /// <summary>Back to the rig as it was drawn, at once and on all layers.</summary>
    public void Reset()
    {
        foreach (RigLayer layer in _layers)
            layer.Clear();
        _isPosed = false;
    }

    /// <summary>Where the joint of a bone is now, in the object's own space.</summary>
    public Vector2 PositionOf(string bone) => PlaceOf(bone, out _);

    /// <param name="angle">How far the bone is turned from the way it was drawn.</param>
    public Vector2 PlaceOf(string bone, out float angle)
    {
        angle = 0;
        if (_rig == null)
            return default;
        int index = _rig.IndexOf(bone);
        Strike();
        Matrix3x2 place = _pose.PlaceOf(index);
        angle = float.RadiansToDegrees(MathF.Atan2(-place.M12, place.M11));
        Vector2 at = Vector2.Transform(_rig.Bones[index].Joint, place) * Fit(Object.Size, out Vector2 corner) + corner;
        return new(Object.Rect.Left + at.X, Object.Rect.Top - at.Y);
    }

    /// <summary>Gives the object the size in which the rig was drawn.</summary>
    public void SetNaturalSize()
    {
        if (_rig != null)
            Object.Size = _rig.Size;
    }

    Extent ILayoutSize.LayoutWidth => new(0, _rig?.Size.X ?? 0);

    Extent ILayoutSize.LayoutHeight(float width) => new(0, _rig?.Size.Y ?? 0);

    RigLayer Layer(int index)
    {
        while (_layers.Count <= index)
            _layers.Add(new(isLowest: false));
        return _layers[index];
    }

    RigAnimation? Find(string animation)
    {
        _isPosed = false;
        if (_rig == null)
            Log.Error($"The rig player on '{Object?.Path}' has no rig, so it cannot play '{animation}'.");
        else if (_rig.Animations.TryGetValue(animation, out RigAnimation? found))
            return found;
        else if (_rig != Rig.Placeholder) // somebody was told already
            Log.Error($"The rig {_rig} has no animation '{animation}'{Hint.Closest(animation, _rig.AnimationNames)}");
        return null;
    }

    protected override void OnCreate() => PlayFirst();

    void PlayFirst()
    {
        if (_rig != null && !string.IsNullOrEmpty(_animation) && Playing() != _animation)
            Play(_animation, loop: true);
    }

    protected override void Update()
    {
        float seconds = Clock.Delta * Speed;
        for (int i = 0; i < _layers.Count; i++)
            _layers[i].Advance(seconds, this);
        _isPosed = false;
    }

    internal void TellEvent(string name) => Guard.Run(Happened, name);

    internal void TellCompleted(string name) => Guard.Run(Completed, name);

    /// <summary>Brings the pose up to date. Only done when somebody sees it or asks for it.</summary>
    void Strike()
    {
        if (_isPosed || _rig == null)
            return;
        _isPosed = true;
        _pose.Set(_rig);
        foreach (RigLayer layer in _layers)
            layer.Apply(_pose, _under ??= new(), _own ??= new());
        _pose.Finish();
    }

    float Fit(Vector2 size, out Vector2 corner)
    {
        float fit = size.X > 0 && size.Y > 0 ? MathF.Min(size.X / _rig!.Size.X, size.Y / _rig.Size.Y) : 1;
        corner = (size - _rig!.Size * fit) / 2;
        return fit;
    }

    /// <summary>Limbs may reach far out.</summary>
    protected internal override float Reach => MathF.Max(Object.Size.X, Object.Size.Y) / 2;

    protected internal override bool NeedsRoom => false;

    protected internal override void Draw(Painter painter)
    {
        if (_rig == null)
            return;
        Strike();
        float fit = Fit(painter.Size, out Vector2 corner);
        Matrix3x2 frame = new(fit, 0, 0, fit, corner.X, corner.Y);
        SKMatrix whole = painter.Matrix;
        Color tint = painter.Tint;
        // Clear parts would let those behind them shine through, so the figure fades as one.
        bool fades = tint.A < 1;
        if (fades)
        {
            SKRect reach = SKRect.Create(painter.Size.X, painter.Size.Y);
            reach.Inflate(Reach, Reach);
            (_fading ??= new()).ColorF = new(0, 0, 0, tint.A);
            painter.Canvas.SaveLayer(reach, _fading);
            tint = tint with { A = 1 };
        }
        foreach (int slot in _pose.Order)
        {
            Color color = _pose.ColorOf(slot);
            if (_pose.ArtOf(slot) is not { } art || color.A <= 0)
                continue;
            if (_stand != null && _stand.TryGetValue(art, out Picture? other))
                art = other;
            Matrix3x2 m = _rig.Slots[slot].Place * _pose.PlaceOf(_rig.Slots[slot].Bone) * frame;
            painter.PlacePart(whole, new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1), tint * color);
            ref Look look = ref _looks[slot];
            (look.Coloring.Blend, look.Coloring.Grey) = (Blend, Grey);
            SKRect target = SKRect.Create(art.Origin.X, art.Origin.Y, art.Size.X, art.Size.Y);
            painter.Draw(look.Sight.Of(art, art.Size, painter.PixelScale * fit), target, ref look.Coloring);
        }
        if (fades)
            painter.Canvas.Restore();
    }
}
