/*
 * Shows the progress of the start by listening to static events of BootStrap and
 * AssetBundleLoader, to which make() subscribes. The begin event supplies the number of layers;
 * each finished layer then raises the count and sends the bar, and what follows it, towards a new
 * target. Completion ends the listening and calls onComplete only once the animated bar has really
 * arrived. Bundle downloads drive a second bar that is independent of the layer count.
 */
using System.Collections;
using System.Globalization;

namespace Ridar;

/// <summary>How far the start has come: a bar that is full when the last layer but one begins, and a count of layers.</summary>
public sealed class SharedLoading : Component
{
    const string ProgressDisplayFormatter = "{0}/{1}";
    const string MaintenanceModeNotification = "ZEMB: Ridar! is down for maintenance.\n\n Please close the game and check back later.";

    [Field] SharedProgressBar? _bar;

    /// <summary>Travels along with the end of the bar, as far as it may from its middle.</summary>
    [Field] SceneObject? _followBar;
    [Field] float _barWidth, _barClamp;
    [Field] Text _progressText;

    /// <summary>There while a bundle is downloaded.</summary>
    [Field] SharedProgressBar _fileBar;

    int _steps, _curProgress;
    Tween _followTween;

    /// <summary>The start is over, and the bar full.</summary>
    public Action? onComplete;

    /// <summary>
    /// Without a bar there is nothing to wait for, so this counts as full.
    /// </summary>
    bool IsFull => _bar == null || _bar.fillAmount >= 1;

    public SharedLoading make()
    {
        _bar?.fillAmount = 0;
        _progressText.Value = "";
        BootStrap.OnBegin += handleBootstrapBegin;
        BootStrap.OnLayerComplete += handleBootstrapProgress;
        BootStrap.OnComplete += handleBootstrapComplete;
        AssetBundleLoader.OnBundleDownloadStarted += onDownloadStarted;
        AssetBundleLoader.OnBundleDownloadProgress += onDownloadProgress;
        AssetBundleLoader.OnBundleDownloadCompleted += onDownloadCompleted;
        Game.onMaintenanceMode += handleMaintanceMode;
        _fileBar.Object.Active = false;
        return this;
    }

    void handleBootstrapBegin()
    {
        _steps = BootStrap.Singleton!.layerCount;
        ShowCount();
    }

    void handleBootstrapProgress()
    {
        _curProgress++;
        // With 5 layers the targets are 0.2, 0.4 and 0.6; the fourth already gives 4 >= 5 - 1, so
        // 1, and the fifth stays there.
        bool last = _curProgress >= _steps - 1;
        float target = last ? 1 : Math.Clamp(_curProgress / (float)_steps, 0, 1), seconds = last ? 0.1f : 0.25f;
        _bar?.DOFillAmount(target, seconds);
        if (_followBar != null)
        {
            _followTween.Kill();
            // Measured from the bar's middle: at width 400 and clamp 150, target 0.2 gives -120,
            // while target 1 gives 200, held at 150.
            _followTween = _followBar.MoveXTo(Math.Clamp((target - 0.5f) * _barWidth, -_barClamp, _barClamp), seconds);
        }
        ShowCount();
    }

    void handleBootstrapComplete()
    {
        Unsubscribe();
        if (IsFull)
            onComplete?.Invoke();
        else
            Run(WaitForBar());
    }

    IEnumerator WaitForBar()
    {
        // The last fill is a tween that may still run when the start completes, so the amount is
        // looked at again each frame.
        while (!IsFull)
            yield return Wait.EndOfFrame;
        onComplete?.Invoke();
    }

    void ShowCount() => _progressText.Value = string.Format(CultureInfo.InvariantCulture, ProgressDisplayFormatter, _curProgress, _steps);

    void onDownloadStarted(string bundle)
    {
        _fileBar.Object.Active = true;
        // The same bar serves every bundle, so it starts over.
        _fileBar.fillAmount = 0;
    }

    void onDownloadProgress(float part) => _fileBar.DOFillAmount(part, 0.5f);

    void onDownloadCompleted(string bundle) => _fileBar.Object.Active = false;

    static void handleMaintanceMode() => ModalMessage.Make(new(MaintenanceModeNotification), static notice =>
    {
        notice.setLayer(CanvasManager.Layer.DoNotDestroy);
        notice.disableButton();
    });

    /// <summary>
    /// Runs on completion and again on destruction; removing a handler that is already gone does
    /// nothing.
    /// </summary>
    void Unsubscribe()
    {
        BootStrap.OnBegin -= handleBootstrapBegin;
        BootStrap.OnLayerComplete -= handleBootstrapProgress;
        BootStrap.OnComplete -= handleBootstrapComplete;
        AssetBundleLoader.OnBundleDownloadStarted -= onDownloadStarted;
        AssetBundleLoader.OnBundleDownloadProgress -= onDownloadProgress;
        AssetBundleLoader.OnBundleDownloadCompleted -= onDownloadCompleted;
    }

    protected override void OnDestroy() => Unsubscribe();
}
