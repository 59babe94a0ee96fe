using System.Diagnostics;
using SDL;

namespace Engine;

/// <summary>
/// Decides how many refreshes of the display each frame lasts: as few as the machine can keep up with, as many as the
/// game's frame rate allows, and always evenly, since uneven frames look worse than slow ones.
/// </summary>
sealed class FramePacer
{
    const double ChooseEvery = 1;

    /// <summary>More frames a second than about this many look no better and only heat the machine.</summary>
    const int Enough = 60;

    long began = Stopwatch.GetTimestamp(), chosen;
    double work;

    /// <summary>Refreshes of the display for each frame.</summary>
    public int Refreshes { get; private set; } = 1;

    /// <summary>Begins a frame; gives the seconds since the last one began.</summary>
    public float Begin()
    {
        long now = Stopwatch.GetTimestamp();
        double seconds = Stopwatch.GetElapsedTime(began, now).TotalSeconds;
        began = now;
        return (float)seconds;
    }

    /// <summary>The frame is drawn, but not shown yet.</summary>
    public void Drawn() => work += (Stopwatch.GetElapsedTime(began).TotalSeconds - work) * 0.1;

    /// <summary>Sleeps for what is left of the frame where showing it did not wait for the display. True when the pace changed.</summary>
    public bool Rest(float refreshRate, int frameRate)
    {
        double refresh = 1 / refreshRate, left = refresh * Refreshes - Stopwatch.GetElapsedTime(began).TotalSeconds;
        if (left > refresh / 4)
            SDL3.SDL_DelayNS((ulong)(left * 1e9));
        if (Stopwatch.GetElapsedTime(chosen).TotalSeconds < ChooseEvery)
            return false;
        chosen = Stopwatch.GetTimestamp();
        int before = Refreshes;
        Refreshes = Choose(refresh, frameRate);
        return Refreshes != before;
    }

    int Choose(double refresh, int frameRate)
    {
        int least = RefreshesFor(Enough, refresh), most = Math.Max(least, RefreshesFor(frameRate, refresh));
        int needed = (int)Math.Ceiling(work * 1.25 / refresh);
        if (needed < Refreshes) // only with plenty of room, or the pace would go to and fro
            needed = (int)Math.Ceiling(work * 1.6 / refresh);
        return Math.Clamp(needed, least, most);
    }

    static int RefreshesFor(int frameRate, double refresh) => Math.Max(1, (int)(1 / (refresh * Math.Max(1, frameRate)) + 0.1));
}
