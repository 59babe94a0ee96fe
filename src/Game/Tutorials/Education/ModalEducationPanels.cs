namespace Ridar;

/// <summary>
/// Explains something in pages of moving pictures. The first time they come one after another; the server remembers that, and later
/// everything is there at once. A feature has a template made of <c>tutorials/Education</c>, and opens it by its key:
/// <c>ModalEducationPanels.Make(prefabkey: "modal_education_hats")</c>.
/// </summary>
public sealed class ModalEducationPanels : MonoModalAnimated
{
    const float Larger = 1.2f, PulseTime = 0.75f;

    /// <summary>Unless the template says otherwise, all that it holds.</summary>
    [Field] List<SharedEducationPanel> _panelList = [];
    [Field] SceneObject _arrowButtonLeft, _arrowButtonRight;

    /// <summary>Takes the place of the arrow that leads on, on the last page.</summary>
    [Field] SceneObject _doneButton;

    /// <summary>Asks for taps, in place of arrows. They lead on in any case.</summary>
    [Field] bool _tapToContinue;
    [Field] SceneObject _tapToContinueButton, _tapToContinueText, _closeButton;

    /// <summary>How many pages are used; 0 for all.</summary>
    [Field] int _panelCount;

    readonly Map _panelData = [];
    SharedEducationPanel? _currentPanel;
    int _panelIndex;

    public int startIndex { set => _panelIndex = value; }

    public static Task Make(Action<ModalEducationPanels>? initialization = null, string prefabkey = "") => Make<ModalEducationPanels>(initialization, prefabkey);

    public override void FillDefaults()
    {
        base.FillDefaults();
        if (_panelList.Count == 0)
            _panelList = Object.GetAllBelow<SharedEducationPanel>();
    }

    /// <summary>Tells the pages what they are about, by one of the <see cref="Constants.EducationPanelKeys"/>.</summary>
    public void setPanelData(string key, object valueObj) => _panelData[key] = valueObj;

    public override void make()
    {
        base.make();
        if (_panelCount == 0)
            _panelCount = _panelList.Count;
        _panelIndex = Math.Clamp(_panelIndex, 0, Math.Max(0, _panelCount - 1));
        string key = type!.getString("key");
        bool isSeen = Game.Me!.getRowSet("educations").getOrCreate(key).getInt("seen") != 0;
        if (!isSeen)
            _ = new Server.EducationSeen(key);
        _closeButton.Active = isSeen;
        _tapToContinueButton.Active = _tapToContinue;
        _tapToContinueText.Scale = new(_tapToContinue ? 1 : 0);
        if (_tapToContinue)
            _tapToContinueText.ScaleTo(Larger, PulseTime).Ease(Ease.InOutSine).Loops(-1, LoopKind.YoYo);
        foreach (SharedEducationPanel panel in _panelList)
        {
            panel.onViewPanelsComplete += handleViewingPanelComplete;
            panel.initialize(_panelData, isSeen);
        }
        updateButtons();
        if (_panelCount == 0)
            return;
        if (isSeen || _panelCount == 1)
            displayCurrentPanel();
        else
            new Sequence().Owner(this).AppendInterval(_animationInDuration).Append(displayCurrentPanel);
    }

    public void tapLeftButton() => setPanelIndex(-1);

    public void tapRightButton() => setPanelIndex(1);

    public void tapToContinue() => _panelList[_panelIndex].doNext(tapped: true);

    void setPanelIndex(int step)
    {
        int next = _panelIndex + step;
        if (next < 0 || next >= _panelCount)
            return;
        _panelIndex = next;
        updateButtons();
        displayCurrentPanel();
    }

    void updateButtons()
    {
        _arrowButtonLeft.Active = !_tapToContinue && _panelIndex > 0;
        _arrowButtonRight.Active = !_tapToContinue && _panelIndex < _panelCount - 1;
        _doneButton.Active = !_tapToContinue && _panelIndex >= _panelCount - 1;
        _closeButton.Active |= _doneButton.Active;
    }

    void displayCurrentPanel()
    {
        Sequence pages = new Sequence().Owner(this);
        if (_currentPanel != null)
            pages.Append(_currentPanel.display(show: false));
        SharedEducationPanel panel = _currentPanel = _panelList[_panelIndex];
        pages.Append(() =>
        {
            if (_currentPanel == panel)
                panel.display(show: true);
        });
    }

    void handleViewingPanelComplete()
    {
        if (_panelIndex + 1 >= _panelCount)
            close();
        else
            tapRightButton();
    }
}
