/*
 * Plays a mission's progress for a window that shows the result of a round. setProgressCustom puts
 * text and bar at an earlier value without moving, animateProgressNew then fills both up to the
 * player's own progress, and playComplete celebrates a finished mission. None of them changes the
 * mission or its state, so the caller decides which to play and in what order.
 */
namespace Ridar;

// After a round the player sees how far it has brought the mission.
public sealed partial class VuzavoviPlayerMissions
{
    const float FillTime = 0.35f;

    /// <summary>Says so when the round has finished it.</summary>
    [Field] SceneObject? _completedText;
    [Field] Group? _root;
    [Field] Group? _progressArea;
    [Field] Particles? _completeParticles;

    /// <summary>Shows another progress than the player's.</summary>
    public void setProgressCustom(float value)
    {
        _progressText.setValue(value, PolishingTextTween.AnimationMode.Never);
        _progressBar.fillAmount = Share(value);
    }

    public void doFade(float seconds) => Fade(0, seconds);

    public void fadeIn(float seconds) => Fade(1, seconds);

    /// <summary>Fills up to what it is now.</summary>
    public Sequence animateProgressNew()
    {
        // Progress beyond the target is cut off: 12 of 10 counts up to 10, and Share gives 10 / 10
        // = 1, a full bar.
        double now = Math.Min(_reqML.progressHuman(), _reqML.targetHuman());
        return new Sequence().Owner(this)
            .Append(() => _progressText.setValue(now, PolishingTextTween.AnimationMode.Always, duration: FillTime)).Append(_progressBar.DOFillAmount(Share(now), FillTime));
    }

    public Sequence playComplete() => new Sequence().Owner(this)
        .Append(Object.ScaleTo(0.85f, 0.15f))
        .Insert(0.075f, () =>
        {
            _progressArea?.FadeTo(0, 0.5f);
            _completedText?.Active = true;
            // Set to zero first, so that the text grows from nothing to its full size.
            _completedText?.Scale = default;
            _completedText?.ScaleTo(1, 0.25f).Ease(Ease.OutBack);
            _ = _icon.Object.PunchScale(new(0.3f), 0.4f);
        })
        .Append(Object.ScaleTo(1, 0.15f))
        .InsertSound(0.2f, _completeSfx)
        .Append(() => _completeParticles?.Restart());

    void Fade(float alpha, float seconds)
    {
        // With no time to fade, the value is set at once and no tween is made. Only a layout that
        // has a _root may be faded.
        if (seconds == 0)
            _root!.Alpha = alpha;
        else
            _root!.FadeTo(alpha, seconds);
    }
}
