/*
 * Asks the player for a rating through prompts handed to Start, and decides whether one is due.
 * getRatings shows the in-game prompt while the player has no rating; its answer goes to Make,
 * which sends it to the server and may go on to AskForStore. A later getRatings call with a rating
 * above Liked goes straight to AskForStore. The store prompt's answer reaches Answer, which saves
 * a status that the next AskForStore reads back from the player's rating_data. Start must run
 * first, since without prompts nothing is asked.
 */
using static Ridar.PublishingEngine;

namespace Ridar;

/// <summary>
/// Asks for a rating in two steps: in the game first, and who likes it best is asked to say so in the store. A screen that wants that hands
/// over how it asks; none does, because <see cref="StoreReview"/> needs no page of the store.
/// </summary>
public static class PublishingRatings
{
    public enum ExternalPromptResponse { NoThanks = 0, Later = 1, Okay = 2 }

    const int NeverAsked = 0, AskedLater = 1, Refused = 2, Rated = 3;
    const int Liked = 4;

    static Action<Action<int>>? _internalPromptMethod;
    static Action<Action<ExternalPromptResponse>>? _externalPromptMethod;
    static Action? _showSimple;
    static Action<int>? _ratingMade;
    static string _url = "";

    static PublishingRatings() => Statics.OnReset(static () => Start(null, null, null, null, "", ""));

    public static bool isSimple => false;

    public static void Start(Action<Action<int>>? internalPromptMethod, Action<Action<ExternalPromptResponse>>? externalPromptMethod,
        Action? showSimple, Action<int>? ratingMade, string appStoreURL, string googlePlayURL)
    {
        (_internalPromptMethod, _externalPromptMethod, _showSimple, _ratingMade) = (internalPromptMethod, externalPromptMethod, showSimple, ratingMade);
        // Every platform but the Apple store gets the Google Play address.
        _url = Config.DistributionPlatform == DistributionPlatform.AppleAppStore ? appStoreURL : googlePlayURL;
    }

    /// <summary>Asks what is due. False when that is nothing.</summary>
    public static bool getRatings()
    {
        if (Config.DistributionPlatform == DistributionPlatform.Dev)
            return false;
        int rating = Values.IntOrZero(Game.Me!.val("rating"));
        // A stored rating rules out the in-game prompt for good. With Liked at 4, a stored 4 ends
        // here with false, while a 5 goes on to the store question.
        if (rating > 0)
            return rating > Liked && AskForStore();
        _internalPromptMethod?.Invoke(Make);
        return _internalPromptMethod != null;
    }

    static void Make(int rating)
    {
        // The store question waits for the server's reply, while the callback and the analytics
        // event below do not.
        _ = new ServerBase.PERatingMade(rating, _ =>
        {
            if (rating > Liked)
                AskForStore();
        });
        _ratingMade?.Invoke(rating);
        AnalyticsManager.LogEvent("Rated", new() { ["value"] = rating });
    }

    static bool AskForStore()
    {
        if (Config.DistributionPlatform == DistributionPlatform.Dev || _externalPromptMethod == null)
            return false;
        // The data is keyed by platform, so a refusal in one store doesn't silence another. No
        // entry for this platform leaves an empty map, which reads as NeverAsked.
        Map mine = Json.ParseMap(Values.Text(Game.Me!.val("rating_data")))?.GetValueOrDefault(Config.DistributionPlatform.ToString()) as Map ?? [];
        int status = mine.GetValueForKey("status", NeverAsked);
        // Refused and Rated are final. AskedLater asks again only once more than a day has passed:
        // with a wait_time of 1000, that is when Now exceeds 1000 + Seconds.Day.
        if (status != NeverAsked && (status != AskedLater || mine.GetValueForKey("wait_time", 0) >= ServerTime.Now - Seconds.Day))
            return false;
        _externalPromptMethod(Answer);
        return true;
    }

    static void Answer(ExternalPromptResponse response)
    {
        switch (response)
        {
            case ExternalPromptResponse.NoThanks: saveStatus(Refused, false); break;
            case ExternalPromptResponse.Later: saveStatus(AskedLater, true); break;
            case ExternalPromptResponse.Okay:
                Helpers.OpenUrl(_url);
                saveStatus(Rated, false);
                break;
        }
    }

    public static void saveStatus(int status, bool includeWaitTime, Reply? callback = null) => _ = new ServerBase.PERatingSaveStatus(status, includeWaitTime, callback);
}
