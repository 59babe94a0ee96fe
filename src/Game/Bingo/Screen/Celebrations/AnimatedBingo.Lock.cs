/*
 * Shows the lock for a false call and counts it down. playBadBingo stores the callback, enters
 * StateNotBingo and, after the intro, sets the timer that Update runs down. Expiry, a completed
 * card and cancelLockState all end in StateIdle, and leaving StateNotBingo calls EndLock, which
 * runs the callback.
 */
namespace Ridar;

public sealed partial class AnimatedBingo
{
    /// <summary>What the panel slides in within, and how long the card is locked.</summary>
    [Field] float _introDuration = 0.5f, _lockOutTime = 5;
    [Field] Text _lockTimeText;
    [Field] RigPlayer _lock;
    [Field] Group _lockCanvas;
    [Field] SceneObject _badBingoContentParent, _speechBubble;
    [Field] Sound? _badBingoSfx;

    /// <summary>
    /// Above zero only while the countdown runs; during the intro it isn't set yet, so Update
    /// leaves the state alone.
    /// </summary>
    float _lockTimer;
    int _shownSeconds;
    Action? _onLockOutEnd;
    Sequence _bubbleRotateSequence;

    /// <summary>Locks the card; the callback comes when the lock is gone, by whatever means.</summary>
    public void playBadBingo(Action callback)
    {
        _onLockOutEnd = callback;
        Tweens.Kill(this);
        // Shows the full time during the intro, before the countdown starts.
        ShowClock(_lockOutTime);
        _lockCanvas.Alpha = 0;
        // The wobble loops forever, so a later lock reuses a living one instead of adding another.
        if (!_bubbleRotateSequence.IsAlive)
            _bubbleRotateSequence = new Sequence().Owner(_speechBubble).Append(_speechBubble.TurnTo(5, 0.5f)).Append(_speechBubble.TurnTo(0, 0.5f)).Loops(-1);
        toState<StateNotBingo>();
        _lock.Speed = 1;
        _lock.Play("in", mix: 0);
        new Sequence().Owner(this).AppendSound(_badBingoSfx).Append(_lockCanvas.FadeTo(0.95f, 0.25f))
            .Join(_badBingoContentParent.OffsetYTo(-Below, _introDuration).From().Ease(Ease.OutBack))
            .Insert(0.5f, () =>
            {
                _lockTimer = _lockOutTime;
                _lock.Speed = 5 / _lockOutTime; // its hand goes around once in five seconds
                _lock.Play("idle");
            });
    }

    public void cancelLockState() => toState<StateIdle>();

    void updateLockOut()
    {
        if (!_animatedBingoCard.complete && _lockTimer > 0)
            ShowClock(_lockTimer);
        else
            toState<StateIdle>();
    }

    /// <summary>Begun seconds count.</summary>
    void ShowClock(float seconds)
    {
        // Rounds up: 4.2 seconds left show as 5, and 0.3 as 1. The text is written only when that
        // number changes.
        int now = (int)MathF.Ceiling(seconds);
        if (now != _shownSeconds)
            _lockTimeText.Value = Helpers.TimeToClock(_shownSeconds = now);
    }

    void EndLock()
    {
        _lockTimer = 0;
        Action? end = _onLockOutEnd;
        // Cleared before the call, so the callback runs once and may itself start another lock
        // without losing its new callback.
        _onLockOutEnd = null;
        end?.Invoke();
    }

    protected override void Update()
    {
        base.Update();
        if (_lockTimer <= 0)
            return;
        _lockTimer -= Clock.Delta;
        updateLockOut();
    }
}
