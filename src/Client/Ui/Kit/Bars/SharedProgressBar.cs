namespace Ridar;

/// <summary>A bar that grows within its frame and keeps its round ends, since its picture is a sliced one.</summary>
public sealed class SharedProgressBar : Component
{
    /// <summary>As large as the full bar. Where it grows from stands on it too.</summary>
    [Field] Image _bar;
    [Field] Text? _text;

    readonly LatestTween _fills = new();
    float _fillAmount;

    /// <summary>From 0 to 1.</summary>
    [Field]
    public float fillAmount
    {
        get => _fillAmount;
        set
        {
            Show(value);
            _fills.Stop(null);
        }
    }

    public Tween DOFillAmount(float endValue, float duration) =>
        _fills.Run(Tween.To(this, static bar => bar._fillAmount, static (bar, fill) => bar.Show(fill), endValue, duration), null);

    /// <summary>An empty text takes the label away.</summary>
    public void setText(string text)
    {
        if (_text == null)
        {
            Log.Error($"Calling set text on progress bar {Object.Name} that does not have a text object seralized on it.");
            return;
        }
        _text.Object.Active = text.Length > 0;
        _text.SetTextProperties(text);
    }

    void Show(float fill)
    {
        _fillAmount = Math.Clamp(fill, 0, 1);
        if (IsRunning)
            _bar.Filled = _fillAmount;
    }

    protected override void OnEnable() => _bar.Filled = _fillAmount;
}
