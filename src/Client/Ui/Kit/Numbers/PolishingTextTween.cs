namespace Ridar;

/// <summary>
/// A number on a text that counts to each new value. It can also follow a rule: <c>&lt;_vexmorMLSourceString ml='[[…]]'/&gt;</c>.
/// </summary>
public sealed class PolishingTextTween : Component, ITieInReceiver, ILocalized
{
    /// <summary>The first value shows at once, and all others are counted to; or none is, or all are.</summary>
    public enum AnimationMode { Default = 0, Never = 1, Always = 2 }

    const float FadeTime = 0.25f;

    /// <summary>Where it shows; otherwise on the text or text field beside it.</summary>
    [Field] Text? _text;

    /// <summary>Counts to the first value too.</summary>
    [Field] bool _tweenFirst;
    [Field] float _duration = 0.25f;
    [Field] Ease _ease = Ease.Linear;
    [Field] int _decimalPlaces;
    [Field] bool _thousandSeparator = true;

    /// <summary>It counts hundredths.</summary>
    [Field] bool _isPercent;

    /// <summary>1.5M in place of 1,500,000.</summary>
    [Field] bool _numberToHuman;
    [Field] string _prefix = "", _suffix = "";
    [Field] VexmorMLString? _vexmorMLSourceString;
    [Field] bool _vxmListenForChanges = true;

    /// <summary>The group that it is in fades out at 0.</summary>
    [Field] bool _hideCanvasGroupIfZero;
    [Field] bool _updateOnEnable = true;

    readonly LatestTween _counts = new();
    double _value;
    float _offset;
    bool _firstSet, _started, _hiddenCanvasGroup;
    VexmorMLNode? _vexmorMLSource, _vxm;
    Tween _tween;

    /// <summary>What it shows now, on its way to the last value that was set.</summary>
    public double value { get => _value; set => setValue(value); }

    /// <summary>Seconds for each count, unless it says otherwise.</summary>
    public float duration { get => _duration; set => _duration = value; }

    /// <summary>Added to what is seen, not to the value.</summary>
    public float offset
    {
        get => _offset;
        set
        {
            _offset = value;
            update();
        }
    }

    public Text? textMesh => _text ??= Get<Text>();

    public bool vxmAutoUpdate => _vxmListenForChanges;

    /// <summary>The rule whose progress it shows from now on.</summary>
    public VexmorMLNode vxm
    {
        set
        {
            _vxm?.dispose();
            _vxm = value;
            value.activateEvents(0);
            value.onProgress += vxmProgress;
            updateVxmValue();
        }
    }

    /// <summary>
    /// Shows another value, and calls back when it is there. What it gives can be put into a sequence, and then counts when its
    /// time comes; it is none when the value shows already.
    /// </summary>
    public Tween setValue(double d, AnimationMode animationMode = AnimationMode.Default, Action? callback = null, float? duration = null)
    {
        if (!Exists(this))
        {
            Log.Warning("Set value called on a destroyed Polishing Text Tween!");
            return default;
        }
        bool counts = animationMode == AnimationMode.Always || animationMode == AnimationMode.Default && (_firstSet || _tweenFirst);
        _firstSet = true;
        if (counts)
            return _tween = _counts.Run(Tween.To(this, static counter => counter._value, static (counter, value) => counter.Show(value), d, duration ?? _duration)
                .Ease(_ease), callback);
        Show(d);
        _counts.Stop(callback);
        return _tween;
    }

    public Tween setValue(double d, float duration, Action? callback = null) => setValue(d, AnimationMode.Default, callback, duration);

    /// <summary>The rule that it follows from its start on.</summary>
    public void setMLSource(string ml) => setMLSource(VexmorML.Make(ml));

    public void setMLSource(VexmorMLNode rule)
    {
        _vexmorMLSource = rule;
        if (_started)
            Follow();
    }

    public void vxmAutoUpdateOn()
    {
        _vxmListenForChanges = true;
        updateVxmValue();
    }

    public void vxmAutoUpdateOff() => _vxmListenForChanges = false;

    public void updateVxmValue(Action? callback = null)
    {
        if (_vxm != null)
            setValue(_vxm.progressHuman(), callback: callback);
        else
            callback?.Invoke();
    }

    /// <summary>Shows something else until the value is drawn again.</summary>
    public void overrideText(string text) => Write(text);

    /// <summary>What stands before and behind the number when it is drawn next.</summary>
    public void setText(string prefix, string suffix) => (_prefix, _suffix) = (prefix, suffix);

    /// <summary>A number, or a rule as data writes it.</summary>
    public void process(object? value)
    {
        switch (value)
        {
            case Map map when map.TryGetValue("_ml_source", out object? source): setMLSource(VexmorML.Make(source as List<object?> ?? [])); break;
            case Map token: setMLSource(VexmorML.Make(new List<object?> { token })); break;
            case List<object?> tokens: setMLSource(VexmorML.Make(tokens)); break;
            default: setValue(Values.Double(value)); break;
        }
    }

    /// <summary>Languages write numbers differently.</summary>
    public void updateLanguage()
    {
        if (_firstSet)
            update();
    }

    /// <summary>Draws the value again.</summary>
    public void update()
    {
        if (!Exists(this))
            return;
        Write(format(_value + _offset));
        if (_hideCanvasGroupIfZero && Object.IsLive)
            HideAtZero(FadeTime);
    }

    public string format(double d) => _prefix + (_numberToHuman ? Helpers.NumberToHuman(d)
        : d.ToString($"{(_thousandSeparator ? 'N' : 'F')}{_decimalPlaces}", Localizations2.Numbers)) + (_isPercent ? Localizations2.Numbers.PercentSymbol : "") + _suffix;

    void Show(double value)
    {
        _value = value;
        update();
    }

    void Write(string text)
    {
        if (textMesh is { } label)
            label.SetTextProperties(text);
        else if (Get<TextField>() is { } field)
            field.Value = text;
    }

    /// <summary>A value below 0 leaves the group as it is.</summary>
    void HideAtZero(float seconds)
    {
        double shown = _value + _offset;
        if (_hiddenCanvasGroup ? shown <= 0 : shown != 0)
            return;
        _hiddenCanvasGroup = !_hiddenCanvasGroup;
        Tween fade = Object.GetAbove<Group>()?.FadeTo(_hiddenCanvasGroup ? 0 : 1, seconds) ?? default;
        if (seconds == 0)
            fade.Complete();
    }

    void vxmProgress(VexmorML rule)
    {
        if (_vxmListenForChanges)
            updateVxmValue();
    }

    void Follow()
    {
        if (_vexmorMLSource == null)
            return;
        if (_vxmListenForChanges)
            vxm = _vexmorMLSource;
        else
            _vxm = _vexmorMLSource;
    }

    protected override void OnEnable()
    {
        if (_updateOnEnable && (_started || _firstSet))
            update();
    }

    protected override void Start()
    {
        _started = true;
        if (_hideCanvasGroupIfZero)
            HideAtZero(0);
        if (VexmorML.HasVexmorMLContent(_vexmorMLSourceString?.ml))
            _vexmorMLSource ??= _vexmorMLSourceString!.render();
        Follow();
    }

    protected override void OnDestroy()
    {
        _vxm?.dispose();
        if (_vexmorMLSource != _vxm)
            _vexmorMLSource?.dispose();
    }
}
