namespace Engine;

/// <summary>
/// What can be said to a tween or sequence. Everything gives back the same one, so it can be said in a row. It has one
/// callback of each kind: another one takes the place of the first, and null removes it.
/// </summary>
public static class TweenWords
{
    extension<T>(T tween) where T : struct, ITween
    {
        /// <summary>Neither killed nor completed and let go.</summary>
        public bool IsAlive => tween.Node != null;

        public bool IsPlaying => tween.Node is { IsPaused: false, IsDone: false };

        /// <summary>Has reached its end. Only one that is kept can still be asked.</summary>
        public bool IsComplete => tween.Node is { IsDone: true };

        /// <summary>Seconds since its start, without the delay.</summary>
        public float Elapsed => (float)((tween.Node?.At ?? 0) / (double)RunningTween.Second);

        /// <summary>Seconds from start to end with all loops, without the delay; infinite for an endless one.</summary>
        public float Length => tween.Node is not { } node ? 0
            : node.Total >= RunningTween.Endless ? float.PositiveInfinity : (float)(node.Total / (double)RunningTween.Second);

        /// <param name="overshoot">For Back how far it goes past the end (1.7), for Elastic how wide it swings (1).</param>
        /// <param name="period">For Elastic the length of one swing, as a part of the whole (0.3).</param>
        public T Ease(Ease ease, float? overshoot = null, float? period = null)
        {
            tween.Node?.Easer = new(ease, overshoot, period, null, null);
            return tween;
        }

        public T Ease(Curve curve)
        {
            tween.Node?.Easer = new(default, null, null, curve, null);
            return tween;
        }

        public T Ease(Func<float, float> function)
        {
            tween.Node?.Easer = new(default, null, null, null, function);
            return tween;
        }

        /// <summary>Waits before the start; loops follow each other without it.</summary>
        public T Delay(float seconds)
        {
            Open(tween)?.SetDelay(RunningTween.Time(seconds));
            return tween;
        }

        /// <param name="count">0 and 1 play once, anything below plays for ever.</param>
        public T Loops(int count, LoopKind kind = LoopKind.Restart)
        {
            if (Open(tween) is { } node)
            {
                node.Loops = count < 0 ? -1 : Math.Max(1, count);
                node.LoopKind = kind;
            }
            return tween;
        }

        /// <summary>The given value is added to the one at the start.</summary>
        public T Relative()
        {
            tween.Node?.SetRelative();
            return tween;
        }

        /// <summary>Jumps to the given value now and goes from there to where it was.</summary>
        public T From()
        {
            tween.Node?.SetFrom();
            return tween;
        }

        /// <summary>The given seconds are units for each second instead. Has no effect inside a sequence.</summary>
        public T SpeedBased()
        {
            tween.Node?.SetSpeedBased();
            return tween;
        }

        /// <summary>Goes on at its speed when <see cref="Clock.Scale"/> slows everything down.</summary>
        public T RealTime(bool on = true)
        {
            tween.Node?.IsRealTime = on;
            return tween;
        }

        /// <summary>2 is twice as fast.</summary>
        public T Speed(float speed)
        {
            Open(tween)?.Speed = MathF.Max(0, speed);
            return tween;
        }

        /// <summary>Ends with this component or object, and can be found by it in <see cref="Tweens"/>.</summary>
        public T Owner(object? owner)
        {
            tween.Node?.Owner = owner;
            return tween;
        }

        /// <summary>Can be found by this in <see cref="Tweens"/>.</summary>
        public T Id(object? id)
        {
            tween.Node?.Id = id;
            return tween;
        }

        /// <summary>Stays when it has completed, to be played again, until it is killed or what it belongs to is destroyed.</summary>
        public T Keep(bool on = true)
        {
            tween.Node?.IsKept = on;
            return tween;
        }

        /// <summary>Once, after the delay.</summary>
        public T OnStart(Action? callback)
        {
            tween.Node?.Started = callback;
            return tween;
        }

        /// <summary>After each move.</summary>
        public T OnUpdate(Action? callback)
        {
            tween.Node?.Updated = callback;
            return tween;
        }

        /// <summary>At the end of each loop, the last one included.</summary>
        public T OnLoop(Action? callback)
        {
            tween.Node?.Looped = callback;
            return tween;
        }

        /// <summary>At the end, but not when it was killed or lost its target before.</summary>
        public T OnComplete(Action? callback)
        {
            tween.Node?.Completed = callback;
            return tween;
        }

        /// <summary>Once it is over, however it ended.</summary>
        public T OnEnd(Action? callback)
        {
            tween.Node?.Ended = callback;
            return tween;
        }

        public T Pause()
        {
            Open(tween)?.IsPaused = true;
            return tween;
        }

        /// <summary>Goes on from where it is, forwards or backwards.</summary>
        public T Play(bool backwards = false)
        {
            if (Open(tween) is { } node)
            {
                node.Turn(backwards);
                node.IsPaused = false;
            }
            return tween;
        }

        /// <summary>Plays from its very beginning, or from its end back to it; the delay comes first either way.</summary>
        public T Restart(bool backwards = false)
        {
            Open(tween)?.Restart(backwards);
            return tween;
        }

        /// <summary>Goes back to before its beginning, silently, and stays there.</summary>
        public T Rewind()
        {
            if (Open(tween) is { } node)
            {
                node.Restart(backwards: false);
                node.IsPaused = true;
            }
            return tween;
        }

        /// <summary>Goes to a time after its start, and on from there if it is playing.</summary>
        /// <param name="callbacks">Whether what lies between is called on the way.</param>
        public T GoTo(float seconds, bool callbacks = false)
        {
            Open(tween)?.GoTo(RunningTween.Time(seconds), callbacks);
            return tween;
        }

        /// <summary>Goes to its end at once, with all that happens on the way or silently. An endless one has no end and goes on.</summary>
        public void Complete(bool callbacks = true) => Open(tween)?.Complete(callbacks);

        /// <summary>Ends it where it is. In a sequence the others go on.</summary>
        public void Kill() => tween.Node?.Kill();
    }

    /// <summary>One that keeps its own time.</summary>
    static RunningTween? Open<T>(T tween) where T : struct, ITween => tween.Node is not { Parent: { } } node ? tween.Node
        : throw new InvalidOperationException("This tween is part of a sequence, which moves it: set its times before putting it in, and steer the sequence.");
}
