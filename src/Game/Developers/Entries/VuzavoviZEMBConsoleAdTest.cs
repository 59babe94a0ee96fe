/*
 * Looks up two test placements by their settings, shows whether each has an advertisement ready,
 * and plays them on request. News of availability and the results of playing both lead to setupUI,
 * which rewrites the labels. Results wait in a short queue that dumpQueuedOutput prints and then
 * trims.
 */
namespace Ridar;

/// <summary>Plays an advertisement of each kind, and lists how the last ones ended.</summary>
public sealed class VuzavoviZEMBConsoleAdTest : VuzavoviDebug
{
    const int MaxOutputLines = 3;
    const string AdAvaliableString = "<color=blue>AVALIABLE</color>", AdUnfilledString = "<color=red>UNAVALIABLE</color>";

    [Field] Text _videoAdFillLabel, _interstitialAdFillLabel, _lastResultsLabel;

    readonly Queue<string> _latestOutput = [];
    AdPlacement? _videoAdPlacement, _interstitialAdPlacement;

    public override void initialize(Map? data)
    {
        _videoAdPlacement = Placement("test_rewarded_ad_placement");
        _interstitialAdPlacement = Placement("test_interstitial_ad_placement");
        setupUI();
    }

    public override void onOpen() => setupUI();

    protected override void OnDestroy()
    {
        _videoAdPlacement?.onAdAvailable -= setupUI;
        _interstitialAdPlacement?.onAdAvailable -= setupUI;
    }

    /// <summary>
    /// Also subscribes setupUI, which OnDestroy takes off again. A placement that is not found
    /// stays null and is shown as unavailable.
    /// </summary>
    AdPlacement? Placement(string setting)
    {
        AdPlacement? placement = AdPlayer.GetPlacement(Helpers.settingInt(setting));
        placement?.onAdAvailable += setupUI;
        return placement;
    }

    void setupUI()
    {
        _videoAdFillLabel.Value = Fill(_videoAdPlacement);
        _interstitialAdFillLabel.Value = Fill(_interstitialAdPlacement);
        dumpQueuedOutput();
    }

    static string Fill(AdPlacement? placement) => placement?.isAvailable() == true ? AdAvaliableString : AdUnfilledString;

    public void handleTestVideoAds()
    {
        // One dictionary is shared by the call and the callback: it is read only when the reward
        // arrives, and so logs what it holds by then.
        Dictionary<string, string> watchData = [];
        Play(_videoAdPlacement, "[Ads]: Video Ad Watch: ", watchData,
            _ => Log.Info("[Ads]: Video Ad result" + Json.Write(watchData.ToDictionary(static pair => pair.Key, static pair => (object?)pair.Value))));
    }

    public void handleTestInterstitialAds() => Play(_interstitialAdPlacement, "[Ads]: Interstitial Display: ", []);

    /// <summary>
    /// Without a placement nothing is played and no result is listed.
    /// </summary>
    void Play(AdPlacement? placement, string output, Dictionary<string, string> watchData, Action<ServerRequest>? afterReward = null) => placement?.play(result =>
    {
        _latestOutput.Enqueue(output + result);
        // The result can arrive after this entry was destroyed, when its labels must no longer be
        // touched.
        if (Exists(this))
            setupUI();
    }, afterReward, watchData);

    void dumpQueuedOutput()
    {
        _lastResultsLabel.Value = string.Join('\n', _latestOutput);
        // Trimmed after printing, down to two lines: a third result is shown together with them,
        // then the oldest is dropped to make room for the next.
        while (_latestOutput.Count >= MaxOutputLines)
            _latestOutput.Dequeue();
    }
}
