namespace Ridar;

/// <summary>
/// Whoever has advertisements to show. The game asks for no more than this, so that a service with real ones can stand in the
/// place of the <see cref="TrialAds"/> without a change to any feature. A unit is the service's own name for a kind of them on a
/// platform; none is needed here.
/// </summary>
public interface IAdService
{
    /// <summary>How one went.</summary>
    /// <param name="Error">The service's number for why it could not be shown.</param>
    /// <param name="Revenue">What it has earned, where the service says so, as the server wants to know it.</param>
    public sealed record Showing(AdPlayer.ViewResult Result, int Error = 0, Dictionary<string, string>? Revenue = null);

    bool IsReady(AdPlayer.AdType type, string unit);

    /// <summary>Fetches one. False when there was none to be had.</summary>
    Task<bool> Load(AdPlayer.AdType type, string unit);

    /// <summary>Shows what was loaded, and ends when the player is back in the game.</summary>
    /// <param name="earned">To be called as soon as the player has seen enough of it to be rewarded, which may be long before they come back.</param>
    Task<Showing> Show(AdPlayer.AdType type, string unit, string placement, Action earned);
}
