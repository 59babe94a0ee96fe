using System.Numerics;

namespace Ridar;

/// <summary>
/// A badge hops in, shakes, and bursts into what the player has become; then a tap leads on. Windows that celebrate such a step add
/// their own to <see cref="BadgeUp"/> and <see cref="Leave"/>.
/// </summary>
public abstract class ModalBadgeUp : MonoModal
{
    /// <summary>Seconds until the badge bursts.</summary>
    protected const float Burst = 1;

    const float Half = 0.5f, Quarter = 0.25f, HopHeight = 60, ShakeStrength = 20, PulseScale = 0.9f;

    [Field] protected Text _titleText;
    [Field] Text _tapToContinueText;

    /// <summary>Takes the tap, wherever that is.</summary>
    [Field] SceneObject _tapToContinueButton;

    /// <summary>Lights up with the burst.</summary>
    [Field] Image _backgroundGradient;
    [Field] List<Particles> _onBurstParticles;
    [Field] Sound? _introSound;

    Tween _claimTextPulse;

    protected abstract Image Badge { get; }

    public override void make()
    {
        base.make();
        _tapToContinueButton.Active = false;
        Badge.Object.Scale = _tapToContinueText.Object.Scale = default;
        Fade(_titleText, _backgroundGradient);
    }

    public void tapContinue()
    {
        _tapToContinueButton.Active = false;
        _claimTextPulse.Kill();
        Leave().Append(close);
    }

    /// <summary>The back key leads on too, as soon as a tap does.</summary>
    protected override void processInput()
    {
        if (_tapToContinueButton.Active)
            tapContinue();
    }

    protected static void Fade(params ReadOnlySpan<Graphic> graphics)
    {
        foreach (Graphic graphic in graphics)
            graphic.Color = graphic.Color.WithAlpha(0);
    }

    /// <param name="change">Makes the badge another one, while nobody can see it for light.</param>
    protected Sequence BadgeUp(Action change)
    {
        SceneObject badge = Badge.Object;
        return new Sequence().Owner(this)
            .AppendSound(_introSound)
            .Append(badge.ScaleTo(1, Half).Ease(AnimationEase.EaseOut))
            .Join(new Sequence().Append(Rise(HopHeight)).Append(Rise(-HopHeight)).Ease(Ease.OutBounce))
            .Append(badge.ShakePosition(new(ShakeStrength, ShakeStrength, 0), Half))
            .Join(Badge.DOFadeToWhite(1, Half))
            .Join(new Sequence().Append(badge.ScaleTo(1.5f, Quarter)).Append(badge.ScaleTo(0.25f, Quarter)).Ease(Ease.InSine))
            .Append(() =>
            {
                change();
                Helpers.PlayParticles(_onBurstParticles);
                _titleText.Color = _titleText.Color.WithAlpha(1);
                _titleText.Get<VertexWordAnimationCurve>()?.playAnimation();
            })
            .Append(new Sequence().Append(badge.ScaleTo(1.25f, Quarter)).Append(badge.ScaleTo(0.75f, Quarter)).Append(badge.ScaleTo(1, Quarter)).Ease(Ease.OutBounce))
            .Join(Badge.DOFadeToWhite(0, Half))
            .Join(new Sequence().Append(_backgroundGradient.FadeTo(1, Quarter)).Append(_backgroundGradient.FadeTo(0, Quarter)));

        Tween Rise(float height) => badge.MoveTo(new(0, height, 0), Quarter).Relative();
    }

    /// <summary>The last step: from now on a tap leads on.</summary>
    protected Sequence Invite()
    {
        SceneObject text = _tapToContinueText.Object;
        Fade(_tapToContinueText);
        return new Sequence().Append(text.ScaleTo(1, Half)).Join(_tapToContinueText.FadeTo(1, Half).Ease(AnimationEase.EaseIn1)).Append(() =>
        {
            _claimTextPulse = text.ScaleTo(PulseScale, Half).Ease(Ease.InOutSine).Loops(-1, LoopKind.YoYo);
            _tapToContinueButton.Active = true;
        });
    }

    /// <summary>All that is there fades, and what lies behind comes back.</summary>
    protected abstract Sequence Leave();

    protected Sequence Leave(float seconds)
    {
        foreach (Particles burst in _onBurstParticles)
            burst.Stop();
        Sequence leaving = new Sequence().Owner(this)
            .Append(_tapToContinueText.Object.ScaleTo(0, seconds).Ease(Ease.InBack)).Join(_tapToContinueText.FadeTo(0, seconds).Ease(AnimationEase.EaseIn1))
            .Join(Badge.FadeTo(0, seconds)).Join(_titleText.FadeTo(0, seconds));
        return blocker == null ? leaving : leaving.Join(blocker.fadeBlocker(seconds));
    }

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }
}
