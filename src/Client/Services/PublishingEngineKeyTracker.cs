namespace Ridar;

/// <summary>Tells the server the keys by which outside platforms know the player. A guest on a desktop has none.</summary>
public sealed class PublishingEngineKeyTracker
{
    public PublishingEngineKeyTracker(Action callback) => callback();
}
