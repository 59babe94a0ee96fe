namespace GameServer;

/// <summary>What one of several has had of the server's time.</summary>
abstract class Share
{
    public long Had { get; set; }

    /// <summary>Requests that wait for their turn.</summary>
    public int Waiting { get; set; }
}
