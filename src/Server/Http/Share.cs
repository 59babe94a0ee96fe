using System.Diagnostics;

namespace GameServer;

/// <summary>What one of several has had of the server's work.</summary>
abstract class Share
{
    long _at = Stopwatch.GetTimestamp();

    public long Had { get; set; }

    /// <summary>Those that aren't done yet.</summary>
    public int Requests { get; set; }

    /// <summary>Since the last turn.</summary>
    public TimeSpan Pause => Stopwatch.GetElapsedTime(_at);

    public void Take(long work) => (Had, _at) = (Had + work, Stopwatch.GetTimestamp());
}
