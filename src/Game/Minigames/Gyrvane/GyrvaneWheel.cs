namespace Ridar;

/// <summary>A wheel of twenty places, which turns to where it is told to.</summary>
public sealed class GyrvaneWheel : Component
{
    public const int Segments = 20;
    public const float SegmentDegrees = 360f / Segments;

    /// <summary>The wheel always stops in the very middle of that place.</summary>
    const int ExactPlace = 14;
    const int TickHaptic = 8;
    const float CheerBeforeEnd = 2, ResetTime = 0.5f, BlinkTime = 0.25f;

    [Field] SceneObject _disc, _pointer;
    [Field] Text _value;
    [Field] GyrvaneArm _arm;
    [Field] Template _segment;
    [Field] Sound _weakSpinSfx, _mediumSpinSfx, _strongSpinSfx, _wheelSlowingCheerSfx, _pointBlinkSfx;

    /// <summary>Around the wheel.</summary>
    [Field] Lamps _lamps;
    [Field] float _weakSpinValue = 50, _mediumSpinValue = 100, _landingOffset = 5;

    float _rotate, _arrowRotate;

    public GyrvaneArm arm => _arm;
    public Lamps lamps => _lamps;
    public Text value => _value;

    public void Fill(IEnumerable<IDesignRow> places)
    {
        foreach (SceneObject old in _disc.Children.ToArray())
            old.Destroy();
        foreach (IDesignRow place in places)
        {
            SceneObject segment = _segment.Create(_disc);
            segment.Angle = place.Int("sequence") * SegmentDegrees;
            segment.Find("value")!.Get<Text>()!.Value = Values.Text(place.Int("value"));
        }
    }

    /// <summary>Turns in the time that a pull of that strength takes: weak 1 in 4 s, medium 2 in 6 s, strong 3 in 6 s.</summary>
    (int Turns, float Time, Sound Sound) Of(float strength) => strength <= _weakSpinValue ? (1, 4, _weakSpinSfx)
        : strength <= _mediumSpinValue ? (2, 6, _mediumSpinSfx) : (3, 6, _strongSpinSfx);

    /// <summary>Degrees still to go until a place stands at the pointer, from an angle on.</summary>
    public static float Missing(float angle, int sequence) => ((sequence * SegmentDegrees - angle) % 360 + 360) % 360;

    /// <summary>Ends when it stands still at that place.</summary>
    public Sequence Spin(int sequence, float strength)
    {
        (int turns, float time, Sound sound) = Of(strength);
        float offset = sequence == ExactPlace ? 0 : Rng.Float(-_landingOffset, _landingOffset);
        Sequence spin = new Sequence().Owner(this).AppendSound(sound).Append(Turn(_rotate + Missing(_rotate, sequence) + offset + 360 * (turns + 1), time));
        float at = 0;
        for (float gap = 0; at + gap <= time; gap += 0.1f)
            spin = spin.Insert(at += gap, static () => Haptics.Vibrate(TickHaptic));
        return spin.InsertSound(Math.Max(0, time - CheerBeforeEnd), _wheelSlowingCheerSfx);
    }

    /// <summary>Back to where it began, for the next spin.</summary>
    public Sequence Reset()
    {
        float now = _rotate % 360;
        return new Sequence().Owner(this).Append(Turn(_rotate - now + (now > 180 ? 360 : 0), ResetTime)).Append(() => _rotate = 0);
    }

    Tween Turn(float to, float seconds) => Tween.To(this, static wheel => wheel._rotate, static (wheel, angle) => wheel.Show(angle), to, seconds).Ease(Ease.OutQuad);

    /// <summary>To the right: what lies to the left of the pointer comes to it, and each peg lifts it.</summary>
    void Show(float angle)
    {
        _rotate = angle;
        _disc.Angle = -angle;
        float passed = MathF.Floor(angle / SegmentDegrees + 0.5f);
        if (passed == _arrowRotate)
            return;
        _arrowRotate = passed;
        _pointer.Angle = 25;
        _ = _pointer.TurnTo(0, 0.05f);
        SoundPlayer.PlaySound("minigames/wheel-tick");
    }

    /// <summary>The value flashes so many times.</summary>
    public Sequence Blink(int times)
    {
        Sequence blinking = new Sequence().Owner(this).AppendSound(_pointBlinkSfx);
        for (int i = 0; i < times; i++)
            blinking = blinking.Append(_value.FadeTo(0, 0.01f)).AppendInterval(BlinkTime).Append(_value.FadeTo(1, 0.01f)).AppendInterval(BlinkTime);
        return blinking;
    }
}
