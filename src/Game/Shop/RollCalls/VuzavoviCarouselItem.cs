namespace Ridar;

/// <summary>An offer in the lobby: its picture, and how long it lasts.</summary>
public sealed class VuzavoviCarouselItem : MonoVuzavovi
{
    [Field] Image _icon;
    [Field] SceneObject _timeRemainingArea;
    [Field] Countdown _timeRemaining;

    public event Action<VuzavoviCarouselItem>? onTapped;

    public void initialize(object? sprite) => Helpers.SetContent(_icon, sprite);

    /// <summary>0 for an offer that stays.</summary>
    public void setEndTime(int endTime)
    {
        _timeRemainingArea.Active = endTime > ServerTime.Now;
        _timeRemaining.countTo(endTime, () => _timeRemainingArea.Active = false);
    }

    public void tapMe() => onTapped?.Invoke(this);
}
