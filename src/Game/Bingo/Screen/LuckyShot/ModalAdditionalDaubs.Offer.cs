namespace Ridar;

/// <summary>The offer, its ten seconds, and the ways out of it.</summary>
public sealed partial class ModalAdditionalDaubs
{
    public const float LuckyShotTimerDuration = 10;
    const float LeaveTime = 0.75f, FadeTime = 0.5f, FarBelow = -2500, Sigh = 0.85f, Regret = 4;

    /// <summary>The offer comes where bingos were called, and where players have tapped to see a shot sooner. What they tap there for so long isn't meant for it.</summary>
    const float LateTaps = 1.2f;

    [Field] float _retryPopMagnitude = 1.1f, _retryPopDuration = 0.1f;
    [Field] Sound _timeDownAnimationSfx, _skipAnimationSfx;

    /// <summary>The player can choose now.</summary>
    bool _offered;
    bool _left;
    Sequence _fillSequence;
    SoundSource? _timeDownAudioSource;

    /// <param name="takesTaps">And looks like it.</param>
    void ShowOffer(bool takesTaps)
    {
        bool free = IsFreeOffer;
        _panels[0].ShowCost(free ? null : bingoGameInfo.additionalDaubsCost(retryCount));
        foreach (LuckyShotPanel panel in _panels)
            panel.Refresh(takesTaps);
        _skipButtonArea.Active = !free;
        _skipButton.Interactable = _leftArrowButton.Interactable = _rightArrowButton.Interactable = takesTaps;
        while (!Panel.isUsable)
            ToState(CurrentBall - 1); // that was the last one of its kind, and a better one is only shot by who chooses it
    }

    /// <summary>Who does nothing goes on without a shot. A free one waits.</summary>
    void startCountdown(float delay)
    {
        stopCountdown();
        _offered = true;
        if (IsFreeOffer)
            return;
        foreach (LuckyShotPanel panel in _panels)
            panel.ShowTime(1);
        _fillSequence = new Sequence().Owner(this).AppendInterval(delay)
            .Append(Tween.To(this, static _ => 1f, static (modal, left) => modal.ShowTime(left), 0, LuckyShotTimerDuration).Ease(Ease.Linear))
            .Insert(delay + LuckyShotTimerDuration / 2, () =>
            {
                _timeDownAudioSource = SoundPlayer.PlaySoundClip(_timeDownAnimationSfx);
                foreach (LuckyShotPanel panel in _panels)
                    panel.Flash();
            })
            .Append(tapSkip);
    }

    void ShowTime(float left)
    {
        foreach (LuckyShotPanel panel in _panels)
            panel.ShowTime(left);
    }

    void stopCountdown()
    {
        _fillSequence.Kill();
        _timeDownAudioSource?.Stop();
        foreach (LuckyShotPanel panel in _panels)
            panel.StopFlashing();
    }

    public void tapFire()
    {
        if (!_offered)
            return;
        EndOffer();
        resetStreakLostOpportunity();
        _fire(CurrentBall);
    }

    void EndOffer()
    {
        _offered = false;
        stopCountdown();
        TurnOffHighlights();
        _switchAudio?.Stop();
        _skipButton.Interactable = _leftArrowButton.Interactable = _rightArrowButton.Interactable = false;
        foreach (LuckyShotPanel panel in _panels)
            panel.Disable();
    }

    /// <summary>Ridar sighs and leaves.</summary>
    void skip()
    {
        EndOffer();
        Panel.TakeFromTee();
        _luckyShotSkeleton.Play(ClubPass, layer: _golfClubAnimationTrack);
        resetStreakLostOpportunity();
        new Sequence().Owner(this).AppendSound(_skipAnimationSfx).Append(progress.playSkip()).AppendInterval(Sigh).Append(Leave()).Append(_skip);
    }

    Sequence Leave() => new Sequence().Owner(this).Append(() => _left = true)
        .Append(_container.OffsetYTo(FarBelow, LeaveTime).Ease(Ease.InSine)).Join(progress.playClose()).Join(_glowCanvas.FadeTo(0, FadeTime));

    /// <summary>One more shot, at its new price.</summary>
    public void resetBasicGolfBall()
    {
        retryCount++;
        ShowOffer(takesTaps: false);
        _panels[0].Pop(_retryPopMagnitude, _retryPopDuration);
        IdleStart();
        Panel.PutOnTee(silently: false);
        Helpers.DelayedCallback(this, offerAgain, LateTaps);
    }

    public void resetButtons()
    {
        offerAgain();
        TooltipFactory.CreateTooltipText(new StringLocalized("That didn't work. Please try again.").value, _toolTipSpawnLocation,
            TooltipBase.Orientation.EastNorth, LineLength, duration: Regret);
    }

    public void offerAgain()
    {
        resetStreakLostOpportunity();
        ShowOffer(takesTaps: true);
        _skipButtonArea.Active = true;
        TurnOnHighlights();
        startCountdown(1);
    }

    public void animateDone(Action complete)
    {
        foreach (AnimatedBingoCard card in Cards)
            card.puzzle.killLuckyShotPostgameAnim();
        Sequence leaving = new Sequence().Owner(this);
        if (!_left)
        {
            _luckyShotSkeleton.Play(ClubExitIdle, layer: _golfClubAnimationTrack);
            leaving.Append(Leave());
        }
        leaving.Append(close).Append(complete);
    }
}
