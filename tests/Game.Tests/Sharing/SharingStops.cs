/*
 * Each method brings up one sharing feature under its Stop name and discards whatever the call
 * returns.
 */
namespace GameTests;

static class SharingStops
{
    /// <summary>What friends would read.</summary>
    [Stop("share")]
    static void Share() => _ = ShareableMoments.Share(2, 0, new() { ["about"] = new StringLocalized("Welcome to the {0} league!", new StringLocalized("Gold").value).value });

    [Stop("rate_in_store")]
    static void Rate() => _ = StoreReview.Ask();
}
