using System.Numerics;

namespace Ridar;

/// <summary>A tag with a digit on the board of the flea market. One of each column belongs to the price.</summary>
public sealed class VuzavoviLunnetPrice : VuzavoviEventMinigameCell
{
    const float PopTime = 0.3f, RedTime = 0.1f, FallTime = 0.7f, FlightTime = 0.6f, Rise = 60;

    [Field] Text _digitText;
    [Field] Image _tagImage;
    [Field] Color _incorrectFadeColor, _restingColor;
    [Field] Sound _correctSound, _incorrectSound;

    public string digit => _digitText.Value;

    /// <param name="isCurrent">Its column is the one that is being played.</param>
    public void setCellDigit(int digit, bool isCurrent)
    {
        _digitText.Value = Values.Text(digit);
        _tagImage.Color = isCurrent ? Color.White : _restingColor;
        _figure.Active = !isUnlocked;
    }

    protected override Sequence enter() => new Sequence().Owner(this).Append(_figure.PunchScale(new(0.15f), PopTime, 3));

    /// <summary>Falls from the board, with all that are left when the price is complete.</summary>
    public override Sequence playExit() => new Sequence().Owner(this)
        .Append(_figure.MoveTo(_figure.Position + new Vector3(Rng.Float(-100, 100), -1300, 0), FallTime).Ease(Ease.InBack)).Join(_figure.TurnTo(Rng.Float(-180, 180), FallTime));

    protected override Sequence open(VexmorML paid, bool isStar)
    {
        if (isStar)
            return new Sequence().Owner(this).AppendSound(_correctSound).Append(_figure.PunchScale(new(0.25f), PopTime, 3));
        _payoutDisplay.fillDisplay(ModalEventMinigameBase.stripHyperBoxFromPayout(paid, onlyHyperBox: false));
        return new Sequence().Owner(this)
            .AppendSound(_incorrectSound)
            .Append(_tagImage.ColorTo(_incorrectFadeColor, RedTime))
            .Append(_figure.ShakePosition(new(10, 0, 0), PopTime))
            .Append(playExit())
            .Insert(PopTime, _payoutGroup.FadeTo(1, PopTime / 2))
            .Insert(PopTime, _payoutGroup.Object.MoveTo(new(0, Rise, 0), FallTime).Relative())
            .Append(_payoutGroup.FadeTo(0, PopTime));
    }

    /// <summary>Flies to its place in the price.</summary>
    public Sequence playSelection(SceneObject place) => new Sequence().Owner(this)
        .Append(_figure.LeapTo(place.WorldPosition, 120, FlightTime).Ease(Ease.InOutSine)).Join(_figure.TurnTo(-360, FlightTime))
        .Append(() => _figure.Active = false);
}
