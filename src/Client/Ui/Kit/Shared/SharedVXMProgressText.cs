namespace Ridar;

/// <summary>How far a rule is, as "3/10".</summary>
public sealed class SharedVXMProgressText : MonoShared
{
    [Field] Text _displayText;
    [Field] bool _includeTarget = true;

    VexmorMLNode? _displayML;

    public void initialize(VexmorMLNode displayML)
    {
        bool listens = _listenForUpdates;
        _listenForUpdates = false;
        UpdateListening(); // of the rule that it has shown
        _displayML = displayML;
        _listenForUpdates = listens;
        initialize();
        updateProgress();
    }

    public void updateProgress()
    {
        if (_displayML == null)
            return;
        string progress = Values.Text(_displayML.progressHuman());
        _displayText.SetTextProperties(_includeTarget ? $"{progress}/{Target}" : progress);
    }

    public void updateCustomValue(int val) => _displayText.SetTextProperties($"{val}/{Target}");

    string Target => Values.Text(_displayML?.targetHuman() ?? 0);

    protected override void handleDirtyUpdate() => updateProgress();

    protected override void addListeners()
    {
        _displayML!.activateEvents(0);
        _displayML.onProgress += setDirtyData;
    }

    protected override void removeListeners()
    {
        // A rule that has been disposed of stays silent: the next time another one listens.
        _displayML!.onProgress -= setDirtyData;
        _displayML.dispose();
        _displayML = _displayML.getClone();
    }
}
