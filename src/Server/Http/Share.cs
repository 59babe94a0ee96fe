using System.Diagnostics;

namespace GameServer;

/// <summary>What one of several has had of the server's work.</summary>
abstract class Share
{
    long _at = Stopwatch.GetTimestamp();

    public long Had { get; private set; }

    /// <summary>What the last turn took: the next one will take as long.</summary>
    public long Last { get; private set; }

    /// <summary>Requests that wait for their turn.</summary>
    public int Waiting { get; set; }

    public bool IsForgotten => Stopwatch.GetElapsedTime(_at) > Bounds.Remembered;

    /// <summary>Nobody saves up more than a little for later of what they haven't asked for.</summary>
    public void Begin(long least) => Had = Math.Max(Had, least);

    public void Take(long work)
    {
        _at = Stopwatch.GetTimestamp();
        Last = work;
        Had += work;
    }
}
