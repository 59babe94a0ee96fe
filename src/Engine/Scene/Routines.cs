using System.Collections;

namespace Engine;

static class Routines
{
    static readonly List<Routine> _running = [];

    static Routines() => Statics.OnReset(_running.Clear);

    /// <summary>Runs the first step at once; the others follow, one a frame.</summary>
    public static Routine Start(Component owner, IEnumerator steps)
    {
        var routine = new Routine(owner, steps);
        if (!Exists(owner) || !owner.Object.IsLive)
        {
            Log.Warning($"{owner} is not live, so its routine was not started.");
            routine.Stop();
            return routine;
        }
        _running.Add(routine);
        routine.Resume();
        return routine;
    }

    public static void StopAll(Component owner)
    {
        for (int i = 0; i < _running.Count; i++)
            if (_running[i].Owner == owner)
                _running[i].Stop();
    }

    public static void Run(bool endOfFrame)
    {
        int count = _running.Count;
        bool ended = false;
        for (int i = 0; i < count; i++)
        {
            Routine routine = _running[i];
            if (!routine.IsDone && !(Exists(routine.Owner) && routine.Owner.Object.IsLive))
                routine.Stop();
            if (!routine.IsDone && routine.AtEndOfFrame == endOfFrame)
                routine.Resume();
            ended |= routine.IsDone;
        }
        if (ended)
            _running.RemoveAll(static r => r.IsDone);
    }
}
