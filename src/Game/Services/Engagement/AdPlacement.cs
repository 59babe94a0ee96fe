namespace Ridar;

/// <summary>A place in the game where an advertisement can be watched.</summary>
public sealed class AdPlacement // LATER
{
    public bool isAvailable() => false;

    public void play(Action<AdPlayer.ViewResult> finished) => finished(AdPlayer.ViewResult.Failed);
}
