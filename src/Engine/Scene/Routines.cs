/*
 * Keeps started routines in one list and resumes them in the order they were added, each in the
 * pass that matches its AtEndOfFrame. StopAll only stops them; Run drops whatever is done.
 */
using System.Collections;

namespace Engine;

static class Routines
{
    static readonly List<Routine> _running = [];

    static Routines() => Statics.OnReset(_running.Clear);

    /// <summary>Runs the first step at once, or when the owner is live; the others follow, one a frame.</summary>
    public static Routine Start(Component owner, IEnumerator steps)
    {
        var routine = new Routine(owner, steps);
        if (!Exists(owner))
        {
            Log.Warning($"{owner} is gone, so its routine was not started.");
            routine.Stop();
            return routine;
        }
        _running.Add(routine);
        if (owner.Object.IsLive)
            routine.Resume();
        return routine;
    }

    public static void StopAll(Component owner)
    {
        // Stopped routines stay listed, so a step may call this while Run is walking the list by
        // index.
        for (int i = 0; i < _running.Count; i++)
            if (_running[i].Owner == owner)
                _running[i].Stop();
    }

    public static void Run(bool endOfFrame)
    {
        // Fixed before the loop: a routine started by a step has had its first step in Start and
        // must not get a second in this pass.
        int count = _running.Count;
        bool ended = false;
        for (int i = 0; i < count; i++)
        {
            Routine routine = _running[i];
            if (!routine.IsDone && routine.AtEndOfFrame == endOfFrame && routine.Owner.Object.IsLive)
                routine.Resume();
            ended |= routine.IsDone;
        }
        if (ended)
            _running.RemoveAll(static r => r.IsDone);
    }
}
