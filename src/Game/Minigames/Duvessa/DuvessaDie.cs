/*
 * Shows one die and animates its throw. The result is settled before the flight: playRollAnimation
 * passes it to Show, which sets DiceType at once, and the returned sequence then only moves, spins
 * and flickers the image. Whoever plays that sequence sees it end on the same face.
 */
namespace Ridar;

/// <summary>A die of the rally. It flies out of the cup, and lands on its place.</summary>
public sealed class DuvessaDie : Component
{
    const float FlightTime = 0.8f, FaceTime = 0.08f, StartScale = 0.5f, Height = 240, FlashTime = 0.2f;

    [Field] Image _dieImage;

    /// <summary>By what they show.</summary>
    [Field] Picture _red, _blue, _green, _car;

    public Duvessa.DiceType DiceType { get; private set; }

    Picture Face(Duvessa.DiceType type) => type switch
    {
        Duvessa.DiceType.Red => _red,
        Duvessa.DiceType.Blue => _blue,
        Duvessa.DiceType.Green => _green,
        _ => _car,
    };

    /// <summary>Lies there, or is still in the cup.</summary>
    public void Show(Duvessa.DiceType type)
    {
        DiceType = type;
        // Face gives the car for None too, so the image has to be hidden here.
        _dieImage.Object.Active = type != Duvessa.DiceType.None;
        _dieImage.Picture = Face(type);
    }

    public Sequence playRollAnimation(Duvessa.DiceType result, SceneObject from)
    {
        SceneObject die = _dieImage.Object;
        Show(result);
        die.WorldPosition = from.WorldPosition;
        die.Scale = new(StartScale);
        Sequence roll = new Sequence().Owner(this)
            .Append(die.JumpTo(default, Height, FlightTime).Ease(Ease.OutSine)).Join(die.ScaleTo(1, FlightTime).Ease(Ease.OutBack))
            .Join(die.TurnTo(Rng.Pick([-720f, -360f, 360f]), FlightTime))
            .Append(() => die.Angle = 0)
            .Append(_dieImage.DOFlashWhite(FlashTime)).Join(die.PunchScale(new(0.15f), FlashTime, 1));
        for (int i = 0; i * FaceTime < FlightTime - FaceTime; i++)
        {
            // Adding 1 after the remainder skips None. For Blue (2) the faces run Green, Car, Red,
            // Blue and round again.
            Picture face = Face((Duvessa.DiceType)(1 + (i + (int)result) % 4));
            _ = roll.Insert(i * FaceTime, () => _dieImage.Picture = face);
        }
        // The flicker can stop on any face, so the result is put back just before landing.
        return roll.Insert(FlightTime - FaceTime, () => _dieImage.Picture = Face(result));
    }
}
