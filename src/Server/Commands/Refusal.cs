namespace GameServer;

/// <summary>Ends a command without applying any of it.</summary>
sealed class Refusal(int code, string why, Map? reply = null) : Exception(why)
{
    public int Code => code;

    /// <summary>What the client is told.</summary>
    public Map Reply { get; } = new(reply ?? []) { ["code"] = code };
}
