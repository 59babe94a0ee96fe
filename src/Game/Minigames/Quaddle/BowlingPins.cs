using System.Numerics;

namespace Ridar;

/// <summary>Ten pins at the end of a lane, and the ball that comes for them.</summary>
public sealed class BowlingPins : Component
{
    /// <summary>Until the ball is at the end of the lane, and until it hits the first pin.</summary>
    public const float RollTime = 0.9f, HitTime = 0.6f;

    const float FallTime = 0.6f, SetTime = 0.4f, FarScale = 0.36f;

    [Field] List<Image> _pins;
    [Field] SceneObject _ball, _ballStart, _ballEnd;
    [Field] Sound _rollSfx, _hitSfx, _strikeSfx;

    Vector3[]? _places;

    public int count => _pins.Count;

    /// <summary>Knocks down so many of them.</summary>
    public Sequence bowl(int falling)
    {
        _places ??= [.. _pins.Select(static pin => pin.Object.Position)];
        Sequence throwing = new Sequence().Owner(this)
            .AppendSound(_rollSfx)
            .Append(_ball.MoveTo(_ballEnd.Position, RollTime).Ease(Ease.OutSine))
            .Join(_ball.ScaleTo(FarScale, RollTime).Ease(Ease.OutSine))
            .Join(_ball.TurnTo(-720, RollTime))
            .Append(() => _ball.Active = false)
            .Insert(HitTime, () => SoundPlayer.PlaySoundClip(falling == count ? _strikeSfx : _hitSfx));
        Image[] order = [.. _pins];
        Rng.Shuffle(order);
        foreach (Image pin in order[..falling])
        {
            float side = Rng.Float(-1, 1);
            _ = throwing.Insert(HitTime + Rng.Float(0, 0.12f), pin.Object.JumpTo(pin.Object.Position + new Vector3(420 * side, Rng.Float(-60, 20), 0), 70, FallTime))
                .Insert(HitTime, pin.Object.TurnTo(-400 * side, FallTime))
                .Insert(HitTime + FallTime / 2, pin.FadeTo(0, FallTime / 2));
        }
        return throwing;
    }

    /// <summary>All of them stand again, and there is another ball.</summary>
    public Sequence set()
    {
        _ball.Position = _ballStart.Position;
        _ball.Angle = 0;
        _ball.Scale = new(0);
        _ball.Active = true;
        Sequence setting = new Sequence().Owner(this).Append(_ball.ScaleTo(1, SetTime).Ease(Ease.OutBack));
        for (int i = 0; i < _pins.Count && _places != null; i++)
        {
            SceneObject pin = _pins[i].Object;
            pin.Position = _places[i] + new Vector3(0, 160, 0);
            pin.Angle = 0;
            _ = setting.Insert(0, pin.MoveTo(_places[i], SetTime).Ease(Ease.OutBounce)).Insert(0, _pins[i].FadeTo(1, SetTime / 2));
        }
        return setting;
    }
}
