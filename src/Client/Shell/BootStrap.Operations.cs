/*
 * Carries out the single operations of a layer. Start picks the code for an operation and gives it
 * a callback that leads to endThread; a layer that is waited for holds up the start until that has
 * been called. Services that may stay silent go through Limited, which ends the operation itself
 * after Patience seconds. Operations without a case of their own go to OfFeatures, which runs the
 * features that are due. The login fills Game.Me and _authTime, which later layers read.
 */
namespace Ridar;

public sealed partial class BootStrap
{
    public sealed partial class BootStrapLayer
    {
        /// <summary>Seconds after which the start goes on without a service that has not called back. It may still do so later.</summary>
        const float Patience = 15;

        void Start(Operation o)
        {
            void End() => endThread(o);
            switch (o)
            {
                case Operation.GetTypes: _ = new TypeDataLoader(End); break;
                case Operation.ServerAuthorityAuth: serverAuth(End); break;
                case Operation.GetMe: getMe(End); break;
                // _authTime comes from serverAuth two layers earlier and is 0 when that ended
                // offline. The callback ignores the outcome, so a session that could not be logged
                // doesn't stop the start.
                case Operation.LogSession: _ = new ServerBase.LogSession((float)bootStrap._authTime, _ => End()); break;
                // With either setting off, the guard fails and the operation falls through to the
                // features in the default case.
                case Operation.ATTTermsOfService when Helpers.settingBool("att_tos_check") && Helpers.settingBool("maxSDK_enabled"):
                    Limited(o, MaxWrapper.Instance.initialize);
                    break;
                case Operation.AssetBundles: AssetBundleLoader.LoadForBootstrap(End); break;
                case Operation.Addressables: addressables(End); break;
                case Operation.LocalAddressables: AddressableLoader.preloadAssets(Helpers.GetPregameAddressables(), async load =>
                {
                    // The callback hands over a load that may still be under way, so the operation
                    // ends only after whenDone.
                    await load.whenDone;
                    End();
                }); break;
                case Operation.Notifications: Limited(o, NotificationWrapper.Initialize); break;
                case Operation.NotifConsent:
                    // Without a user the answer is no consent. Terms accepted as 1 with an opt-out
                    // of 0 give consent; the same with an opt-out of 1 doesn't.
                    NotificationWrapper.UserDidProvideConsent(Game.Me is { } me && me.personal.getInt("tos_accepted") >= 1 && me.personal.getInt("optout_notif") == 0);
                    End();
                    break;
                case Operation.Localization: Limited(o, Localizations2.Initialize); break;
                case Operation.VideoAds: Limited(o, videoAds); break;
                case Operation.AttributionInit: Limited(o, AttributionWrapper.Init); break;
                case Operation.KeyTracker: Limited(o, static end => _ = new PublishingEngineKeyTracker(end)); break;
                case Operation.ReferralCheck: Limited(o, ReferralCheck.Run); break;
                case Operation.IAPInitialize: Limited(o, static end => PublishingIAP.Initialize(end)); break;
                case Operation.SubmitLeaderBoards: PublishingLeaderboards.Submit(); End(); break;
                case Operation.ErrorReporting: ErrorReporting.Initialize(); End(); break;
                case Operation.ClearCache: clearCacheOperation(); End(); break;
                case Operation.OffLoadBundles:
                    if (TypeSelect.Exists("asset_bundles"))
                        AssetBundleLoader.CleanCache();
                    End();
                    break;
                // What no feature does, is switched off in this build, or that a desktop has no service for (an advertising id, the shops'
                // gaming services, a partner's accounts), ends where it would begin.
                default: OfFeatures(o); break;
            }
        }

        /// <summary>Starts a service that calls back, and goes on without it when it takes too long.</summary>
        void Limited(Operation o, Action<Action> service)
        {
            bool ended = false;
            // The service and the timer share this; whichever comes first ends the operation, and
            // the later call does nothing. It thus never reaches the double-end error in
            // endThread.
            void End()
            {
                if (ended)
                    return;
                ended = true;
                endThread(o);
            }
            service(End);
            // A service that called back at once needs no timer. One that ends after 3 s lets the
            // timer pass silently at 15 s; one that needs 20 s gets the warning, and its own late
            // call is ignored.
            if (!ended)
                Game.DelayedCallback(() =>
                {
                    if (!ended)
                        Log.Warning($"The start goes on without {o}: it has not ended within {Patience} s.");
                    End();
                }, Patience);
        }

        void OfFeatures(Operation o)
        {
            // IsDue is asked once, here; a feature that becomes due later is not picked up.
            StartOperation[] due = [.. Features.Of<StartOperation>().Where(feature => feature.Operation == o && feature.IsDue)];
            // A single feature that waits for the player lifts the time limit from the whole
            // operation, since a person may need longer than Patience. Otherwise one limit covers
            // all due features together.
            if (due.Length == 0)
                endThread(o);
            else if (due.Any(static feature => feature.WaitsForPlayer))
                Run(() => endThread(o));
            else
                Limited(o, Run);

            async void Run(Action end)
            {
                try
                {
                    // The tasks run side by side, and one that fails doesn't cut the others short.
                    // Only the first exception is rethrown and logged.
                    await Task.WhenAll(due.Select(static feature => feature.Run()));
                }
                catch (Exception error)
                {
                    Log.Error(error, $"The operation {o} of the start");
                }
                // Reached after a failure too, so that a failing feature can't hold up the start.
                end();
            }
        }

        void serverAuth(Action end)
        {
            if (!Helpers.InternetAvailable)
            {
                end();
                return;
            }
            double start = Clock.Real;
            VexmorAuthorityServer.Singleton.authenticate(session =>
            {
                bootStrap._authTime = Clock.Real - start;
                // Both values must be set before end, which may start the next layer within this
                // call.
                Game.Me = VexmorAuthorityServer.Singleton.get(session.userId, "user") as User;
                end();
            }, null);
        }

        static void getMe(Action end)
        {
            if (VexmorAuthorityServer.Singleton.auth.Length == 0)
            {
                end();
                return;
            }
            _ = new ServerBase.GetMe(request =>
            {
                // Checked before success, so that a server in maintenance doesn't lead to the
                // question whether to try again.
                if (Values.IntOrZero(request.parsed?.GetValueOrDefault("maintenance")) == 1)
                {
                    Game.EnterMaintenance(); // and the start stays here
                    return;
                }
                // The new attempt carries the same end, so the layer still counts one operation
                // however often the player tries.
                if (!request.wasSuccessful)
                {
                    ServerRequest.AskPlayer(() => getMe(end)); // nobody can play without what they have
                    return;
                }
                // Batching needs the setting and a user whose own flag isn't 1; without a user the
                // setting alone decides.
                Config.BatchServerRequests = Game.Me?.getInt("ignore_server_request_batching") != 1 && Helpers.settingBool("batch_server_requests");
                Log.Info($"AfterGetMe: User Id {Game.Me?.id}");
                end();
            });
        }

        static async void addressables(Action end)
        {
            await AddressableLoader.initializeAddressables();
            AddressableLoader.LoadForBootstrap(end);
        }

        static void videoAds(Action end)
        {
            Helpers.BigDataLog(BigData.Log_type.QA, "bootstrap", "videoads_1", []);
            void Loaded()
            {
                // Unsubscribes itself, so that later ads don't call end again. After a timeout it
                // stays until an ad loads, and end then has no effect.
                AdPlayer.OnLoaded -= Loaded;
                end();
            }
            // Subscribed before Initialize, or an event raised during that call would be missed.
            AdPlayer.OnLoaded += Loaded;
            AdPlayer.Initialize();
        }

        /// <summary>Throws away cached pictures after a while, and with every new version of the game.</summary>
        static void clearCacheOperation()
        {
            // A period of 0 turns clearing off, for new versions as well.
            int period = Helpers.settingInt("cache_clear_time");
            if (period == 0)
                return;
            bool newer = Helpers.CompareVersions(Preferences.Get("lastClearVersion", "0.0.0"), Helpers.FullVersion) == Helpers.VersionComparison.Older;
            // In the same version, a last clearing at 1000 with a period of 600 still returns at
            // 1600 and clears from 1601 on.
            if (!newer && Preferences.Get("lastCacheClear", 0) + period >= ServerTime.Now)
                return;
            string folder = Path.Combine(UserFolder.Path, "imageCache");
            if (Directory.Exists(folder))
            {
                SafeFile.Delete(folder);
                Helpers.Log("Users cache was cleared.");
            }
            // Both marks are written even when there was no folder, so the next clearing waits for
            // a full period or a newer version.
            Preferences.Set("lastCacheClear", (int)Clock.Provider.GetUtcNow().ToUnixTimeSeconds() + 1);
            Preferences.Set("lastClearVersion", Helpers.FullVersion);
        }
    }
}
