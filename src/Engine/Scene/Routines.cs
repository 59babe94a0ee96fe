using System.Collections;

namespace Engine;

static class Routines
{
    static readonly List<Routine> running = [];

    static Routines() => Statics.OnReset(running.Clear);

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
        running.Add(routine);
        routine.Resume();
        return routine;
    }

    public static void StopAll(Component owner)
    {
        for (int i = 0; i < running.Count; i++)
            if (running[i].Owner == owner)
                running[i].Stop();
    }

    public static void Run(bool endOfFrame)
    {
        int count = running.Count;
        bool ended = false;
        for (int i = 0; i < count; i++)
        {
            Routine routine = running[i];
            if (!routine.IsDone && !(Exists(routine.Owner) && routine.Owner.Object.IsLive))
                routine.Stop();
            if (!routine.IsDone && routine.AtEndOfFrame == endOfFrame)
                routine.Resume();
            ended |= routine.IsDone;
        }
        if (ended)
            running.RemoveAll(static r => r.IsDone);
    }
}
