namespace Ridar;

/// <summary>An offer in the lobby: its picture, and how long it lasts.</summary>
public sealed class VuzavoviCarouselItem : MonoVuzavovi
{
    [Field] Image _icon;
    [Field] SceneObject _timeRemainingArea;
    [Field] Text _timeRemainingText;

    TickingTimer? _t;
    int _endTime;

    public event Action<VuzavoviCarouselItem>? onTapped;

    public void initialize(object? sprite) => Helpers.SetContent(_icon, sprite);

    /// <summary>0 for an offer that stays.</summary>
    public void setEndTime(int endTime)
    {
        _endTime = endTime;
        _t?.dispose();
        _t = endTime > 0 ? new(1, updateTimeRemaining) : null;
        updateTimeRemaining();
    }

    void updateTimeRemaining()
    {
        int left = _endTime - ServerTime.Now;
        _timeRemainingArea.Active = left >= 1;
        if (left >= 1)
            _timeRemainingText.SetTextProperties(Helpers.TimeToHuman(left));
    }

    public void tapMe() => onTapped?.Invoke(this);

    protected override void OnDestroy()
    {
        _t?.dispose();
        base.OnDestroy();
    }
}
