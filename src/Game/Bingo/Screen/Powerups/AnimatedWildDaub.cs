/*
 * Plays the wild daub in three stages: a white flash that dims the groups around the cards, a
 * countdown, and a fade back that ends by switching the object off. animateWildDaubStart runs
 * flash and countdown together, while the tutorial route plays animateWildDaubFtue first and
 * starts the clock only in continueWildDaubFtue. _start holds the current main sequence and
 * _ticking the tick sound, and animateWildDaubEnd settles both.
 */
namespace Ridar;

/// <summary>While players may daub any one cell: the room dims around the cards, and their time runs out behind them.</summary>
public sealed class AnimatedWildDaub : Component
{
    const float FlashIn = 0.2f, FadeTime = 0.6f, TitleTime = 0.8f, ShakeTime = 0.4f, ClockTime = 5, Tick = 0.5f;

    [Field] SceneObject _wildDaubTitle;
    [Field] Group _whiteBackground, _backgroundGroup;

    /// <summary>As high as there is time left.</summary>
    [Field] SceneObject _wildDaubBackground;
    [Field] RigPlayer _clock;
    [Field] List<Particles> _wildDaubParticles = [];
    [Field] List<Group> _fadeOutGroups = [];
    [Field] float _fadeGroupAmount = 0.15f;

    Sequence _start, _ticking;

    /// <summary>
    /// Half of both widths puts the title just past the edge: 1000 and 400 give 700. It enters from
    /// there and leaves to -700.
    /// </summary>
    float TitleStart => (Object.Size.X + _wildDaubTitle.Size.X) / 2;

    protected override void Start() => _whiteBackground.Alpha = _backgroundGroup.Alpha = 0;

    protected override void OnEnable() => _clock.Object.Active = true;

    protected override void OnDisable() => _clock.Object.Active = false;

    public void animateWildDaubStart(float duration)
    {
        animateTitle();
        ShowGround().Insert(0, CountDown(duration));
    }

    /// <summary>The title stays in the middle until Ridar has explained it.</summary>
    public Sequence animateWildDaubFtue()
    {
        PlaceTitle();
        return ShowGround().Insert(0, _wildDaubTitle.OffsetXTo(0, TitleTime).Ease(Ease.OutSine)).Insert(TitleTime, ShakeTitle());
    }

    public void continueWildDaubFtue(float duration)
    {
        // Jumps the opening to its end before its handle is replaced, so the flash and dimming
        // aren't left halfway.
        _start.Complete();
        _start = new Sequence().Owner(this).Append(LeaveTitle()).Insert(0, CountDown(duration));
    }

    void animateTitle()
    {
        PlaceTitle();
        // Owned by the title, not by this component, so that PlaceTitle can stop it without
        // touching the rest.
        new Sequence().Owner(_wildDaubTitle).Append(_wildDaubTitle.OffsetXTo(0, TitleTime).Ease(Ease.OutSine)).Append(ShakeTitle()).Append(LeaveTitle());
    }

    void PlaceTitle()
    {
        Tweens.Kill(_wildDaubTitle);
        _wildDaubTitle.Offset = _wildDaubTitle.Offset with { X = TitleStart };
    }

    Tween ShakeTitle() => _wildDaubTitle.ShakePosition(new(10, 10, 0), ShakeTime);

    Tween LeaveTitle() => _wildDaubTitle.OffsetXTo(-TitleStart, TitleTime).Ease(Ease.InCubic);

    Sequence ShowGround()
    {
        _start.Kill();
        // The last countdown shrank the height to 0, so it is restored before each showing.
        _wildDaubBackground.Scale = new(1);
        _clock.Speed = 1;
        _clock.Play("start", mix: 0);
        return _start = new Sequence().Owner(this).Append(_whiteBackground.FadeTo(1, FlashIn)).Append(() => toggleParticles(true))
            .Append(_whiteBackground.FadeTo(0, FadeTime)).Join(fadeCanvasGroups(_fadeGroupAmount)).Join(_backgroundGroup.FadeTo(1, FadeTime));
    }

    Sequence CountDown(float duration) => new Sequence().Append(() =>
    {
        // The speed stretches the clock to the time given: 10 seconds play at 0.5, 5 at 1.
        _clock.Speed = ClockTime / duration;
        _clock.Play("countdown");
        // 10 seconds give 20 ticks, and a remainder is cut off, so 5.3 gives 10. The loop runs
        // outside _start and has to be killed by itself.
        _ticking = new Sequence().Owner(this).AppendSound("kit/tick").AppendInterval(Tick).Loops((int)(duration / Tick));
    }).Append(_wildDaubBackground.ScaleYTo(0, duration).Ease(Ease.Linear));

    Sequence fadeCanvasGroups(float amount)
    {
        var sequence = new Sequence();
        foreach (Group group in _fadeOutGroups)
            sequence.Join(group.FadeTo(amount, FadeTime));
        return sequence;
    }

    void toggleParticles(bool activate)
    {
        foreach (Particles particles in _wildDaubParticles)
            if (activate)
                particles.Restart();
            else
                particles.Stop();
    }

    public void animateWildDaubEnd()
    {
        _start.Complete();
        _ticking.Kill();
        _clock.Speed = 1;
        _clock.Play("end");
        // The object goes inactive only after the fade, when the groups are back at full alpha.
        new Sequence().Owner(this).Append(_backgroundGroup.FadeTo(0, FadeTime)).Join(fadeCanvasGroups(1)).Append(() =>
        {
            toggleParticles(false);
            _whiteBackground.Alpha = 0;
            Object.Active = false;
        });
    }
}
