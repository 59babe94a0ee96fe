namespace Ridar;

/// <summary>A bingo that the player has brought. It flies to the summit and makes a jackpot of a step there.</summary>
public sealed class VuzavoviVantorelsBingoCard : MonoVuzavovi
{
    const float FlightScale = 0.15f;

    [Field] Image _bingoImage;
    [Field] float _scaleUpTime = 0.5f, _flightTime = 0.4f;

    protected override void OnCreate()
    {
        base.OnCreate();
        _bingoImage.Object.Scale = default;
    }

    public Tween scaleUp() => _bingoImage.Object.ScaleTo(1, _scaleUpTime).Ease(Ease.OutBack);

    public Sequence animateBingoIntro(SceneObject target, Action callback) => new Sequence().Owner(this)
        .Append(ABAnimation.Anim_ArcHorizontal(new(), _bingoImage.Object, target, _flightTime)).Insert(0, _bingoImage.Object.ScaleTo(FlightScale, _flightTime).Ease(Ease.InOutSine))
        .Append(callback).Append(() => _bingoImage.Object.Active = false);
}
