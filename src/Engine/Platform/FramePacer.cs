using System.Diagnostics;
using SDL;

namespace Engine;

/// <summary>
/// Decides how many refreshes of the display each frame lasts. Frames that come late now and then look worse than slow ones,
/// so where the machine can't keep up, all get more time, down to the frame rate that the game is content with.
/// </summary>
sealed class FramePacer
{
    /// <summary>More frames a second than about this many look no better and only heat the machine.</summary>
    const int Enough = 60;

    const double LongestPatience = 64;

    long _began = Stopwatch.GetTimestamp(), _chosen, _faster;
    double _planned = 1 / 60.0, _patience = 2;
    int _frames, _late, _awake = 1;
    bool _isCalm;

    /// <summary>Refreshes of the display for each frame.</summary>
    public int Refreshes { get; private set; } = 1;

    /// <summary>Seconds that a frame lasted lately. One that is drawn for the first time takes much longer, and says little.</summary>
    public float Usual { get; private set; } = 1 / 60f;

    /// <summary>Begins a frame; gives the seconds since the last one began. Those that nobody sees say nothing about the machine.</summary>
    public float Begin(bool isSeen = true)
    {
        long now = Stopwatch.GetTimestamp();
        double seconds = Stopwatch.GetElapsedTime(_began, now).TotalSeconds;
        _began = now;
        if (!isSeen)
            return (float)seconds;
        Usual += ((float)Math.Min(seconds, Usual * 4) - Usual) / 8;
        _frames++;
        if (seconds > _planned * 1.4)
            _late++;
        return (float)seconds;
    }

    /// <summary>Sleeps for what is left of the frame where showing it did not wait for the display. True when the pace changed.</summary>
    /// <param name="isCalm">Nobody does anything, and a processor has better to do than to draw more frames than the game is content with.</param>
    public bool Rest(float refreshRate, int frameRate, bool isCalm)
    {
        _planned = Refreshes / refreshRate;
        double left = _planned - Stopwatch.GetElapsedTime(_began).TotalSeconds;
        if (left * refreshRate > 0.25)
            SDL3.SDL_DelayNS((ulong)(left * 1e9));
        int before = Refreshes, least = RefreshesFor(Enough, refreshRate), most = Math.Max(least, RefreshesFor(frameRate, refreshRate));
        if (isCalm != _isCalm)
        {
            _isCalm = isCalm;
            (_awake, Refreshes) = isCalm ? (Refreshes, most) : (_awake, _awake);
            _chosen = Stopwatch.GetTimestamp();
            _frames = _late = 0;
            return Refreshes != before;
        }
        if (isCalm || Stopwatch.GetElapsedTime(_chosen).TotalSeconds < 1)
            return false;
        Refreshes = Math.Clamp(Choose(), least, most);
        _chosen = Stopwatch.GetTimestamp();
        _frames = _late = 0;
        return Refreshes != before;
    }

    int Choose()
    {
        if (_late * 5 > _frames)
        {
            _faster = Stopwatch.GetTimestamp() + (long)(_patience * Stopwatch.Frequency);
            _patience = Math.Min(_patience * 2, LongestPatience);
            return Refreshes + 1;
        }
        return Stopwatch.GetTimestamp() > _faster ? Refreshes - 1 : Refreshes;
    }

    static int RefreshesFor(int frameRate, float refreshRate) => Math.Max(1, (int)(refreshRate / Math.Max(1, frameRate) + 0.1f));
}
