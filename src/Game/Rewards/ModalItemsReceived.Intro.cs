using System.Numerics;

namespace Ridar;

public partial class ModalItemsReceived
{
    const string SUPER_MIR_ANIM_INTRO = "intro", SUPER_MIR_ANIM_IDLE = "idle";
    const float SuperIntroDelay = 0.3f, SuperItemsDelay = 0.6f, NextItem = 0.08f;

    [Field] bool _playOnAwake = true;
    [Field] Sound? _introAnimationSfx, _currencyTweenSfx;

    /// <summary>How far above its place the title starts, and how long it takes.</summary>
    [Field] float _titleTransformOffPosition = 300, _titleTweenDuration = 0.5f;
    [Field] float _introDuration = 0.5f;
    [Field] AnimationEase _tokenEase = AnimationEase.EaseOutElasticSoft;

    /// <summary>The light behind it all, which grows.</summary>
    [Field] SceneObject? _godRaysParent;
    [Field] float _burstDuration = 0.4f;
    [Field] AnimationEase _burstEase = AnimationEase.EaseOutElasticSoft;

    /// <summary>Plays when things appear.</summary>
    [Field] Particles? _startingBurst;

    /// <summary>Until they are taken.</summary>
    [Field] List<Particles> _hoveringSparkles = [];

    /// <summary>Frames the window of great prizes, in place of the mascot, and goes with the light.</summary>
    [Field] AnimationSequenceSkeleton? _superMIRAnimation;

    string _introSfxPath = "";
    Sequence _introSequence;

    /// <summary>A sound in place of the template's.</summary>
    public void setIntroSfx(string path) => _introSfxPath = path;

    /// <summary>Whether it begins by itself, or waits unseen for <see cref="play"/>.</summary>
    public void setPlayOnAwake(bool playOnAwake) => _playOnAwake = playOnAwake;

    public void play()
    {
        if (blocker?.blocker is { } shade)
            shade.Active = true;
        rootCanvasGroup.Alpha = 1;
        PlayAnimation();
    }

    void Hide()
    {
        if (blocker?.blocker is { } shade)
            shade.Active = false;
        rootCanvasGroup.Alpha = 0;
    }

    void PlayAnimation()
    {
        if (_introSfxPath.Length > 0)
            SoundPlayer.PlaySound(_introSfxPath);
        else
            SoundPlayer.PlaySoundClip(_introAnimationSfx);

        SceneObject title = _titleCanvas.Object;
        Vector2 place = title.Offset;
        title.Offset += new Vector2(0, _titleTransformOffPosition);
        _introSequence = new Sequence().Owner(this).Append(title.OffsetTo(place, _titleTweenDuration).Ease(Ease.OutBack));
        if (_godRaysParent != null)
        {
            _godRaysParent.Scale = default;
            _introSequence.Insert(0, _godRaysParent.ScaleTo(1, _burstDuration).Ease(_burstEase));
        }
        if (_superMIRAnimation != null)
            _introSequence.Insert(SuperIntroDelay, new Sequence().Append(_superMIRAnimation.play(SUPER_MIR_ANIM_INTRO))
                .Append(() => _superMIRAnimation.skeleton.Play(SUPER_MIR_ANIM_IDLE, loop: true)));
        else
            MascotAppears();
        VipAppears();
        AnimateTokens(_superMIRAnimation == null ? 0 : SuperItemsDelay);
    }

    /// <summary>Things hop in one right after the other.</summary>
    void AnimateTokens(float delay)
    {
        foreach (SceneObject o in _itemsReceivedDisplay.payoutDisplay.chicklets)
        {
            VuzavoviMLToken item = o.Get<VuzavoviMLToken>()!;
            item.canvasGroup.Alpha = 0;
            _introSequence.Insert(delay, item.animateHopIn(_introDuration, _tokenEase)).Insert(delay, item.canvasGroup.FadeTo(1, 0.15f))
                .InsertSound(delay, "kit/pop", 0.6f, 1 + delay * 0.3f);
            delay += NextItem;
        }
        _introSequence.Insert(delay + _introDuration / 2, () =>
        {
            _startingBurst?.Restart();
            Helpers.PlayParticles(_hoveringSparkles);
        });
    }
}
