namespace Ridar;

public sealed partial class VuzavoviMLToken
{
    const float HopHeight = 60, FlashTime = 0.2f, LeaveTime = 0.15f;

    bool _hasLeft;

    /// <summary>
    /// Copies of the icon fly to where the thing is counted. What is under way ends with this object.
    /// </summary>
    /// <param name="onFirstIconHit">The first has landed; gets for how long the others will.</param>
    /// <param name="disableOrigin">It is gone from here.</param>
    /// <param name="atobOverride">The name of a receiver, in place of the thing's own.</param>
    /// <param name="atobReceiverList">Who may take it; without any, everybody.</param>
    public Sequence atob(SceneObject? parent = null, Action<float>? onFirstIconHit = null, Action? flowCompletedCallback = null, bool skipAnimation = false, float duration = 0.6f,
        bool disableOrigin = false, int maxIcons = 5, float radius = 85, float offset = 5, float interval = 0.1f, string atobOverride = "",
        IReadOnlyList<AtoBReceiverAnimator>? atobReceiverList = null)
    {
        if (skipAnimation)
            flowCompletedCallback?.Invoke();
        string name = atobOverride.Length > 0 ? atobOverride : Helpers.GetReceiver(token);
        AtoBReceiverAnimator? receiver = AtoBReceiverAnimator.findReceiver(name, atobReceiverList);
        int icons = (int)Math.Clamp(Math.Ceiling(amount), 0, maxIcons);
        object? art = _icon.Enabled ? _icon.Picture : _icon.Object; // what data shows there may be more than a picture
        Sequence flight = new Sequence().Owner(this);
        ABAnimation.BurstArc(flight, art, _icon.Object, (object?)receiver?.receiverTransform ?? name, icons, duration, interval, 1, radius, offset, parent,
            ABAnimation.Ringing(), () =>
        {
            onFirstIconHit?.Invoke(interval * icons);
            if (Exists(receiver))
                receiver.animate();
        });
        if (disableOrigin)
        {
            atobed = true;
            flight.Prepend(Leave);
        }
        return flight.Append(skipAnimation ? null : flowCompletedCallback);
    }

    /// <summary>Rises and fades.</summary>
    public Sequence oneUp(float xOffset = 0, float yOffset = 50, float duration = 1, SceneObject? parent = null, bool disableOrigin = false, bool whiteOutImage = true,
        Action? onComplete = null)
    {
        Sequence rising = ABAnimationZEMB.oneUp(_icon.Object, token.data.GetValueForKey("hideAmount", false) ? null : _amountText.Object, xOffset, yOffset, duration, parent,
            whiteOutImage, onComplete).Owner(this);
        if (disableOrigin)
        {
            atobed = true;
            rising.Prepend(Leave);
        }
        return rising;
    }

    public Sequence animateIn() => new Sequence().Owner(this).Append(canvasGroup.FadeTo(1, 0.5f));

    public Sequence animateOut() => new Sequence().Owner(this).Append(canvasGroup.FadeTo(0, 0.5f));

    public void animateInAmountText() => _amountCanvas?.FadeTo(1, 0.25f).Owner(this);

    /// <summary>Grows out of nothing with a hop and lights up; then the amount shows.</summary>
    public Sequence animateHopIn(float duration, AnimationEase ease)
    {
        SceneObject o = _icon.Object;
        float scale = o.Scale.X;
        _amountText.Color = _amountText.Color.WithAlpha(0);
        o.Scale = new(0);
        return new Sequence().Owner(this)
            .Append(o.ScaleTo(scale, duration).Ease(ease))
            .Join(o.JumpTo(o.Position, HopHeight, duration).Ease(Ease.OutSine))
            .Insert(duration / 3, _amountText.FadeTo(1, FlashTime))
            .Insert(duration / 3, _icon.DOFlashWhite(FlashTime));
    }

    /// <summary>Swells and lights up, as what has just given its all.</summary>
    public Sequence onBurstReaction() => new Sequence().Owner(this)
        .Append(_icon.DOFadeToWhite(1, 0.25f)).Join(_icon.Object.ScaleTo(1.2f, 0.25f).Ease(AnimationEase.EaseOutElastic))
        .Append(() => _claimBurstParticles?.Restart())
        .Append(_icon.DOFadeToWhite(0, 0.25f)).Join(_icon.Object.ScaleTo(1, 0.25f).Ease(Ease.OutBack));

    /// <summary>Hops in here, and then into the target.</summary>
    public Sequence currencyHop(SceneObject target, float tweenDuration = 0.8f, float scale = 0.8f, float scaleDuration = 0.2f) => animateHopIn(0.5f, AnimationEase.EaseOut)
        .Append(Object.ScaleTo(0.65f, 0.4f).Ease(AnimationEase.EaseInOut1))
        .Append(Object.MoveTo(new(0, -30, 0), 0.4f).Relative().Ease(AnimationEase.EaseInOut1))
        .Append(ABAnimationZEMB.hopInto(Object, target, tweenDuration, scale, scaleDuration));

    void Leave()
    {
        _hasLeft = true;
        _icon.Object.Active = false;
        canvasGroup.FadeTo(0, LeaveTime).Owner(this);
    }

    /// <summary>What has flown away once can show another thing.</summary>
    void Return()
    {
        if (!_hasLeft)
            return;
        _hasLeft = false;
        Tweens.Kill(this);
        _icon.Object.Active = true;
        canvasGroup.Alpha = 1;
    }
}
