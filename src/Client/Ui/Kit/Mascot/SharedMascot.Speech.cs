namespace Ridar;

// What he says, one line after the other. Lines are English texts or keys of the table "localizations_2".
public sealed partial class SharedMascot
{
    /// <summary>What a line in the low bubble is shown with.</summary>
    public enum BlurbIconType { None = 0, Sprite = 1, BingoCondition = 2, Helper = 3, PuzzlePiece = 4 }

    /// <summary>Moves his mouth on top of whatever else he does.</summary>
    const int MouthLayer = 1;

    [Field] BlurbObject _blurbLow, _blurbHigh, _blurbAboveR, _blurbButton;
    [Field] Text _burbButtonText;

    /// <summary>Figures that show what wins, and who helps, in the rooms of events.</summary>
    [Field] AnimationSequenceSkeleton? _bingoAnimation, _helperAnimation;
    [Field] SceneObject? _lastPuzzlePiece;

    readonly Queue<Blurb> _blurbs = [];
    Blurb? _activeBlurb;
    Action? _buttonCallback;
    bool _buttonPressed, _speaks;

    /// <summary>The player has tapped his last line away without reading it, as who knows it already does.</summary>
    public bool wasHurried { get; internal set; }

    public Image blurbHighIcon => _blurbHigh.icon;
    public Group blurbCanvasGroupHigh => _blurbHigh.fade;
    public Image blurbButtonIcon => _blurbButton.icon;
    public SceneObject blurbButtonIconArea => _blurbButton.iconArea;

    BlurbObject[] Bubbles => field ??= [_blurbLow, _blurbHigh, _blurbAboveR, _blurbButton];

    public void playLocalizationLow(string localization, Action? callback = null, object?[]? parameters = null, bool stayOnScreen = false,
        bool disableSkip = true, bool playTypingAnim = true) =>
        playLocalization(_blurbLow, [new(localization, parameters ?? [])], stayOnScreen, disableSkip, playTypingAnim, callback, () => ShowLow(BlurbIconType.None, ""));

    /// <summary>The same with a picture, or a figure that does what the name says.</summary>
    public void playLocalizationLowRoomFTUE(string localization, BlurbIconType iconType, string animationString = "", Action? callback = null,
        object?[]? parameters = null, bool stayOnScreen = false, bool disableSkip = true, bool playTypingAnim = true) =>
        playLocalization(_blurbLow, [new(localization, parameters ?? [])], stayOnScreen, disableSkip, playTypingAnim, callback, () => ShowLow(iconType, animationString));

    public void playLocalizationHigh(string localization, Action? callback = null, object?[]? parameters = null, bool stayOnScreen = false,
        bool disableSkip = true, bool playTypingAnim = true) =>
        playLocalizationHighIcon(localization, null, callback, parameters, stayOnScreen, disableSkip, playTypingAnim);

    /// <param name="sprite">What data says of a picture.</param>
    public void playLocalizationHighIcon(string localization, object? sprite, Action? callback = null, object?[]? parameters = null, bool stayOnScreen = false,
        bool disableSkip = true, bool playTypingAnim = true) =>
        playLocalization(_blurbHigh, [new(localization, parameters ?? [])], stayOnScreen, disableSkip, playTypingAnim, callback, () => _blurbHigh.showIcon(sprite));

    public void PlayLocalizationAbove(string localization, Action? callback = null, object?[]? parameters = null, bool stayOnScreen = false,
        bool disableSkip = true, bool playTypingAnim = true) =>
        playLocalization(_blurbAboveR, [new(localization, parameters ?? [])], stayOnScreen, disableSkip, playTypingAnim, callback);

    /// <summary>Several lines in one bubble.</summary>
    public void playLocalizationKeysListHigh(IEnumerable<string> stringList, Action? callback = null, bool stayOnScreen = false, bool disableSkip = true,
        bool playTypingAnim = true) =>
        playLocalization(_blurbHigh, Lines(stringList), stayOnScreen, disableSkip, playTypingAnim, callback, () => _blurbHigh.showIcon(null));

    public void playLocalizationKeysListLow(IEnumerable<string> stringList, Action? callback = null, bool stayOnScreen = false, bool disableSkip = true,
        bool playTypingAnim = true) =>
        playLocalization(_blurbLow, Lines(stringList), stayOnScreen, disableSkip, playTypingAnim, callback, () => ShowLow(BlurbIconType.None, ""));

    /// <summary>A line with a button. Its first tap calls back; the bubble stays until he is told to go on or to leave.</summary>
    public void playLocalizationButton(string localization, string localizationButton, Action buttonCallback, object? sprite = null, bool disableSkip = true,
        object?[]? parameters = null, bool playTypingAnim = true) =>
        playLocalization(_blurbButton, [new(localization, parameters ?? [])], true, disableSkip, playTypingAnim, null, () =>
        {
            _burbButtonText.SetTextProperties(new StringLocalized(localizationButton, parameters ?? []).value);
            _blurbButton.showIcon(sprite);
            (_buttonCallback, _buttonPressed) = (buttonCallback, false);
        });

    /// <summary>The back key skips a line that a tap could hurry.</summary>
    bool IBackReceiver.wantsBack => _activeBlurb is { CanSkip: true };

    void IBackReceiver.processBackInput()
    {
        wasHurried = true;
        _activeBlurb?.Cancel(null);
    }

    /// <summary>Ends all that he says or would have said, and calls back when his bubble is gone.</summary>
    public void forceEndDialog(Action? callback = null)
    {
        Drop();
        if (_activeBlurb != null)
            _activeBlurb.Cancel(callback);
        else
            callback?.Invoke();
    }

    /// <summary>What he would have said is over.</summary>
    void Drop()
    {
        Blurb[] dropped = [.. _blurbs];
        _blurbs.Clear(); // they may want him to say something else
        foreach (Blurb blurb in dropped)
            blurb.Abandon();
    }

    public void tapBlurbButton()
    {
        if (_buttonPressed)
            return;
        _buttonPressed = true;
        toState<StateIdle>();
        _buttonCallback?.Invoke();
    }

    public void disableAllblurbs()
    {
        foreach (BlurbObject bubble in Bubbles)
            if (bubble.Speaker is { } speaker)
                speaker.End();
            else
                bubble.Object.Active = false;
    }

    internal void handleBlurbComplete(Blurb blurb)
    {
        if (blurb != _activeBlurb || state is not StateDialog)
            return;
        toState<StateIdle>();
        tryPlayNextBlurb();
    }

    void playLocalization(BlurbObject bubble, IEnumerable<StringLocalized> texts, bool stayOnScreen, bool skipDisabled, bool playTypingAnim, Action? callback,
        Action? setup = null)
    {
        if (_isTaken)
        {
            callback?.Invoke();
            return;
        }
        _blurbs.Enqueue(new(this, bubble, texts)
        {
            StaysOnScreen = stayOnScreen, SkipDisabled = skipDisabled, Types = playTypingAnim, Callback = callback, Setup = setup,
        });
        tryPlayNextBlurb();
    }

    /// <summary>Not while he is hidden: he goes on when he is back.</summary>
    void tryPlayNextBlurb()
    {
        if (_isTaken || !Object.IsLive || state is StateDialog || !_blurbs.TryDequeue(out Blurb? next))
            return;
        toState<StateDialog>();
        _activeBlurb = next;
        if (Clock.Now - _cameAt > SlideTime)
            SoundPlayer.PlaySoundClip(_textBubbleIntroSfx);
        next.Play();
    }

    void ShowLow(BlurbIconType type, string name)
    {
        _blurbLow.iconArea.Active = type != BlurbIconType.None;
        _blurbLow.icon.Object.Active = type == BlurbIconType.Sprite;
        _bingoAnimation?.Object.Active = type == BlurbIconType.BingoCondition;
        _helperAnimation?.Object.Active = type == BlurbIconType.Helper;
        _lastPuzzlePiece?.Active = type == BlurbIconType.PuzzlePiece;
        if (type == BlurbIconType.Sprite)
            Helpers.SetContent(_blurbLow.icon, name);
        else if ((type == BlurbIconType.BingoCondition ? _bingoAnimation : type == BlurbIconType.Helper ? _helperAnimation : null) is { } figure)
            figure.play(name, AnimationSequenceSkeleton.PlayType.PlayLoop);
    }

    static IEnumerable<StringLocalized> Lines(IEnumerable<string> keys) => keys.Select(static key => new StringLocalized(key));

    /// <summary>Forgets all that he had to say, and tells nobody.</summary>
    void Forget()
    {
        _blurbs.Clear();
        _activeBlurb?.Forget();
        _activeBlurb = null;
        disableAllblurbs();
        toState<StateIdle>();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        toState<StateIdle>();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        tryPlayNextBlurb();
    }

    /// <summary>Who waits for the end of a line need not wait for him to come back.</summary>
    protected override void OnDisable()
    {
        if (!Object.IsDestroyed)
            disableAllblurbs();
    }

    protected override void Update()
    {
        base.Update();
        bool speaks = Array.Exists(Bubbles, static bubble => bubble.typewriter.isTyping);
        if (speaks == _speaks)
            return;
        _speaks = speaks;
        if (speaks)
            _sequenceSkeleton.skeleton.Play("speak", loop: true, MouthLayer);
        else
            _sequenceSkeleton.skeleton.Stop(MouthLayer);
    }

    public sealed class StateIdle : MonoState<SharedMascot>;

    public sealed class StateDialog : MonoState<SharedMascot>;
}
