/*
 * Shows the charge of a power-up slot as a row of lit segments. initialize builds the row, and
 * animateProgress lights as many segments as the slot has charges. animatePowerupAvailable lights
 * them all and sets _isFilled, which keeps later progress from darkening the row until
 * animatePowerupUsed empties it.
 */
using static Ridar.BingoPowerups;

namespace Ridar;

/// <summary>A slot that other power-ups charge: a segment for each.</summary>
public sealed class VuzavoviPowerUpProgressPowerUp : VuzavoviPowerUpProgress
{
    [Field] SceneObject _progressSegmentHolder;
    [Field] Template _progressSegmentLeft, _progressSegmentMid, _progressSegmentRight;
    [Field] Sound? _progressGainedSfx, _progressFullSfx;

    readonly List<PowerupSegment> _segments = [];
    bool _isFilled;

    public override void initialize(PowerupSlot slot)
    {
        base.initialize(slot);
        for (int i = 0; i < slot.chargePerPowerup; i++)
        {
            // With 4 charges this gives left, mid, mid, right. A single charge gets the left end,
            // as the first test wins.
            Template segment = i == 0 ? _progressSegmentLeft : i == slot.chargePerPowerup - 1 ? _progressSegmentRight : _progressSegmentMid;
            _segments.Add(segment.Create(_progressSegmentHolder).Get<PowerupSegment>()!);
        }
        SetProgress(0);
    }

    public override Sequence animateProgress(float fraction) => new Sequence().Owner(this).Append(() =>
    {
        // Tested when the step runs, not when the sequence is built, so a step that comes late
        // leaves a full row alone.
        if (!_isFilled)
            SetProgress(_slot.chargeEarned);
    });

    public override Sequence animatePowerupAvailable(Powerup powerup)
    {
        _isFilled = true;
        AnimatedPowerup? offered = Offer(powerup);
        return new Sequence().Owner(this).Append(() => SetProgress(_segments.Count)).Join(offered?.animateIn() ?? new());
    }

    public override Sequence animatePowerupUsed(float cooldown)
    {
        _isFilled = false;
        return new Sequence().Owner(this).Append(() => SetProgress(0)).Append(powerup?.animatedUsed() ?? new());
    }

    void SetProgress(int charges)
    {
        // Only segments that change to active make a sound: going from 1 to 3 of 4 plays the
        // gained sound twice, and the last segment plays the full one.
        for (int i = 0; i < _segments.Count; i++)
            if (i >= charges)
                _segments[i].toState<PowerupSegment.StateInActive>();
            else if (_segments[i].state is not PowerupSegment.StateActive)
            {
                _segments[i].toState<PowerupSegment.StateActive>();
                SoundPlayer.PlaySoundClip(i == _segments.Count - 1 ? _progressFullSfx : _progressGainedSfx);
            }
    }

    protected override void OnDestroy() => Tweens.Kill(this);
}
