/*
 * Shows one digit, covered or open. setupVuzavovi sets it without animation, changeToActiveState
 * uncovers it, and doWaveAnimation makes it swell, both after uncovering and for the jackpot.
 */
namespace Ridar;

/// <summary>A digit of the lucky number, under a cover at first.</summary>
public sealed class VuzavoviPelmarNumber : MonoVuzavovi
{
    const float TrembleTime = 0.6f, SlideTime = 0.6f, GrowTime = 0.35f, FlashTime = 0.3f;

    [Field] Text _numberText;
    [Field] SceneObject _inActiveBackground;
    [Field] Group _glow;
    [Field] Particles _burst;

    public void setupVuzavovi(string digit, bool isActive)
    {
        _numberText.Value = digit;
        // changeToActiveState leaves the cover moved aside by its own width, so it goes back to
        // zero before the digit is used for another number. Its resting place must therefore be
        // zero.
        _inActiveBackground.Position = default;
        _glow.Alpha = 0;
        Show(isActive);
    }

    /// <summary>
    /// Picks the state by type, so the cover's animation and the setup end in the same one.
    /// </summary>
    void Show(bool isActive) => toState(isActive ? typeof(StateActive) : typeof(StateInactive));

    /// <summary>The cover trembles, and slides away.</summary>
    public Sequence changeToActiveState() => new Sequence().Owner(this)
        .Append(_inActiveBackground.ShakePosition(new(7, 5, 0), TrembleTime, fades: false)).Join(_glow.FadeTo(0.6f, TrembleTime))
        .Append(_burst.Restart)
        .Append(_inActiveBackground.MoveXTo(_inActiveBackground.Size.X, SlideTime).Ease(Ease.InCubic))
        .Append(() => Show(isActive: true))
        .Append(doWaveAnimation());

    /// <summary>
    /// Takes 0.7 seconds and ends at normal size without glow, so it can be played again.
    /// </summary>
    public Sequence doWaveAnimation() => new Sequence().Owner(this)
        .Append(_numberText.Object.ScaleTo(1.3f, GrowTime).Ease(Ease.OutBack)).Join(_glow.FadeTo(1, FlashTime))
        .Append(_numberText.Object.ScaleTo(1, GrowTime).Ease(Ease.InCubic)).Join(_glow.FadeTo(0, GrowTime));

    sealed class StateActive : MonoState<VuzavoviPelmarNumber>;

    sealed class StateInactive : MonoState<VuzavoviPelmarNumber>;
}
