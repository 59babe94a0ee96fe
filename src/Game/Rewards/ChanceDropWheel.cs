namespace Ridar;

/// <summary>Shows what a group can give as the places of a wheel, each turned to where it belongs, and turns until what was drawn is on top.</summary>
public sealed class ChanceDropWheel : ChanceDropTray
{
    const float Breath = 0.25f, FlightRadius = 85, FlightOffset = 20, FlightInterval = 0.1f;

    /// <summary>Winds up that far before it spins, if that takes any time.</summary>
    [Field] float _degreesSpinBack, _timeSpinBack;

    /// <summary>Full turns, and the seconds that they take.</summary>
    [Field] float _countSpins = 4, _timeSpin = 4;
    [Field] float _rewardTweenTime = 0.6f;
    [Field] int _rewardTweenIconsMax = 10;
    [Field] Sound? _sfxWheelSpin, _sfxSpinComplete;

    /// <summary>What turns; the wheel itself if nothing else does.</summary>
    [Field] SceneObject? _spinObject;

    int _drawn;

    /// <summary>Degrees from one place to the next.</summary>
    [Field] public float rotationStep { get; set; } = 45;

    /// <summary>What was drawn last.</summary>
    public VexmorML? vxm { get; private set; }

    /// <summary>Its place, counted from 0; their number when it has none.</summary>
    public int getRewardIndex() => Drops.FindIndex(drop => drop.id == _drawn) is >= 0 and var place ? place : Drops.Count;

    public override void fill()
    {
        base.fill();
        for (int i = 0; i < chicklets.Children.Count; i++)
            chicklets.Children[i].Angle = -i * rotationStep;
    }

    /// <summary>Spins to what was drawn; the callback comes when it stands still.</summary>
    public void animate(Action? callback)
    {
        if (vxm != null)
            spin().Append(callback).Append(afterSpin);
    }

    public Sequence spin()
    {
        SceneObject wheel = _spinObject ?? Object;
        var sequence = new Sequence().Owner(this).Append(() => wheel.Angle -= 360 * MathF.Floor(wheel.Angle / 360));
        if (_timeSpinBack > 0 && _degreesSpinBack > 0)
            sequence.Append(wheel.TurnTo(_degreesSpinBack, _timeSpinBack).Relative().Ease(Ease.InOutCubic));
        return sequence.AppendInterval(Breath)
            .AppendSound(_sfxWheelSpin)
            .Append(wheel.TurnTo(rotationStep * getRewardIndex() - 360 * _countSpins, _timeSpin).Ease(Ease.InOutQuad));
    }

    /// <summary>Lets what was drawn fly from its place to its counter.</summary>
    /// <param name="callback">The first of it has landed; gets for how long the rest will.</param>
    public void animatePayout(Action<float>? callback)
    {
        if (vxm != null && getRewardIndex() is var place && place < chicklets.Children.Count)
            chicklets.Children[place].GetBelow<MLDisplay.IMLDisplayVuzavovi>()?.atob(null, callback, null, false, _rewardTweenTime, disableOrigin: true,
                _rewardTweenIconsMax, FlightRadius, FlightOffset, FlightInterval);
    }

    protected override void afterDrop(ServerRequest request)
    {
        if (request.wasSuccessful && request.parsed is { } reply && reply.ContainsKey("drop"))
        {
            vxm = reply.GetVXM("drop");
            _drawn = reply.GetValueForKey("chance_drop_id", 0);
        }
        base.afterDrop(request);
    }

    void afterSpin() => SoundPlayer.PlaySoundClip(_sfxSpinComplete);
}
