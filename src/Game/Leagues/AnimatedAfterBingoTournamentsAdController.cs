namespace Ridar;

/// <summary>Offers for some seconds to double the tags of a round for an advertisement.</summary>
public sealed class AnimatedAfterBingoTournamentsAdController : Component
{
    const float PulseSize = 0.95f, PulseTime = 1;

    [Field] Image _buttonFillTag;
    [Field] Button _tagButton;
    [Field] Sound? _timeDownAnimationSfx;

    TaskCompletionSource<bool>? _answer;
    Sequence _fillSequence;
    Tween _pulse;

    /// <summary>True when the player wants to watch; false when they don't, or the time is over.</summary>
    public Task<bool> Ask(float seconds)
    {
        _answer = new();
        Object.Active = true;
        _buttonFillTag.Filled = 1;
        _pulse = _tagButton.Object.ScaleTo(PulseSize, PulseTime / 2).Ease(Ease.InOutSine).Loops(-1, LoopKind.YoYo).Owner(this);
        _fillSequence = new Sequence().Owner(this).Append(_buttonFillTag.FillTo(0, seconds).Ease(Ease.Linear))
            .InsertSound(seconds / 2, _timeDownAnimationSfx).Append(() => End(false));
        return _answer.Task;
    }

    public void tapPlayAd() => End(true);

    public void tapSkipAd() => End(false);

    void End(bool watches)
    {
        _fillSequence.Kill();
        _pulse.Kill();
        Object.Active = false;
        _answer?.TrySetResult(watches);
    }

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        _answer?.TrySetResult(false);
    }
}
