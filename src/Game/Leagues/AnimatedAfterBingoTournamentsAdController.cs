namespace Ridar;

/// <summary>Offers for some seconds to double the tags of a round for an advertisement.</summary>
public sealed class AnimatedAfterBingoTournamentsAdController : Component
{
    const float PulseSize = 0.95f, PulseTime = 1, FlashOn = 0.3f, FlashOff = 0.5f;

    /// <summary>The time that is left, and the same in another colour, which flashes over it when half of it is gone.</summary>
    [Field] Image _buttonFillTag, _buttonFillTimeDownTag;
    [Field] Group _buttonTimeDownTagCanvasGroup;
    [Field] Button _tagButton;
    [Field] Sound? _timeDownAnimationSfx;

    TaskCompletionSource<bool>? _answer;
    Sequence _fillSequence, _flashSequence;
    Tween _pulse;

    /// <summary>True when the player wants to watch; false when they don't, or the time is over.</summary>
    public Task<bool> Ask(float seconds)
    {
        _answer = new();
        Object.Active = true;
        _buttonFillTag.Filled = _buttonFillTimeDownTag.Filled = 1;
        _buttonTimeDownTagCanvasGroup.Alpha = 0;
        _pulse = _tagButton.Object.ScaleTo(PulseSize, PulseTime / 2).Ease(Ease.InOutSine).Loops(-1, LoopKind.YoYo).Owner(this);
        _fillSequence = new Sequence().Owner(this).Append(_buttonFillTag.FillTo(0, seconds).Ease(Ease.Linear)).Join(_buttonFillTimeDownTag.FillTo(0, seconds).Ease(Ease.Linear))
            .InsertSound(seconds / 2, _timeDownAnimationSfx).Insert(seconds / 2, Flash).Append(() => End(false)).RealTime();
        return _answer.Task;
    }

    void Flash() => _flashSequence = new Sequence().Owner(this).Append(() => _buttonTimeDownTagCanvasGroup.Alpha = 1).AppendInterval(FlashOn)
        .Append(() => _buttonTimeDownTagCanvasGroup.Alpha = 0).AppendInterval(FlashOff).Loops(-1);

    public void tapPlayAd() => End(true);

    public void tapSkipAd() => End(false);

    void End(bool watches)
    {
        _fillSequence.Kill();
        _flashSequence.Kill();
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
