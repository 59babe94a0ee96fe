using System.Collections;

namespace Ridar;

/// <summary>
/// The global game object: process-wide state, work for later frames, and the contexts that the player moves between.
/// </summary>
public sealed partial class Game
{
    static readonly Lock _gate = new();
    static readonly Queue<Action> _NextFrameActions = new(10);
    static readonly PriorityQueue<Action, (double At, long Number)> _delayed = new();
    static long _delays;

    static Game() => Statics.OnReset(Reset);

    /// <summary>
    /// Runs the callback in the next frame, also across a change of context. The one thing here that other threads may call.
    /// </summary>
    public static void WaitOneFrame(Action? callback)
    {
        if (callback == null)
            return;
        lock (_gate)
            _NextFrameActions.Enqueue(callback);
    }

    /// <summary>Runs the callback after so many seconds of game time, also across a change of context.</summary>
    public static void DelayedCallback(Action? callback, float delay)
    {
        if (callback == null)
            Log.Error("Trying to schedule a null callback!");
        else
            _delayed.Enqueue(callback, (Clock.Now + delay, _delays++));
    }

    /// <summary>Runs the callback when this frame has been drawn, unless the context changes before.</summary>
    public static void WaitTillEndOfFrame(Action? callback) => RunAfter(Wait.EndOfFrame, callback);

    /// <summary>Runs the callback in the next frame, unless the context changes before.</summary>
    public static void WaitTillNextFrame(Action? callback) => RunAfter(null, callback);

    static void RunAfter(Wait? wait, Action? callback)
    {
        if (callback != null && Exists(Singleton))
            Singleton.Run(Steps(wait, callback));

        static IEnumerator Steps(Wait? wait, Action callback)
        {
            yield return wait;
            callback();
        }
    }

    /// <summary>The game's own work of a frame: what was due, and what was there when the frame began.</summary>
    static void RunQueued()
    {
        long end = _delays; // what is asked for meanwhile waits for a later frame, also without a delay
        while (_delayed.TryPeek(out _, out (double At, long Number) next) && next.At <= Clock.Now + 1e-4 && next.Number < end)
            Run(_delayed.Dequeue());

        int count;
        lock (_gate)
            count = _NextFrameActions.Count;
        for (; count > 0; count--)
        {
            Action action;
            lock (_gate)
                action = _NextFrameActions.Dequeue();
            if (!Run(action))
                return; // what stands behind a failed action runs in the next frame
        }
    }

    static bool Run(Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception error)
        {
            Log.Error(error, "Queued action");
            return false;
        }
    }
}
