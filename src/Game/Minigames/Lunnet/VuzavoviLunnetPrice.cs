using System.Numerics;

namespace Ridar;

/// <summary>A tag with a digit on the board of the flea market. One of each column belongs to the price.</summary>
public sealed class VuzavoviLunnetPrice : VuzavoviEventMinigameCell
{
    const float PopTime = 0.3f, RedTime = 0.1f, FallTime = 0.7f, FlightTime = 0.6f, FlashTime = 0.4f, Rise = 60, Above = 1100;

    [Field] Text _digitText;
    [Field] Image _tagImage;
    [Field] Color _incorrectFadeColor, _restingColor;
    [Field] Sound _correctSound, _incorrectSound;

    /// <summary>Where the digit of its column stands in the price.</summary>
    Text _place = null!;

    /// <param name="isCurrent">Its column is the one that is being played.</param>
    public void setCellDigit(int digit, bool isCurrent, Text place)
    {
        _place = place;
        _digitText.Value = Values.Text(digit);
        _tagImage.Color = isCurrent ? Color.White : _restingColor;
        _figure.Active = !isUnlocked;
    }

    protected override Sequence enter() => new Sequence().Owner(this).Append(_figure.PunchScale(new(0.15f), PopTime, 3));

    public Sequence slideIn(float delay) => new Sequence().Owner(this).Insert(delay, _figure.OffsetYTo(Above, FallTime).Relative().From().Ease(Ease.OutCubic));

    /// <summary>Falls from the board, with all that are left when the price is complete.</summary>
    public override Sequence playExit() => new Sequence().Owner(this)
        .Append(_figure.MoveTo(_figure.Position + new Vector3(Rng.Float(-100, 100), -1300, 0), FallTime).Ease(Ease.InBack)).Join(_figure.TurnTo(Rng.Float(-180, 180), FallTime));

    /// <summary>Flies to its place in the price, where it shows whether it belongs there.</summary>
    protected override Sequence open(VexmorML paid, bool isStar)
    {
        Sequence way = new Sequence().Owner(this)
            .Append(_figure.LeapTo(_place.Object.WorldPosition, 120, FlightTime).Ease(Ease.InOutSine)).Join(_figure.TurnTo(-360, FlightTime))
            .AppendSound(isStar ? _correctSound : _incorrectSound);
        if (isStar)
            return way
                .Append(() =>
                {
                    _figure.Active = false;
                    _place.Value = _digitText.Value;
                })
                .Append(_place.Object.PunchScale(new(0.5f), FlashTime, 3));
        _payoutDisplay.fillDisplay(ModalEventMinigameBase.stripHyperBoxFromPayout(paid, onlyHyperBox: false));
        _payoutGroup.Object.WorldPosition = _place.Object.WorldPosition;
        return way
            .Append(_tagImage.ColorTo(_incorrectFadeColor, RedTime))
            .Append(_figure.ShakePosition(new(10, 0, 0), PopTime))
            .Append(() => _ = playExit()) // from where it is by then
            .Append(_payoutGroup.FadeTo(1, PopTime / 2)).Join(_payoutGroup.Object.MoveTo(new(0, Rise, 0), FallTime).Relative())
            .Append(_payoutGroup.FadeTo(0, PopTime));
    }
}
