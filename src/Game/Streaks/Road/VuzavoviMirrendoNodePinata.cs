/*
 * Adds a swinging piñata to a step, which bursts when the player arrives. OnCreate starts the
 * swing and looks up what the step pays, for the picture and the tooltip. ModalMirrendo calls
 * hidePinata on the node where the avatars are first set out, since that step has been confirmed
 * already, and animateCollection on one that is newly reached.
 */
namespace Ridar;

/// <summary>A step where a piñata waits.</summary>
public sealed class VuzavoviMirrendoNodePinata : VuzavoviMirrendoNode
{
    const float Swing = 4, SwingTime = 0.9f, Rise = 60, RiseTime = 0.7f, Flash = 0.2f;

    [Field] Image _pinata;
    [Field] Particles _collectionBurst;
    [Field] Graphic _shineGrapghic;
    [Field] AnimationSequenceSkeleton _rainbow;
    [Field] string _rainbowFlashAnimation = "flash2", _rainbowIdleAnimation = "idle2";
    [Field] Sound _collectionSfx;
    [Field] int streakNumber;

    VexmorML? _payoutML;
    Tween _idle;

    public void hidePinata()
    {
        _idle.Kill();
        _pinata.Object.Active = _shineGrapghic.Object.Active = false;
    }

    public override void openToolTip()
    {
        // Once the player stands here the tooltip tells about company; before that it shows the
        // prize, or an empty list if no payout was found.
        if (_isCurrentNode)
            base.openToolTip();
        else
            TooltipFactory.CreateTooltipTitleML(_tooltipText.value, _payoutML ?? VexmorML.Make("[]"), _tooltipAnchor, _tooltipOrientation);
    }

    public override Sequence animateCollection() => new Sequence().Owner(this).Append(() =>
    {
        // The swing has no end of its own and is stopped before the burst. The tweens below start
        // outside the sequence, so the interval after them makes it last until the piñata has
        // risen and faded.
        _idle.Kill();
        SoundPlayer.PlaySoundClip(_collectionSfx);
        _pinata.DOFlashWhite(Flash);
        _collectionBurst.Restart();
        _pinata.Object.OffsetYTo(Rise, RiseTime).Relative().Ease(Ease.OutCubic);
        _pinata.FadeTo(0, RiseTime);
        _shineGrapghic.FadeTo(0, RiseTime);
        _rainbow.skeleton.Play(_rainbowFlashAnimation);
        _rainbow.skeleton.Queue(_rainbowIdleAnimation, loop: true);
    }).AppendInterval(RiseTime);

    protected override void OnCreate()
    {
        base.OnCreate();
        // Begins at one end of the swing, so that the loop runs evenly between -4 and 4.
        _pinata.Object.Angle = -Swing;
        _idle = _pinata.Object.TurnTo(Swing, SwingTime).Ease(Ease.InOutSine).Loops(-1, LoopKind.YoYo);
        if (Game.Me != null)
            getNodePayout();
    }

    /// <summary>The rarest thing that may fall out of it.</summary>
    void getNodePayout()
    {
        // Without a payout row for this step, the picture stays as it was set and _payoutML stays
        // null.
        if (Mirrendo.GetMirrendoStreakPayoutRow(Mirrendo.GetActiveMirrendo(skipCompleted: true), streakNumber) is not { } prize)
            return;
        float factor = Helpers.GetEconomyMultiplier("pinata_multiplier");
        // Tokens that aren't piñatas, or have no row or no rarest prize, are passed over. If
        // several fit, the last one gives both picture and tooltip.
        foreach (VexmorML token in prize.getVXM("payout_ml").tokens)
            if (token is VexmorMLLeafCell { rowSet: "pinatas" } cell && TypeSelect.Select("pinatas")?.row(cell.rowKey) is { } pinata && ModalPinata.Rarest(pinata) is { } rarest)
            {
                Helpers.SetContent(_pinata, pinata.getRaw("sprite"));
                _payoutML = rarest.getVXM("payout_ml", factor);
            }
    }
}
