using Places = Common.Constants.AdPlacements;

namespace Ridar;

/// <summary>
/// Advertisements while the game opens: when the player comes back to it after a while, and on the way from the welcome to the lobby.
/// Whatever must not be interrupted claims it.
/// </summary>
public abstract class AbstractInterOpenAdController : Lasting<AbstractInterOpenAdController>
{
    readonly Threader _disableInteropAdsThreader = new();

    bool _disableTillNextResume, _firstResumePassed, _userHasSeenWelcome, _isUsingKeyboard;
    int _lastLostFocus;

    protected static AdPlacement? warmPlacement => AdPlayer.IsReady ? AdPlayer.GetPlacement(Places.InterOpenWarmStart) : null;
    protected static AdPlacement? coldPlacement => AdPlayer.IsReady ? AdPlayer.GetPlacement(Places.InterOpenColdStart) : null;

    public bool allowWarmInterOpenAds => _userHasSeenWelcome && Helpers.settingBool("enable_warm_inter_open_ads") && isFree;
    public bool allowColdInterOpenAds => Helpers.settingBool("enable_cold_inter_open_ads") && isFree;

    bool isFree => !_disableTillNextResume && _disableInteropAdsThreader.isThreadClear && Game.Me?.personal.getInt("dev_disable_interop") == 0;

    protected override void Settle()
    {
        AdPlayer.OnAdPlayStarted += claimDisableInterAdThread;
        AdPlayer.OnAdPlayComplete += releaseDisableInterAdThread;
        Device.FocusChanged += handleFocus;
    }

    protected override void OnDestroy()
    {
        AdPlayer.OnAdPlayStarted -= claimDisableInterAdThread;
        AdPlayer.OnAdPlayComplete -= releaseDisableInterAdThread;
        Device.FocusChanged -= handleFocus;
    }

    public void claimDisableInterAdThread() => _disableInteropAdsThreader.claim();

    public void releaseDisableInterAdThread() => _disableInteropAdsThreader.release();

    /// <summary>The game itself sends the player somewhere else: who comes back from there isn't greeted by an advertisement.</summary>
    public void disableTillNextResume() => _disableTillNextResume = true;

    public void handleWelcomeScreenSeen() => _userHasSeenWelcome = true;

    /// <summary>Gives the screen between the welcome and the lobby an advertisement to show.</summary>
    public void addColdInteropToScreen(SharedLoadingScreen screen)
    {
        if (allowWarmInterOpenAds && coldPlacement is { } placement)
            screen.setLoadingAd(placement);
    }

    void handleFocus(bool focus)
    {
        if (focus && !_firstResumePassed)
        {
            _firstResumePassed = true;
            return;
        }
        if (!AdPlayer.IsReady || DeepLinkManager.Instance is not { } links || links.lastDeepLinkFrame == Clock.Frame)
            return;
        if (Exists(Input.Focus))
        {
            _isUsingKeyboard = true;
            return;
        }
        if (!focus)
        {
            _lastLostFocus = ServerTime.Now;
            return;
        }
        if (_isUsingKeyboard)
        {
            _isUsingKeyboard = false;
            return;
        }
        if (ServerTime.Now - _lastLostFocus < Helpers.settingInt("interop_min_hidden_time", -1))
            return;
        if (links is { isPlayerFree: true, isWaiting: false }) // not into a lesson, a reward or a question, nor before what a link names
            playInteropAd();
        _disableTillNextResume = false;
    }

    public void playInteropAd()
    {
        if (allowWarmInterOpenAds && warmPlacement?.isAvailable() == true)
            showInteropAd();
    }

    protected abstract void showInteropAd();
}
