using System.Numerics;

namespace Engine;

/// <summary>What a player can use: it knows its state, and shows it.</summary>
public abstract class Control : Component, ITemplateDefaults, IPointerHover, IPointerPress
{
    const float DownSeconds = 0.06f, UpSeconds = 0.25f, TintSeconds = 0.1f;

    /// <summary>What came into view within a quick row of taps was not meant by the next of them.</summary>
    const double Surprise = 0.3;

    /// <summary>How far it is from its rest: the face moved by x and y and smaller by what z is below 0, the whole larger by what it is above.</summary>
    Vector3 _pose;
    double _seenSince;
    Tween _posing, _tinting;
    Pointer? _presser;
    bool _pressed, _selected, _hovered;

    static Control() => Statics.OnReset(() => AnyClicked = null);

    /// <summary>Any button or toggle was clicked, and is about to act: for what they have in common, such as a sound.</summary>
    public static event Action<Control>? AnyClicked;

    [Field]
    public bool Interactable
    {
        get;
        set
        {
            field = value;
            RefreshState();
        }
    } = true;

    /// <summary>
    /// What a press moves, while the object that is tapped stays. In a template it is the child called "face", unless that
    /// says otherwise.
    /// </summary>
    [Field] public SceneObject? Face { get; set; }

    [Field] public ControlLook Look { get; set; } = new();

    public ControlState State { get; private set; }

    /// <summary>Switched on here and in every group above.</summary>
    public bool IsUsable
    {
        get
        {
            if (!Interactable)
                return false;
            for (SceneObject? at = Object; at != null; at = at.Parent)
                if (at.Get<Group>() is { IsRunning: true, Interactable: false })
                    return false;
            return true;
        }
    }

    /// <summary>Takes taps all over the window: a ground, not a thing to be tapped.</summary>
    public bool FillsScreen => Object.WorldRect is var place && place.Width >= Screen.Size.X && place.Height >= Screen.Size.Y;

    /// <summary>A tap on its middle would reach it now.</summary>
    public bool IsWithinReach => IsUsable && HitTest.At(Object.WorldRect.Center)?.IsWithin(Object) == true;

    /// <summary>Shown as the chosen one: the open tab, the text field that is written in.</summary>
    protected bool IsSelected
    {
        get => _selected;
        set
        {
            _selected = value;
            RefreshState();
        }
    }

    /// <summary>Whether a click or drag of this pointer counts: it was the first to press, and the control can be used since then.</summary>
    protected bool Heeds(Pointer pointer) => _presser == pointer && IsUsable;

    public virtual void FillDefaults() => Face ??= Object.Find("face");

    public virtual void OnPointerEnter(Pointer pointer)
    {
        _hovered = pointer.Id == 0; // a finger hides what it is over
        RefreshState();
    }

    public virtual void OnPointerLeave(Pointer pointer)
    {
        _hovered = false;
        RefreshState();
    }

    public virtual void OnPointerPress(Pointer pointer)
    {
        if (_pressed)
            return;
        _pressed = IsUsable && !IsSurprise;
        _presser = _pressed ? pointer : null;
        RefreshState();
    }

    public virtual void OnPointerRelease(Pointer pointer)
    {
        if (_presser != pointer)
            return;
        _pressed = false;
        RefreshState();
    }

    /// <summary>So a double tap does not act on the window that its first tap has opened.</summary>
    internal bool IsSurprise => Clock.Real - Math.Min(_seenSince, Input.ReleasedTime) < Surprise;

    protected void TellAnyClicked() => AnyClicked?.Invoke(this);

    protected override void OnCreate() => FillDefaults();

    protected override void OnEnable()
    {
        _seenSince = Clock.Real;
        RefreshState(atOnce: true);
    }

    protected override void OnDisable()
    {
        _presser = null;
        _pressed = _hovered = false;
        _posing.Kill();
        Pose(default);
    }

    /// <summary>Works out the state anew.</summary>
    internal void RefreshState(bool atOnce = false)
    {
        if (!IsRunning)
            return;
        ControlState now =
            !IsUsable ? ControlState.Disabled :
            _pressed ? ControlState.Pressed :
            _selected ? ControlState.Selected :
            _hovered ? ControlState.Hover : ControlState.Normal;
        if (now == State && !atOnce)
            return;
        State = now;
        ShowState(atOnce);
    }

    /// <summary>Called with each new <see cref="State"/>, and with <paramref name="atOnce"/> for the one that it comes into view with.</summary>
    protected virtual void ShowState(bool atOnce)
    {
        Vector3 pose = State switch
        {
            ControlState.Pressed => new(Look.Push, Look.PressedScale - 1),
            ControlState.Hover => new(0, 0, Look.HoverScale - 1),
            _ => default,
        };
        Color color = Look.ColorOf(State);
        _posing.Kill();
        _tinting.Kill();
        if (atOnce)
        {
            Pose(pose);
            Tint(color);
            return;
        }
        bool down = State == ControlState.Pressed;
        if (this._pose != pose && Exists(Face))
            _posing = Tween.To(this, static c => c._pose, static (c, pose) => c.Pose(pose), pose, down ? DownSeconds : UpSeconds)
                .Ease(down ? Ease.OutQuad : Ease.OutBack).RealTime();
        _tinting = Tween.To(this, static c => c.Get<Group>()?.Color ?? Color.White, static (c, color) => c.Tint(color), color, TintSeconds).RealTime();
    }

    void Pose(Vector3 value)
    {
        if (Exists(Face))
        {
            Face.Sway += Sway(value with { Z = MathF.Min(value.Z, 0) }) - Sway(_pose with { Z = MathF.Min(_pose.Z, 0) });
            Object.Sway += Sway(new(0, 0, MathF.Max(value.Z, 0))) - Sway(new(0, 0, MathF.Max(_pose.Z, 0)));
        }
        _pose = value;
    }

    static Sway Sway(Vector3 pose) => new(pose with { Z = 0 }, new(pose.Z, pose.Z, 0), default);

    void Tint(Color color)
    {
        float grey = State == ControlState.Disabled ? Look.DisabledGrey : 0;
        if (color == Color.White && grey == 0 && Get<Group>() == null)
            return;
        Group group = Object.GetOrAdd<Group>();
        group.Color = color;
        group.Grey = grey;
    }
}
