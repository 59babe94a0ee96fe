using System.Diagnostics;

namespace GameServer;

/// <summary>What one of several has had of the server's work.</summary>
abstract class Share
{
    long _at = Stopwatch.GetTimestamp();

    public long Had { get; private set; }

    /// <summary>What the next request will take, as far as one can know.</summary>
    public virtual long Wants => 0;

    /// <summary>Requests that wait for their turn.</summary>
    public int Waiting { get; set; }

    public bool IsForgotten => Stopwatch.GetElapsedTime(_at) > Bounds.Remembered;

    /// <summary>What they had a while ago counts no more. But nobody saves up more than a little for later of what they haven't asked for.</summary>
    public void Begin(long least) => Had = Math.Max(Had - (long)(Stopwatch.GetElapsedTime(_at).TotalSeconds * Bounds.SavedInASecond), least);

    public void Take(long work)
    {
        _at = Stopwatch.GetTimestamp();
        Had += work;
    }
}
