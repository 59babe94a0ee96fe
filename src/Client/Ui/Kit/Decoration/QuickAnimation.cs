/*
 * Builds one tween sequence for the object, chosen by the animation type, and holds it in a single
 * field that playing, stopping, pausing and syncing share. Playing first rewinds and kills the old
 * sequence, then makes a new one, and subscribes to the mediator's event if a group is set. When
 * that event names the group, the sequence restarts, which brings the members back into step.
 * Enabling and disabling only resume and pause it.
 */
using System.Numerics;

namespace Ridar;

/// <summary>A movement that goes on and on: <c>&lt;QuickAnimation _anim="pulse"/&gt;</c>. Those of one group keep in step.</summary>
public sealed class QuickAnimation : Component
{
    public enum AnimType
    {
        InfiniteRotate = 0, InfiniteRotateReverse = 1, FadeInOut = 2, Pulse = 3, ScaleInOut = 4, Bob = 5, SmoothBob = 6, Swivel = 7, Bounce = 8,
        SmoothSwivel = 9, Float = 10,
    }

    /// <summary>
    /// Full turns in one loop: 3600 degrees in ten times the duration, so a single turn still takes
    /// one duration.
    /// </summary>
    const float Turns = 10;

    static readonly Vector2 _middle = new(0.5f);

    [Field] AnimType _anim;

    /// <summary>Seconds for a turn, or one way of the movement.</summary>
    [Field] float _duration = 1;

    /// <summary>Seconds of rest between two movements, for those that rest.</summary>
    [Field] float _delay;
    [Field] string _syncronizationGroup = "";
    [Field] bool _playOnStart = true;

    Sequence _seq;

    /// <summary>Begins anew from where the object rests.</summary>
    public void playQuickAnimation()
    {
        // The rewind has to come before the new sequence is made, because relative movements count
        // from the current place: a Bounce cut off at 13 would otherwise go on to 33.
        stopSequence();
        _seq = Make().Owner(this);
        if (_syncronizationGroup.Length == 0)
            return;
        // Removing a handler that isn't there does nothing, so this keeps a replay from
        // subscribing twice.
        AnimationMediator.OnSyncronizeAnimations -= onSyncronizeAnimations;
        AnimationMediator.OnSyncronizeAnimations += onSyncronizeAnimations;
    }

    /// <summary>Puts the object to rest.</summary>
    public void stopSequence() => _seq.Rewind().Kill();

    public void restartSequence() => playQuickAnimation();

    void onSyncronizeAnimations(string group)
    {
        if (group == _syncronizationGroup && IsRunning)
            _seq.Restart();
    }

    Sequence Make()
    {
        var steps = new Sequence();
        if (_anim is AnimType.InfiniteRotate or AnimType.InfiniteRotateReverse or AnimType.Pulse) // it turns or swells where it is, wherever it hangs
        {
            // Makes up for the pivot change, so it must read the old pivot. With pivot 0 0 and
            // size 100 by 40 it adds 50 and 20; on a replay the difference is zero.
            Object.Offset += (_middle - Object.Pivot) * Object.SizeDelta;
            Object.Pivot = _middle;
        }
        switch (_anim)
        {
            case AnimType.InfiniteRotate:
                // Linear replaces the easing that Turn sets, which would slow the spin at each
                // loop's ends.
                return steps.Append(Turn(-360 * Turns, Turns).Ease(Ease.Linear)).Loops(-1);
            case AnimType.InfiniteRotateReverse:
                return steps.Append(Turn(360 * Turns, Turns).Ease(Ease.Linear)).Loops(-1);
            case AnimType.FadeInOut:
                // A failed Fade gives a tween that isn't alive; the sequence then stays empty and
                // the error is logged once, as the second Fade is skipped.
                return Fade(1) is { IsAlive: true } fade ? steps.AppendInterval(_delay).Append(fade).Append(Fade(0)).Loops(-1) : steps;
            case AnimType.Pulse:
                return steps.Append(Object.ScaleTo(1.1f, _duration).Ease(Ease.InOutSine)).Loops(-1, LoopKind.YoYo);
            case AnimType.ScaleInOut:
                return steps.AppendInterval(_delay).Append(Object.ScaleTo(1, _duration / 2)).Append(Object.ScaleTo(0, _duration / 2)).Loops(-1);
            case AnimType.Bob:
                return steps.Append(Turn(-25)).Loops(-1, LoopKind.YoYo);
            case AnimType.SmoothBob:
                return steps.Append(Turn(-12)).Loops(-1, LoopKind.YoYo);
            case AnimType.Swivel:
                foreach (float angle in (ReadOnlySpan<float>)[-12, 0, 12, 0, -12, 0, 12, 0])
                    steps.Append(Turn(angle));
                return steps.AppendInterval(_delay).Loops(-1);
            case AnimType.Bounce:
                return steps.Append(Object.OffsetYTo(20, _duration).Relative()).AppendInterval(_delay).Loops(-1, LoopKind.YoYo);
            case AnimType.SmoothSwivel:
                // Leans to -12 once, then swings between -12 and 12 without end. That way is twice
                // as long, hence twice the time.
                return steps.Append(Turn(-12)).Append(Turn(12, 2).Loops(-1, LoopKind.YoYo));
            default:
                return steps.Append(Object.OffsetYTo(15, _duration / 2).Relative().Ease(Ease.InOutSine)).Loops(-1, LoopKind.YoYo);
        }
    }

    Tween Turn(float angle, float times = 1) => Object.TurnTo(new Vector3(0, 0, angle), _duration * times).Ease(Ease.InOutQuad);

    Tween Fade(float alpha)
    {
        Group? group = Get<Group>();
        Image? image = Get<Image>();
        if (group == null && image == null)
            Log.Error("You need to have an Image, or a CanvasGroup on this object to use FadeInOut");
        else if (group != null && image != null)
            Log.Error("You cannot have both an Image and CanvasGroup on this object if you want to use FadeInOut. Pick one");
        else
            return group?.FadeTo(alpha, _duration / 2) ?? image!.FadeTo(alpha, _duration / 2);
        // Reached with neither or both components.
        return default;
    }

    protected override void Start()
    {
        if (_playOnStart)
            playQuickAnimation();
    }

    // What nobody sees need not move.
    protected override void OnEnable() => _seq.Play();

    protected override void OnDisable() => _seq.Pause();

    /// <summary>
    /// The event would otherwise keep hold of the destroyed component and go on calling it.
    /// </summary>
    protected override void OnDestroy() => AnimationMediator.OnSyncronizeAnimations -= onSyncronizeAnimations;
}
