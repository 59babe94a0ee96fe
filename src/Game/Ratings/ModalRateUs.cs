/*
 * Logs an attempt as the window opens, and on a tap does what the platform calls for: opens the
 * store, asks for a review through StoreReview, or only closes. The nested lobby step opens the
 * window when ShouldShowModal allows it.
 */
using static Ridar.PublishingEngine;

namespace Ridar;

/// <summary>Asks players to rate the game in its store.</summary>
public sealed class ModalRateUs : MonoModalAnimated
{
    public static Task Make(Action<ModalRateUs>? initialization = null, string prefabKey = "modal_rate_us") => Make<ModalRateUs>(initialization, prefabKey);

    /// <summary>
    /// All three must hold; without a rating_ml setting the comparison with true fails, and the
    /// window isn't shown.
    /// </summary>
    public static bool ShouldShowModal() => Helpers.settingInt("rating_enabled") >= 1 && Game.Me!.personal.getInt("rated") <= 0 &&
        Helpers.settingVXM("rating_ml")?.canAfford() == true;

    public override void make()
    {
        base.make();
        _ = new Server.LogRateAttempt();
    }

    public void tapRate() => doRating();

    public void doRating()
    {
        switch (Config.DistributionPlatform)
        {
            // Only with the setting on; otherwise Google Play goes on to the next case and shares
            // the review with Dev.
            case DistributionPlatform.GooglePlay when Helpers.settingBool("use_store_for_android_rating"):
                _ = new Server.LogRated();
                Helpers.OpenAppStore();
                close();
                break;
            case DistributionPlatform.GooglePlay or DistributionPlatform.Dev:
                Review();
                break;
            case DistributionPlatform.AmazonApps or DistributionPlatform.FacebookCanvas:
                _ = new Server.LogRated();
                close();
                break;
            case DistributionPlatform.AppleAppStore:
                close();
                break;
            default:
                Helpers.LogError("ModalRateUs: unkown distribution platform");
                close();
                break;
        }
    }

    /// <summary>Stays open for another try when the store has failed.</summary>
    async void Review()
    {
        bool isDone;
        using (Hold(atMost: 10))
            isDone = await StoreReview.Ask();
        // The player may have closed the window during the wait, so it is closed only if still
        // open.
        if (isDone && !IsClosed)
            close();
    }

    sealed class CheckRateUs : LobbyStep
    {
        /// <summary>
        /// CheckRating in RatingGet names this step in its After, so both strings must change
        /// together.
        /// </summary>
        public override string Name => "checkRateUsModal";
        public override bool CanWait => true;
        public override bool IsDue => ShouldShowModal();

        public override Task Run() => Make();
    }
}
