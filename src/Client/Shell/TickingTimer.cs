namespace Ridar;

/// <summary>
/// Ticks every so many seconds of game time, without end or a given number of times. It lives on across changes of context,
/// so whoever makes one disposes it.
/// </summary>
public sealed class TickingTimer
{
    enum State { Initializer = 0, Ticking = 1, Disposed = 2 }

    readonly float _duration;
    readonly int _repeats;
    Action? _tick, _complete;
    State _state = State.Initializer;
    int _repeatsCounter;
    bool _timerOn = true;

    public TickingTimer(float duration, Action? tick = null, int repeats = 0, Action? complete = null, bool startDelayed = true)
    {
        (_duration, _tick, _repeats, _complete) = (duration, tick, repeats, complete);
        _state = State.Ticking;
        if (startDelayed)
            Schedule();
        else
            timerTick();
    }

    /// <summary>Skips ticks until <see cref="unpause"/>; those that come after stay in the rhythm.</summary>
    public void pause() => _timerOn = false;

    public void unpause() => _timerOn = true;

    /// <summary>It also lets go of whoever made it, whose last tick may have been far off.</summary>
    public void dispose() => (_state, _tick, _complete) = (State.Disposed, null, null);

    void Schedule() => Game.DelayedCallback(timerTick, _duration);

    void timerTick()
    {
        if (_state != State.Ticking)
            return;
        if (_timerOn)
        {
            _repeatsCounter++;
            _tick?.Invoke();
            if (_repeats != 0 && _repeatsCounter == _repeats)
            {
                _complete?.Invoke();
                dispose();
                return;
            }
        }
        Schedule();
    }
}
