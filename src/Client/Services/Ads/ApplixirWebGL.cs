namespace Ridar;

/// <summary>
/// The bridge to a service for video advertisements on web pages. There is no such page yet, so it has nothing to show; a page
/// would start its player in <see cref="PlayVideo"/> and answer by one of the two handlers.
/// </summary>
public sealed class ApplixirWebGL : IAdService
{
    public enum PlayVideoResult
    {
        AD_WATCHED = 0, NETWORK_ERROR = 1, AD_BLOCKER = 2, AD_INTERRUPTED = 3, AD_FALLBACK = 4, ADS_UNAVAILABLE = 5, CORS_ERROR = 6, NO_ZONEID = 7, AD_STARTED = 8, SYS_CLOSING = 9,
    }

    Action<PlayVideoResult>? _callback;

    public bool IsReady(AdPlayer.AdType type, string unit) => false;

    public Task<bool> Load(AdPlayer.AdType type, string unit) => Task.FromResult(false);

    public async Task<IAdService.Showing> Show(AdPlayer.AdType type, string unit, string placement, Action earned)
    {
        PlayVideoResult result = PlayVideoResult.ADS_UNAVAILABLE;
        await Await.Callback(done => PlayVideo(answer =>
        {
            result = answer;
            done();
        }));
        return new(result switch
        {
            PlayVideoResult.AD_WATCHED => AdPlayer.ViewResult.Watched,
            PlayVideoResult.AD_INTERRUPTED => AdPlayer.ViewResult.Skipped,
            _ => AdPlayer.ViewResult.Failed,
        });
    }

    public void PlayVideo(Action<PlayVideoResult> callback)
    {
        _callback = callback;
        Answer(PlayVideoResult.ADS_UNAVAILABLE);
    }

    /// <summary>The page's answer as its number.</summary>
    public void ApplixirCompletedHandler(int code) => Answer(code switch
    {
        1 => PlayVideoResult.AD_WATCHED,
        2 => PlayVideoResult.NETWORK_ERROR,
        3 => PlayVideoResult.AD_BLOCKER,
        4 => PlayVideoResult.AD_INTERRUPTED,
        6 => PlayVideoResult.AD_FALLBACK,
        7 => PlayVideoResult.CORS_ERROR,
        8 => PlayVideoResult.NO_ZONEID,
        9 => PlayVideoResult.AD_STARTED,
        10 => PlayVideoResult.SYS_CLOSING,
        _ => PlayVideoResult.ADS_UNAVAILABLE,
    });

    /// <summary>The page's answer as its word.</summary>
    public void onPlayVideoResultString(string text) => Answer(text.Trim().ToLowerInvariant() switch
    {
        "ad-watched" => PlayVideoResult.AD_WATCHED,
        "network-error" => PlayVideoResult.NETWORK_ERROR,
        "ad-blocker" => PlayVideoResult.AD_BLOCKER,
        "ad-interrupted" => PlayVideoResult.AD_INTERRUPTED,
        "ad-fallback" => PlayVideoResult.AD_FALLBACK,
        "cors-error" => PlayVideoResult.CORS_ERROR,
        "no_zoneid" => PlayVideoResult.NO_ZONEID,
        "ad-started" => PlayVideoResult.AD_STARTED,
        "sys-closing" => PlayVideoResult.SYS_CLOSING,
        _ => PlayVideoResult.ADS_UNAVAILABLE,
    });

    void Answer(PlayVideoResult result)
    {
        if (result == PlayVideoResult.AD_STARTED)
            return; // the end is still to come
        Action<PlayVideoResult>? callback = _callback;
        _callback = null;
        callback?.Invoke(result);
    }
}
