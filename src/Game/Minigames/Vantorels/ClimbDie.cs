using System.Numerics;

namespace Ridar;

/// <summary>The die of both climbs. It hops about, and shows what the server has thrown.</summary>
public sealed class ClimbDie : Component
{
    const int RollHaptic = 4;
    const float GlintPause = 2.5f, GlintTime = 0.5f, Rest = 0.25f, LandTime = 0.25f, FlashTime = 1, ReturnTime = 0.25f;

    [Field] AnimationSequenceSkeleton _dice;

    /// <summary>White, in the shape of the die.</summary>
    [Field] Image _light;
    [Field] Glint _glint;
    [Field] Particles _sparkle;
    [Field] Sound _rollSfx;

    /// <summary>How far it may get from its place, and how far at once.</summary>
    [Field] float _reach = 60, _bounceOffset = 15;
    [Field] float _bounceTop = 60, _bounceBottom = -10, _bounceDuration = 0.15f, _landingScale = 1.3f, _hapticInterval = 0.5f;
    [Field] int _bounces = 4;

    /// <summary>Its hop when it has come.</summary>
    [Field] float _jiggleHeight = 40, _jiggleDuration = 0.12f, _jiggleAngle = 14;

    Vector2 _place;
    Sequence _idle;

    protected override void OnCreate() => _place = Object.Offset;

    /// <summary>Shines now and then, until it is thrown.</summary>
    public void Beckon()
    {
        StopBeckoning();
        _idle = new Sequence().Owner(this).Append(_glint.Sweep).AppendInterval(GlintTime + GlintPause).Loops(-1);
    }

    public void StopBeckoning() => _idle.Kill();

    public Sequence Jiggle() => new Sequence().Owner(this)
        .Append(Object.OffsetTo(_place + new Vector2(0, _jiggleHeight), _jiggleDuration)).Join(Object.TurnTo(_jiggleAngle, _jiggleDuration))
        .Append(Object.OffsetTo(_place, _jiggleDuration)).Append(Object.TurnTo(0, _jiggleDuration));

    /// <summary>Ends when it lies still.</summary>
    /// <param name="keepsQuiet">It lights up only when the climb is over: <see cref="Reveal"/>.</param>
    public async Task Roll(int value, bool keepsQuiet = false)
    {
        StopBeckoning();
        if (value is < 1 or > 6)
            Log.Error($"Invalid dice roll value: {value}");
        Sequence rolling = _dice.play("roll");
        float length = rolling.Length;
        Sequence all = new Sequence().Owner(this).AppendSound(_rollSfx).Append(rolling);
        if (value is >= 1 and <= 6)
            all = all.Append(_dice.play($"land_{value}"));
        all = all.AppendInterval(Rest);
        for (float at = 0; at <= length; at += _hapticInterval)
            all = all.Insert(at, static () => Haptics.Vibrate(RollHaptic));
        await all.Insert(0, Bounces(keepsQuiet));
    }

    Sequence Bounces(bool keepsQuiet)
    {
        Sequence bounces = new();
        float x = _place.X;
        for (int i = 1; i < _bounces; i++)
        {
            x = Rng.Int((int)MathF.Round(MathF.Max(_place.X - _reach, x - _bounceOffset)), (int)MathF.Round(MathF.Min(_place.X + _reach, x + _bounceOffset)) + 1);
            bounces.Append(Object.OffsetTo(new(x, _place.Y + (i % 2 == 1 ? _bounceBottom : _bounceTop)), _bounceDuration));
        }
        bounces.Append(Object.OffsetTo(_place, _bounceDuration)).AppendInterval(0.1f);
        if (!keepsQuiet)
            bounces.Append(Reveal);
        return bounces.Append(Object.ScaleTo(_landingScale, LandTime).Ease(Ease.OutElastic));
    }

    public void Reveal()
    {
        _light.Color = Color.White;
        _light.FadeTo(0, FlashTime);
        _sparkle.Restart();
    }

    /// <summary>Back to its place, for the next throw.</summary>
    public Tween Return()
    {
        Object.Offset = _place;
        return Object.ScaleTo(1, ReturnTime);
    }
}
