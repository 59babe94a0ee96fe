using System.Numerics;

namespace Ridar;

/// <summary>
/// The hand that shows players where to tap or what to drag. There is one for the whole game, in front of everything:
/// <code>
/// SharedTapigator.GetInstance().pointToTarget(playButton);   // glides there, and taps until it is told to stop
/// SharedTapigator.ClearInstance();
/// </code>
/// </summary>
public sealed class SharedTapigator : Component
{
    /// <summary>The place on the screen that the hand comes from.</summary>
    public enum StartPosition
    {
        BottomLeft = 0, BottomMiddle = 1, BottomRight = 2, MiddleLeft = 3, Middle = 4, MiddleRight = 5, TopLeft = 6, TopMiddle = 7, TopRight = 8,
        OnTarget = 9,
    }

    /// <summary>A thing to point at.</summary>
    /// <param name="IdleDuration">Seconds that the hand taps there; below 0 it stays.</param>
    public sealed record TapigatorStep(SceneObject Target, float IdleDuration = -1, float TweenDuration = 0.3f, Ease Ease = Ease.OutQuad, Action? OnMoveComplete = null);

    const float Beat = 0.5f, Lean = 40, Length = 190, Wide = 2, Overlap = 0.2f;

    /// <summary>Above the mascot, who may stand on the same layer.</summary>
    const int LayerBuffer = 5;

    static SharedTapigator? _Instance;

    [Field] SceneObject _pointerTransform, _pointerPressed, _pointerRaised;

    readonly Queue<TapigatorStep> _steps = [];
    TapigatorStep? _currentStep;
    SceneObject? _target;
    Group _group = null!;
    Action? _callback;
    Sequence _motion;
    bool _arrived;

    static SharedTapigator() => Statics.OnReset(static () => _Instance = null);

    [Field] public StartPosition startPosition { get; set; } = StartPosition.BottomMiddle;

    public static SharedTapigator GetInstance() =>
        Exists(_Instance) ? _Instance : _Instance = Template.Create("shared/SharedTapigator").Get<SharedTapigator>()!.make();

    public static bool DoesInstanceExist() => Exists(_Instance);

    public static bool IsPointing => Exists(_Instance) && _Instance._currentStep != null;

    public static void ClearInstance()
    {
        if (Exists(_Instance))
            _Instance.clear();
    }

    public SharedTapigator make()
    {
        Object.SetCanvasLayer(CanvasManager.Layer.TopMost);
        _group = Object.GetOrAdd<Group>();
        _group.Order = CanvasManager.GetSortOrderForLayer(CanvasManager.Layer.TopMost) + LayerBuffer;
        clear();
        return this;
    }

    public void pointToTarget(SceneObject rectTransform, float idleDuration = -1, Action? onMoveComplete = null, float moveDuration = 0.3f, Ease moveEase = Ease.OutQuad) =>
        pointToTargets([new(rectTransform, idleDuration, moveDuration, moveEase, onMoveComplete)]);

    /// <summary>Points at one after the other, or at what is called "fingertip" in it.</summary>
    /// <param name="onAllStepsComplete">Not called while the last one keeps the hand.</param>
    public void pointToTargets(IEnumerable<TapigatorStep> steps, Action? onAllStepsComplete = null)
    {
        clear();
        foreach (TapigatorStep step in steps)
            _steps.Enqueue(step with { Target = step.Target.Find("fingertip") ?? step.Target });
        _callback = onAllStepsComplete;
        _motion = new Sequence().Owner(this).AppendInterval(0).Append(playNextStep); // what it points at may be arranged only in this frame
    }

    public void playNextStep()
    {
        _motion.Kill();
        _arrived = false;
        if (!_steps.TryDequeue(out TapigatorStep? step))
        {
            _currentStep = null;
            _pointerTransform.Active = false;
            Action? callback = _callback;
            _callback = null;
            callback?.Invoke();
            return;
        }
        if (!Exists(step.Target))
        {
            playNextStep();
            return;
        }
        (_currentStep, _target) = (step, step.Target);
        Raise();
        _pointerTransform.Active = true;
        Aim(Tip(step.Target));
        _motion = new Sequence().Owner(this)
            .Append(_pointerTransform.FlyTo(Tip(step.Target), step.TweenDuration).Ease(step.Ease))
            .Append(Arrive);
    }

    /// <summary>Shows again and again how something is drawn from one place to another.</summary>
    public void dragToTarget(SceneObject startTarget, SceneObject endTarget, float moveDuration, Ease ease = Ease.InOutQuad)
    {
        clear();
        _target = startTarget;
        Vector3 start = startTarget.WorldPosition;
        _pointerTransform.Active = true;
        _pointerTransform.WorldPosition = start;
        Aim(endTarget.WorldPosition);
        _motion = new Sequence().Owner(this)
            .Append(() =>
            {
                _pointerTransform.WorldPosition = start;
                Raise();
            })
            .AppendInterval(Beat).Append(Press)
            .AppendInterval(Beat).Append(_pointerTransform.FlyTo(endTarget.WorldPosition, moveDuration).Ease(ease))
            .Append(Raise).AppendInterval(Beat).Loops(-1);
    }

    public void endDragLoop() => clear();

    public bool isDragLooping() => _motion.IsPlaying;

    /// <summary>Takes the hand away, and forgets what else it was to point at.</summary>
    public void clear()
    {
        _motion.Kill();
        _steps.Clear();
        (_currentStep, _target) = (null, null);
        _callback = null;
        _arrived = false;
        (_pointerTransform.Angle, _pointerTransform.Scale) = (0, Vector3.One);
        _pointerTransform.WorldPosition = getStartPosition();
        _pointerTransform.Active = false;
    }

    void Arrive()
    {
        TapigatorStep step = _currentStep!;
        _arrived = true;
        _motion = new Sequence().Owner(this).AppendInterval(Beat).Append(Press).AppendInterval(Beat).Append(Raise).Loops(-1);
        step.OnMoveComplete?.Invoke();
        if (step != _currentStep)
            return;
        if (step.IdleDuration == 0)
            playNextStep();
        else if (step.IdleDuration > 0)
            Leave(step);
    }

    void Leave(TapigatorStep step) => new Sequence().Owner(this).AppendInterval(step.IdleDuration).Append(() =>
    {
        if (step == _currentStep)
            playNextStep();
    });

    void Press() => Show(pressed: true);

    void Raise() => Show(pressed: false);

    void Show(bool pressed) => (_pointerPressed.Active, _pointerRaised.Active) = (pressed, !pressed);

    /// <summary>The finger leans the way that the hand goes, and the thumb looks inwards.</summary>
    void Aim(Vector3 target)
    {
        Vector3 way = target - _pointerTransform.WorldPosition;
        float angle = Math.Clamp(float.RadiansToDegrees(MathF.Atan2(MathF.Abs(way.Y), way.X)), 90 - Lean, 90 + Lean);
        bool isBelow = HasRoomBelow(target.Y);
        _pointerTransform.Angle = isBelow ? angle : -angle;
        _pointerTransform.Scale = new(1, angle > 90 == isBelow ? -1 : 1, 1);
    }

    /// <summary>The middle; of what is as wide as a line of words the edge, so that they can be read.</summary>
    static Vector3 Tip(SceneObject target)
    {
        Rect place = target.WorldRect;
        if (place.Width <= place.Height * Wide)
            return new(place.Center, 0);
        return new(place.Center.X, HasRoomBelow(place.Bottom) ? place.Bottom + place.Height * Overlap : place.Top - place.Height * Overlap, 0);
    }

    /// <summary>There the hand lies, but at the foot of the screen, where it comes from above.</summary>
    static bool HasRoomBelow(float y) => y - Length > Screen.Size.Y / -2;

    Vector3 getStartPosition()
    {
        if (startPosition == StartPosition.OnTarget)
            return default;
        Vector2 half = CanvasManager.SizeDelta / 2;
        return new(((int)startPosition % 3 - 1) * half.X, ((int)startPosition / 3 - 1) * half.Y, 0);
    }

    /// <summary>Whether a window has opened over what the hand points at, such as a question. It waits until that is answered.</summary>
    bool IsCovered => Exists(_target) && MonoModal.OpenModals is [.., { } front] && !_target.IsWithin(front.Object) &&
        Input.ObjectAt(_target.WorldRect.Center)?.IsWithin(front.Object) == true;

    protected override void Update()
    {
        _group.Alpha = IsCovered ? 0 : 1;
        if (_currentStep == null)
            return;
        if (!Exists(_currentStep.Target) || !_currentStep.Target.IsLive)
            playNextStep(); // what it pointed at is gone
        else if (_arrived)
            _pointerTransform.WorldPosition = Tip(_currentStep.Target); // the window may have changed its size
    }
}
