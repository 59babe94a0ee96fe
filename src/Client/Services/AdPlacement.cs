namespace Ridar;

/// <summary>A place in the game where an advertisement can be watched, once there are any.</summary>
public sealed class AdPlacement
{
    public bool isAvailable() => false;

    public void play(Action<AdPlayer.ViewResult> finished) => finished(AdPlayer.ViewResult.Failed);
}
