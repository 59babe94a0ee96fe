namespace Ridar;

/// <summary>A button that shows its state on the whole <see cref="MultiImageTarget"/> beside it.</summary>
public class ButtonMultiTarget : Button
{
    const float FadeDuration = 0.1f;

    protected override void ShowState(bool atOnce)
    {
        base.ShowState(atOnce);
        Get<MultiImageTarget>()?.show(State, atOnce ? 0 : FadeDuration);
    }
}
