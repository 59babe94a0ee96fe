namespace Ridar;

/// <summary>What a push message, a message in the game or the link of the start has to say.</summary>
public sealed class NotificationPayload(Map? data, string rawURL)
{
    public Map? data { get; } = data;

    /// <summary>As it came.</summary>
    public string rawURL { get; } = rawURL;
}
