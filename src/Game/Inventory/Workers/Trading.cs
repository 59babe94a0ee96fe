namespace Ridar;

/// <summary>What players hand to each other. Nobody trades yet.</summary>
public sealed class Trading : Component
{
    public enum SendResult { Sent = 0, Failed = 1 }

    public void send(Action<SendResult, string> callback, int profileId, float vxmFuncLevel, params object[] vxmVars) { }
}
