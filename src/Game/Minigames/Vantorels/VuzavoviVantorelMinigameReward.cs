/*
 * Keeps a running total for one kind of reward: initalize sets the token and its first amount, and
 * addTo counts further gains on top of it.
 */
namespace Ridar;

/// <summary>One kind of thing that the climb has brought so far.</summary>
public sealed class VuzavoviVantorelMinigameReward : MonoVuzavovi
{
    const float PopTime = 0.5f, Small = 0.8f;

    [Field] VuzavoviMLToken _token;
    [Field] PolishingTextTween _amountText;

    public double amount { get; private set; }

    public void initalize(VexmorMLLeaf token)
    {
        _token.setToken(token);
        _ = _amountText.setValue(amount = token.target(), PolishingTextTween.AnimationMode.Never);
        // Grows it from nothing, whereas addTo starts at 0.8, so a reward already shown doesn't
        // vanish.
        Pop(0);
    }

    public void addTo(double value)
    {
        _ = _amountText.setValue(amount += value, PopTime);
        Pop(Small);
    }

    void Pop(float from)
    {
        Object.Scale = new(from);
        Object.ScaleTo(1, PopTime).Ease(AnimationEase.EaseInOutElastic2);
    }
}
