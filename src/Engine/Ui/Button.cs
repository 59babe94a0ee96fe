namespace Engine;

/// <summary>Calls somebody when it is clicked or tapped.</summary>
public class Button : Control, IPointerClick, IClickable
{
    double _clickedAt = double.NegativeInfinity;

    public event Action? Clicked;

    /// <summary>A click that follows another one sooner is a slip of the finger.</summary>
    [Field] public float Pause { get; set; } = 0.15f;

    public virtual void OnPointerClick(Pointer pointer)
    {
        if (Heeds(pointer))
            Click();
    }

    /// <summary>What a click does.</summary>
    protected void Click()
    {
        if (Clock.Real - _clickedAt < Pause)
            return;
        _clickedAt = Clock.Real;
        TellAnyClicked();
        OnClick();
    }

    protected virtual void OnClick() => Clicked?.Invoke();
}
