using System.Numerics;

namespace Ridar;

/// <summary>
/// The game's button: it gives way when it is pressed and springs back, can be held, and may pulse while nobody touches it, in
/// step with all others.
/// </summary>
public sealed class AnimButton : ButtonMultiTarget
{
    const float PulseSize = 1.1f;

    /// <summary>What gives way; otherwise its face, or all of it.</summary>
    [Field] SceneObject? affectedTransform;
    [Field] List<SceneObject> affectedTransformList = [];

    /// <summary>Whether it pulses.</summary>
    [Field] bool animateScale;

    /// <summary>Seconds from one end of the pulse to the other.</summary>
    [Field] float duration = 1;

    /// <summary>Seconds for giving way, after which it counts as held.</summary>
    [Field] float downDuration = 0.5f;
    [Field] float upDuration = 1;
    [Field] float scaleDownSize = 0.85f;
    [Field] float scaleUpSize = 1;

    /// <summary>The colour of a button of the kit, which says what it is for.</summary>
    [Field] string color = "";

    /// <summary>It is seen mirrored.</summary>
    [Field] bool flip;

    /// <summary>Holding it ends the press.</summary>
    [Field] bool clearAfterHold;

    /// <summary>Methods of the screen: when it goes down and up, is held, and after a click.</summary>
    [Field] Call? _pointerDown, _pointerUp, _pointerHold, _afterClick;

    float _size = 1;
    Tween _motion;
    bool _isDown, _holdFired;

    /// <summary>What most players want to tap in its window.</summary>
    public bool leadsOn => color is "green" or "gold";

    /// <summary>After whatever the click does.</summary>
    public event Action? afterClick;

    public void manualInteractableChange(bool flag) => Interactable = flag;

    /// <summary>Lets it be tapped or not; it pulses as long as it can be.</summary>
    public void invite(bool canTap)
    {
        Interactable = canTap;
        if (canTap)
            setLooping();
        else
            stopLooping();
    }

    /// <summary>Begins to pulse with the next beat.</summary>
    public void setLooping()
    {
        animateScale = true;
        _motion.Kill();
        _motion = SizeTo(PulseSize, duration).Ease(Ease.InOutSine).Loops(-1, LoopKind.YoYo).Delay((float)(2 * duration - Clock.Now % (2 * duration)));
    }

    public void stopLooping()
    {
        animateScale = false;
        _motion.Kill();
        _motion = SizeTo(scaleUpSize, 0.2f);
    }

    public override void OnPointerPress(Pointer pointer)
    {
        base.OnPointerPress(pointer);
        if (!_isDown && Heeds(pointer))
            scaleButtonDown();
    }

    public override void OnPointerRelease(Pointer pointer)
    {
        base.OnPointerRelease(pointer);
        if (_isDown && State != ControlState.Pressed)
            scaleButtonUp();
    }

    public override void OnPointerClick(Pointer pointer)
    {
        if (!_holdFired)
            base.OnPointerClick(pointer);
    }

    protected override void OnClick()
    {
        base.OnClick();
        _afterClick?.On(Object);
        afterClick?.Invoke();
    }

    void scaleButtonDown()
    {
        (_isDown, _holdFired) = (true, false);
        _motion.Kill();
        _motion = SizeTo(scaleDownSize, downDuration).OnComplete(Held);
        _pointerDown?.On(Object);
    }

    void scaleButtonUp()
    {
        _isDown = false;
        _motion.Kill();
        _motion = SizeTo(scaleUpSize, upDuration).Ease(Ease.OutElastic).OnComplete(animateScale ? setLooping : null);
        _pointerUp?.On(Object);
    }

    void Held()
    {
        if (!_isDown || _pointerHold == null || !IsUsable)
            return;
        _holdFired = true;
        if (clearAfterHold)
            scaleButtonUp();
        _pointerHold.On(Object);
    }

    Tween SizeTo(float size, float seconds) => Tween.To(this, static button => button._size, static (button, size) => button.Resize(size), size, seconds).RealTime();

    void Resize(float size)
    {
        _size = size;
        (affectedTransform ?? Face ?? Object).Scale = new(flip ? -size : size, size, 1);
        foreach (SceneObject other in affectedTransformList)
            other.Scale = new(size, size, 1);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _isDown = _holdFired = false;
        Resize(scaleUpSize);
        if (animateScale)
            setLooping();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _motion.Kill();
    }
}
