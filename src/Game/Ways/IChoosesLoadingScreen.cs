namespace Ridar;

/// <summary>Has a loading screen of its own, for some ways or on some days.</summary>
public interface IChoosesLoadingScreen
{
    /// <summary>Goes before those that choose for single ways.</summary>
    bool IsForAllWays => false;

    /// <param name="node">The episode or event that the way leads to; none on other ways.</param>
    /// <returns>The key of the screen, or null to leave it to others.</returns>
    string? LoadingScreen(ExchangeNode? node);
}
