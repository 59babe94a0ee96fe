namespace GameServer;

/// <summary>Ends a command without applying any of it.</summary>
sealed class Refusal(int code, string why) : Exception(why)
{
    public int Code { get; } = code;
}
