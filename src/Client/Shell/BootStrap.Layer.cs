/*
 * Runs the operations of one layer and tells the start when they are through. run starts them in
 * order, and each reports its end to endThread, which notes it at the BootStrap and counts down. A
 * layer that is waited for releases the next step at zero; one that is not releases it as soon as
 * its operations have been started. Plan fixes the order of the layers. A layer serves for one
 * run, as _ended is not emptied.
 */
namespace Ridar;

public sealed partial class BootStrap
{
    /// <summary>Operations that run side by side.</summary>
    public sealed partial class BootStrapLayer(BootStrap bootStrap, BootStrapLayer.Operation[] operations, bool waitedFor)
    {
        /// <summary>
        /// Start switches on these values; one without a case of its own goes to the features.
        /// </summary>
        public enum Operation
        {
            ServerAuthorityAuth = 0, DeviceAuthorityAuth = 1, GetTypes = 2, Localization = 3, CloudLoad = 4, GetMe = 5,
            SubmitLeaderBoards = 6, IAPInitialize = 7, Notifications = 8, SoundInit = 9, VideoAds = 10, KeyTracker = 11,
            RunParameters = 12, LogSession = 13, Halt = 14, AssetBundles = 15, Addressables = 16, ErrorReporting = 17,
            TypeSettings = 18, AttributionInit = 19, NotifConsent = 20, EventSync = 21, TournamentSync = 22, ReferralCheck = 23,
            LogAdvertisingId = 24, ClearCache = 25, SchedulerSync = 26, LoginRewardGroupsSync = 27, FireBaseInit = 28,
            OffLoadBundles = 29, FriendSync = 30, Vessel = 31, GamingServices = 32, CustomizationSync = 33, BootstrapTOS = 34,
            ATTTermsOfService = 35, LocalAddressables = 36, ZivizidirerAuth = 37,
        }

        /// <summary>
        /// The order carries dependencies: GetMe reads the login that ServerAuthorityAuth makes a
        /// layer earlier, and LocalAddressables preloads after Addressables has initialized the
        /// loader.
        /// </summary>
        public static readonly Operation[][] Plan =
        [
            [Operation.GetTypes],
            [Operation.ServerAuthorityAuth, Operation.DeviceAuthorityAuth],
            [Operation.TypeSettings, Operation.GetMe],
            [Operation.LogSession],
            [Operation.ATTTermsOfService, Operation.BootstrapTOS],
            [Operation.ZivizidirerAuth],
            [Operation.AssetBundles, Operation.Addressables],
            [Operation.GamingServices, Operation.FireBaseInit],
            [Operation.Notifications, Operation.NotifConsent, Operation.CloudLoad, Operation.Localization, Operation.VideoAds],
            [Operation.EventSync, Operation.TournamentSync, Operation.LoginRewardGroupsSync, Operation.SchedulerSync, Operation.CustomizationSync, Operation.AttributionInit],
            [Operation.LocalAddressables],
            [Operation.KeyTracker, Operation.ReferralCheck, Operation.FriendSync],
            [
                Operation.IAPInitialize, Operation.SubmitLeaderBoards, Operation.ErrorReporting, Operation.LogAdvertisingId, Operation.ClearCache,
                Operation.OffLoadBundles, Operation.Vessel,
            ],
        ];

        readonly HashSet<Operation> _ended = [];
        int _threads;
        Action? _callback, _asyncronousCallback;

        public void run(Action callback, Action asyncronousCallback)
        {
            (_callback, _asyncronousCallback) = (callback, asyncronousCallback);
            // Two operations that both end inside Start take the count from 3 to 1; the CountDown
            // after the loop brings it to 0.
            _threads = operations.Length + 1; // the starting pass counts too, so a layer can't end while it starts
            foreach (Operation o in operations)
            {
                Helpers.Log($"Performing Operation: {o}");
                bootStrap.Started(o);
                Start(o);
            }
            // The next step begins here while operations of this layer may still be running.
            if (!waitedFor)
                callback();
            CountDown();
        }

        /// <summary>Ends an operation. Each calls this once with its own value.</summary>
        void endThread(Operation o)
        {
            // A second end of the same operation would count down for another one and let the
            // layer finish too early, so it is logged and dropped.
            if (!_ended.Add(o))
            {
                Log.Error($"Operation {o} thread ended more than once!  This shouldn't happen!");
                return;
            }
            bootStrap.Ended(o);
            Helpers.Log($"Done operation {o} Remaining: {_threads - 1}");
            CountDown();
        }

        void CountDown()
        {
            if (--_threads > 0)
                return;
            // The next layer starts inside this call, before this layer reports itself as ended
            // below.
            if (waitedFor)
                _callback!();
            _asyncronousCallback!();
        }
    }
}
