namespace Ridar;

/// <summary>A place in the game where an advertisement can be watched, once there are any.</summary>
public sealed class AdPlacement
{
    public bool isAvailable() => false;

    /// <summary>Shows an advertisement. Only <see cref="AdPlayer.ViewResult.Watched"/> pays.</summary>
    /// <param name="afterReward">Gets the server's reply to one that was watched, with its "payout".</param>
    /// <param name="watchData">What it is watched for.</param>
    public void play(Action<AdPlayer.ViewResult> finished, Action<ServerRequest>? afterReward = null, Dictionary<string, string>? watchData = null) =>
        finished(AdPlayer.ViewResult.Failed);
}
