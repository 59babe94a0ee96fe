namespace Ridar;

/// <summary>Swells and lights up again and again while things land.</summary>
public sealed class AtoBReceiverPop : AtoBReceiverAnimator
{
    [Field] float _duration = 1, _interval = 0.1f, _scaleMagnitude = 1.1f;

    Sequence _pulse;

    public override void animate()
    {
        if (Exists(_icon))
            pulseIcon();
    }

    public void pulseIcon()
    {
        _pulse.Kill();
        _pulse = _icon.DOPulseAndFlash(_duration, _interval, 0.5f, _scaleMagnitude).Owner(_icon);
    }
}
