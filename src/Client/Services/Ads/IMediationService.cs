namespace Ridar;

/// <summary>Chooses among advertisers. On a desktop there are none, and the <see cref="TrialAds"/> need no choice.</summary>
public interface IMediationService
{
    /// <summary>Ends when it is ready. It may ask the <see cref="MaxWrapper"/> at any time what the player allows.</summary>
    /// <param name="testDevices">Those that see no real advertisement.</param>
    Task Start(string userId, IReadOnlyList<string> testDevices, bool isVerbose);

    /// <summary>Somebody else plays now.</summary>
    void SetUser(string userId);
}
