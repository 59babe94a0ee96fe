using System.Collections;

namespace Ridar;

public abstract partial class SharedLoadingScreen
{
    AdPlacement? _placementAd;

    /// <summary>An advertisement is shown from the first time on, if it is there by the second.</summary>
    float _minTimeToAdDisplay = 1.5f, _maxAdWaitTime = 2, _currentAdDwellTime;

    /// <summary>An advertisement to show meanwhile. Set before the screen opens, it has to end before the load is complete.</summary>
    public void setLoadingAd(AdPlacement? placement)
    {
        if (_placementAd == null && placement != null && !_loadingThreader.isThreadClear)
            _loadingThreader.claim(); // the screen has its other work already
        _placementAd = placement;
    }

    void resetAd()
    {
        _currentAdDwellTime = 0;
        _minTimeToAdDisplay = Helpers.settingFloat("inter_open_ad_min_display_time", _minTimeToAdDisplay);
        _maxAdWaitTime = Helpers.settingFloat("inter_open_ad_wait_time", _maxAdWaitTime);
    }

    IEnumerator waitForAd()
    {
        for (; _currentAdDwellTime <= _minTimeToAdDisplay; _currentAdDwellTime += Clock.Delta)
            yield return null;
        for (; _currentAdDwellTime <= _maxAdWaitTime; _currentAdDwellTime += Clock.Delta)
        {
            if (_placementAd?.isAvailable() == true)
            {
                _placementAd.play(handleAdPlayComplete);
                yield break;
            }
            yield return null;
        }
        handleAdPlayComplete(AdPlayer.ViewResult.Failed);
    }

    protected virtual void handleAdPlayComplete(AdPlayer.ViewResult viewResult)
    {
        _placementAd = null;
        _loadingThreader.release();
    }
}
