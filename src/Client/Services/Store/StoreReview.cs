using Code = Ridar.IReviewService.ReviewErrorCode;

namespace Ridar;

/// <summary>Lets the player rate the game in its store, over the game itself.</summary>
public static class StoreReview
{
    static StoreReview() => Statics.OnReset(static () => Service = new TrialReviews());

    public static IReviewService Service { get; set; } = new TrialReviews();

    /// <summary>True when it came to its end, which counts as a rating: no store tells more.</summary>
    public static async Task<bool> Ask()
    {
        Helpers.Log("ModalRateUs: Google Play Review Request Check Started");
        if (Fails(await Service.RequestReviewFlow(), "Request"))
            return false;
        Helpers.Log("ModalRateUs: Google Play Review Request Check Success");
        Helpers.Log("ModalRateUs: Google Play Review Launch Started");
        if (Fails(await Service.LaunchReviewFlow(), "Launch"))
            return false;
        _ = new Server.LogRated();
        Helpers.Log("ModalRateUs: Google Play Review Request Launch Success");
        return true;
    }

    static bool Fails(Code error, string phase)
    {
        if (error is not (Code.NoError or Code.Cancelled))
            Helpers.LogError($"ModalRateUs: Google Play Review {phase} failed: {error}");
        return error != Code.NoError;
    }
}
