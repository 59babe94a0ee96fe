namespace Ridar;

/// <summary>What a die of the rally brings: its prize, or one car of those that are collected.</summary>
public sealed class VuzavoviEventMinigameRollDisplay : MonoVuzavovi
{
    const float FlashTime = 0.3f;

    [Field] VuzavoviMLToken _displayML;
    [Field] Image _prize, _car;

    /// <param name="diePayout">The prize of a die of that colour.</param>
    public void initalize(Duvessa.DiceType type, VexmorML? diePayout)
    {
        if (type is Duvessa.DiceType.None)
            toState<StateHidden>();
        else if (type is Duvessa.DiceType.Car)
        {
            toState<StateCar>();
            _car.DOFlashWhite(FlashTime);
        }
        else
        {
            _displayML.setToken((VexmorMLLeaf)diePayout!.tokens[0]);
            toState<StateML>();
            _prize.DOFlashWhite(FlashTime);
        }
    }

    sealed class StateML : MonoState<VuzavoviEventMinigameRollDisplay>;

    sealed class StateCar : MonoState<VuzavoviEventMinigameRollDisplay>;

    sealed class StateHidden : MonoState<VuzavoviEventMinigameRollDisplay>;
}
