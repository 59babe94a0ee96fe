/*
 * Builds the sequences for turning earnings into tokens; it keeps no amounts itself, so each call
 * brings its own. animateIn shows the earnings and the bar, animateCurrencyEarned can raise the
 * number, animateToBar sends icons to the bar, animate fills it and announces the tokens, and
 * animateToTray sends those on to a target. Most changes happen in callbacks inside the sequences,
 * so they take effect when a sequence plays and not when it is built.
 */
namespace Ridar;

/// <summary>
/// Shows what a round has earned turning into tokens: it flies into a bar, and each time that the bar is full a token pops out. Who owns it
/// knows the amounts, and puts what these methods give into a sequence.
/// </summary>
public sealed class VuzavoviWexlinConversion : MonoVuzavovi
{
    /// <summary>
    /// Spent is an opacity, the one to which the earnings fade once they have flown off; Rise is
    /// how far the token label climbs.
    /// </summary>
    const float BurstTime = 0.5f, BurstInterval = 0.1f, FlashTime = 0.5f, ScaleTime = 0.25f, FillTime = 0.5f, Rise = 123, Spent = 0.45f;
    /// <summary>
    /// Limits the flying icons, not the amount: 40 earned still sends only 15.
    /// </summary>
    const int MostIcons = 15;

    [Field] Image _tokenIcon, _progressBar, _currencyImage, _glowImage;
    [Field] Group _tokenEarnedGroup, _currencyParentCanvas;
    [Field] SceneObject _tokenEarnedTransform, _currencyTweenPosition, _currencyParentTransform, _progressBarArea, _currencyParentArea;
    [Field] SceneObject? _contentTransform;
    [Field] PolishingTextTween? _textCurrencyEarned;
    [Field] Text? _textTokensEarned;
    [Field] Sound? _slideInSfx, _barFillSfx, _rewardEarnedSfx;
    [Field] Particles _pointsRecievedParticleSystem1, _pointsRecievedParticleSystem2, _sparkleFountain;
    [Field] Particles? _tokenGainedParticleEffect;
    [Field] Image? _tokenImage;

    protected override void OnCreate()
    {
        base.OnCreate();
        // Hides the token label, the earnings and the bar until animateIn and animate bring them
        // up.
        _tokenEarnedGroup.Alpha = 0;
        _progressBarArea.Scale = _currencyParentArea.Scale = default;
    }

    /// <summary>
    /// The amount is a fraction, where 1 is a full bar.
    /// </summary>
    public void setProgress(float amount) => _progressBar.Filled = amount;

    public void playParticleSystems()
    {
        _pointsRecievedParticleSystem1.Restart();
        _pointsRecievedParticleSystem2.Restart();
    }

    /// <summary>It comes in, with what was earned.</summary>
    public Sequence animateIn(int currencyEarned) => new Sequence().Owner(this).Append(() => ShowEarned(currencyEarned)).AppendSound(_slideInSfx)
        .Append(_currencyParentArea.ScaleTo(1, ScaleTime).Ease(Ease.InSine)).Insert(0.15f, _progressBarArea.ScaleTo(1, ScaleTime).Ease(Ease.InSine));

    /// <summary>What was earned grows, such as when it is doubled.</summary>
    public Sequence animateCurrencyEarned(int currencyEarned, Action? callback, float duration) => new Sequence().Owner(this).Append(playParticleSystems)
        .Append(() =>
        {
            _currencyImage.DOFlashWhite(FlashTime);
            // The number counts for the whole duration while the image swells and shrinks for 0.5
            // seconds. The wait after that covers the rest: a duration of 1 waits 0.5 more before
            // the callback, and one of 0.3 waits none, so the callback then comes after 0.5.
            _textCurrencyEarned?.setValue(currencyEarned, PolishingTextTween.AnimationMode.Always, duration: duration);
        })
        .Append(_currencyParentTransform.ScaleTo(1.25f, ScaleTime)).Append(_currencyParentTransform.ScaleTo(1, ScaleTime))
        .AppendInterval(Math.Max(0, duration - 2 * ScaleTime)).Append(callback);

    /// <summary>Fills the bar. However many tokens were earned, one pops out that says how many.</summary>
    /// <param name="gained">It is there.</param>
    public Sequence animate(float progressBefore, float progressNow, int tokensEarned, int currencyEarned, bool scaleOut, Action? gained)
    {
        Sequence sequence = new Sequence().Owner(this).Append(() =>
        {
            // Resets what an earlier run left behind, at the moment that this one starts to play.
            _tokenEarnedGroup.Alpha = 0;
            ShowEarned(currencyEarned);
            setProgress(progressBefore);
        }).AppendSound(_barFillSfx);
        // Without a token the bar moves straight to its new value, and gained is not called.
        if (tokensEarned == 0)
            sequence.Append(_progressBar.FillTo(progressNow, FillTime).Ease(Ease.OutSine));
        else
        {
            SceneObject label = _tokenEarnedTransform;
            // The bar fills up, drops to empty and fills again to the new value, once however many
            // tokens there are. From 0.6 to 0.2 with 3 tokens it runs 0.6 to 1, shows "+3", then
            // runs 0 to 0.2. At the end the label returns to its starting offset, ready for the
            // next run.
            sequence.Append(_progressBar.FillTo(1, FillTime).Ease(Ease.Linear)).AppendSound(_rewardEarnedSfx).Append(() =>
                {
                    setProgress(0);
                    _tokenEarnedGroup.Alpha = 1;
                    _textTokensEarned?.Value = $"+{Helpers.Number(tokensEarned)}";
                    _tokenImage?.DOFlashWhite(FlashTime);
                    _tokenGainedParticleEffect?.Restart();
                    // Called as the label appears, while the label still has to rise and the bar
                    // to refill.
                    gained?.Invoke();
                })
                .Append(label.OffsetYTo(Rise, 1)).Join(new Sequence().AppendInterval(0.5f).Append(_tokenEarnedGroup.FadeTo(0, ScaleTime)))
                .Join(_progressBar.FillTo(progressNow, FillTime).Ease(Ease.OutSine))
                .Append(() => label.Offset = default);
        }
        return scaleOut ? sequence.Append(animateScaleOut()) : sequence;
    }

    public Sequence animateScaleOut()
    {
        Sequence sequence = new Sequence().Owner(this);
        // Without content to shrink, the sequence is empty and can still be appended.
        return _contentTransform == null ? sequence : sequence.Append(_contentTransform.ScaleTo(0, ScaleTime).Ease(Ease.InSine));
    }

    /// <summary>
    /// The callback follows the flight of the icons. Their number is capped, so it says nothing
    /// exact about the tokens earned.
    /// </summary>
    public Sequence animateToTray(object target, int tokensEarned, Action? callback) =>
        ABAnimation.BurstArc(new Sequence().Owner(this), _tokenIcon.Picture, _tokenEarnedTransform, target, Math.Min(tokensEarned, MostIcons),
            BurstTime, BurstInterval).Append(callback);

    /// <summary>What was earned flies into the bar, and pales in its place.</summary>
    public Sequence animateToBar(int amount) => new Sequence().Owner(this).Append(() =>
    {
        // The burst is a sequence of its own, started from this callback. The returned sequence
        // does not wait for it and goes on at once with the fade.
        playParticleSystems();
        _sparkleFountain.Stop();
        ABAnimation.BurstArc(new Sequence().Owner(this), _currencyImage.Picture, _currencyParentTransform, _currencyTweenPosition,
            Math.Min(amount, MostIcons), BurstTime, BurstInterval);
    }).Append(_currencyParentCanvas.FadeTo(Spent, FlashTime)).Join(_glowImage.FadeTo(0, FlashTime));

    /// <summary>
    /// Sets the number without counting up; where there is no such text, nothing happens.
    /// </summary>
    void ShowEarned(int amount) => _textCurrencyEarned?.setValue(amount, PolishingTextTween.AnimationMode.Never);
}
