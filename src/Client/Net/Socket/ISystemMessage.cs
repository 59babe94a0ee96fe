namespace Ridar;

/// <summary>A feature's answer to a message that the server sends by itself.</summary>
public interface ISystemMessage
{
    string Command { get; }

    void Received(Map message);
}
