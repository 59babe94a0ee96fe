/*
 * Reports video ads to the server: played, rewarded, viewed, watched and paid for. The view log
 * and the revenue report are queued and batchable, while the rest use ServerCommand's or
 * syncRequest's usual sending.
 */
namespace Ridar;

public partial class ServerBase
{
    public sealed class VideoAdsPlayed(int placementId, Reply? callback = null)
        : ServerCommand("VideoAdsPlayed", null, callback, ("placementId", placementId));

    public sealed class VideoAdsReward(int placementId, Reply? callback = null)
        : ServerCommand("VideoAdsReward", null, callback, ("placementId", placementId));

    public sealed class VideoAdsViewLog(string provider, Reply? callback = null)
        : ServerCommand("VideoAdsViewLog", ServerRequest.SendBehaviour.InQueue, ServerRequest.Batchability.Batchable, callback,
            ("provider", provider), ("distro", Config.DistributionPlatform));

    public sealed class VideoAdsWatched : ServerCommand
    {
        /// <summary>
        /// The caller's watchData is merged with placementId through Form; null means that
        /// placementId goes alone.
        /// </summary>
        public VideoAdsWatched(int placementId, Reply? callback = null, Dictionary<string, string>? watchData = null) =>
            syncRequest("VideoAdsWatched", null, callback, Form(watchData, ("placementId", placementId)));
    }

    public sealed class VideoAdsRevenuePaid : ServerCommand
    {
        /// <summary>
        /// The caller's dictionary is the form as it stands: no entry is added, so it must already
        /// hold whatever the server expects.
        /// </summary>
        public VideoAdsRevenuePaid(Dictionary<string, string> data, Reply? callback = null) =>
            softSyncRequest("VideoAdsRevenuePaid", null, callback, data, true, ServerRequest.SendBehaviour.InQueue, ServerRequest.Batchability.Batchable);
    }
}
