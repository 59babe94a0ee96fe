namespace Ridar;

/// <summary>What the choice of cards opens in front of. It makes room, and celebrates an episode that ended meanwhile.</summary>
public interface IPregameStage
{
    Sequence spotLightExit(Action? complete = null);

    void playEpisodeCompleteAnimation();

    Action interactabilityPause(float autoRelease = 10);
}
