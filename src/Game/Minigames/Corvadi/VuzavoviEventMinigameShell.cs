/*
 * Shows a prize under a cup, hides it again, and later opens the cup with what was really paid.
 * The board drives it: it plays the display while dealing, moves the cup and its ghost in the
 * shuffle, listens to OnTapped and calls selectShell after the server's reply. Both shows use the
 * same payout display, so the first clears it when done.
 */
namespace Ridar;

/// <summary>One of the magician's cups.</summary>
public sealed class VuzavoviEventMinigameShell : MonoVuzavovi
{
    [Field] Button _button;
    [Field] AnimationSequenceSkeleton _shellAnimation;
    [Field] MLDisplay _payoutDisplay;
    [Field] SceneObject _payoutTransform;

    /// <summary>Its place on the table, what moves from there, and a ghost of that for quick hands.</summary>
    [Field] SceneObject _shellAnchor, _shellTransform, _shellBlurTransform;
    [Field] Group _shellBlurCanvas;
    [Field] Particles _burst;
    [Field] Sound _starTweenSFX;
    [Field] float _rewardScaleDuration = 0.25f, _shellOpenDelay = 1, _starScaleMagnitude = 1.25f, _scaleDuration = 0.25f, _starTweenDelayAfter = 0.8f;

    public event Action<VuzavoviEventMinigameShell>? OnTapped;

    /// <summary>The player has chosen it.</summary>
    public bool isOpen { get; private set; }

    public SceneObject shellAnchor => _shellAnchor;
    public SceneObject shellTransform => _shellTransform;
    public SceneObject shellBlurTransform => _shellBlurTransform;
    public Group shellBlurCanvas => _shellBlurCanvas;
    public bool isTappable { set => _button.Interactable = value; }

    /// <summary>
    /// Only raises the event; the cup does not open itself, since the board may refuse the pick.
    /// </summary>
    public void tapMe()
    {
        if (!isOpen)
            OnTapped?.Invoke(this);
    }

    /// <summary>Lets the player see what lies under it.</summary>
    public Sequence playDisplayAnimation(VexmorML reward)
    {
        _payoutDisplay.fillDisplay(reward);
        // Set at once and not in the sequence, so that the new content is not seen at full size
        // before it grows.
        _payoutTransform.Scale = new(0);
        return new Sequence().Owner(this)
            .Append(_shellAnimation.play("open"))
            .Join(_payoutTransform.ScaleTo(1, _rewardScaleDuration))
            .AppendInterval(_shellOpenDelay)
            .Append(_shellAnimation.play("spawn"))
            .Join(_payoutTransform.ScaleTo(0, _rewardScaleDuration))
            .Append(() => _payoutDisplay.clear());
    }

    public Sequence playIdleAnimation() => _shellAnimation.play("idle_shake");

    /// <summary>Shows what was won. Stars fly to where they are counted, everything else rises.</summary>
    public Sequence selectShell(VexmorML paid, bool isStar)
    {
        // Set before anything plays, so that further taps, the idle shaking and the board's test
        // for all cups being open already count this one.
        isOpen = true;
        isTappable = false;
        _payoutDisplay.fillDisplay(ModalEventMinigameBase.stripHyperBoxFromPayout(paid, onlyHyperBox: false));
        _payoutTransform.Scale = new(0);
        Sequence reveal = new Sequence().Owner(this).Append(_shellAnimation.play("select")).Join(_payoutTransform.ScaleTo(1, _rewardScaleDuration).Delay(0.2f).Ease(Ease.OutBack));
        // Other prizes stay for half a second and shrink away.
        if (!isStar)
            return reveal.AppendInterval(0.5f).Append(_payoutTransform.ScaleTo(0, _rewardScaleDuration).Ease(Ease.InBack));
        // Stars swell to 1.25, settle back to 1 and then fly off. The interval at the end is part
        // of what the board awaits, so its progress bar moves only 0.8 seconds after the flight
        // was started.
        return reveal
            .Append(_burst.Restart)
            .Append(_payoutTransform.ScaleTo(_starScaleMagnitude, _scaleDuration))
            .Append(_payoutTransform.ScaleTo(1, _scaleDuration))
            .AppendSound(_starTweenSFX)
            .Append(() => _payoutDisplay.aToB(disableOrigin: true, radius: 5, offset: 20))
            .AppendInterval(_starTweenDelayAfter);
    }
}
