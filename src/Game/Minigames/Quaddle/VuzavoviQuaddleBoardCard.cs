namespace Ridar;

/// <summary>A digit of the player's number, face down at first, with the prize that turns it up.</summary>
public sealed class VuzavoviQuaddleBoardCard : MonoVuzavovi
{
    const float TurnTime = 0.2f, RiseTime = 0.7f;

    [Field] SceneObject _card, _back;
    [Field] Text _numberCard;
    [Field] VuzavoviMLToken _prize;

    public void initialize(string digit, bool isRevealed, VexmorML prize)
    {
        _numberCard.Value = digit;
        _prize.setToken((VexmorMLLeaf)prize.tokens[0]);
        Show(isRevealed);
        _prize.Object.Active = !isRevealed;
    }

    void Show(bool isRevealed) => (_numberCard.Object.Active, _back.Active) = (isRevealed, !isRevealed);

    /// <summary>Turns it over.</summary>
    public Sequence showNumber() => new Sequence().Owner(this)
        .Append(_card.ScaleXTo(0, TurnTime).Ease(Ease.InSine))
        .Append(() => Show(isRevealed: true))
        .Append(_card.ScaleXTo(1, TurnTime).Ease(Ease.OutBack))
        .Append(_card.PunchScale(new(0.25f), 0.4f, 3));

    /// <summary>Its prize is the player's.</summary>
    public Sequence playPrize() => new Sequence().Owner(this)
        .Append(() => _prize.Object.Active = false)
        .Append(ABAnimationZEMB.oneUp(_prize.icon.Object, _prize.amountText.Object, 0, 100, RiseTime, whiteOutImage: false));
}
