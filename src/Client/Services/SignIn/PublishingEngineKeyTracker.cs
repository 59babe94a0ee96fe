namespace Ridar;

/// <summary>Tells the server the keys by which outside platforms reach the player. On a desktop there are none beside those of the sign-in.</summary>
public sealed class PublishingEngineKeyTracker
{
    public PublishingEngineKeyTracker(Action? callback = null) => callback?.Invoke();
}
