namespace Ridar;

/// <summary>What a die of the rally brings: its prize, or one car of those that are collected.</summary>
public sealed class VuzavoviEventMinigameRollDisplay : MonoVuzavovi
{
    [Field] VuzavoviMLToken _displayML;

    /// <param name="diePayout">The prize of a die of that colour.</param>
    public void initalize(Duvessa.DiceType type, VexmorML? diePayout)
    {
        if (type is Duvessa.DiceType.None)
            toState<StateHidden>();
        else if (type is Duvessa.DiceType.Car)
            toState<StateCar>();
        else
        {
            _displayML.setToken((VexmorMLLeaf)diePayout!.tokens[0]);
            toState<StateML>();
        }
    }

    sealed class StateML : MonoState<VuzavoviEventMinigameRollDisplay>;

    sealed class StateCar : MonoState<VuzavoviEventMinigameRollDisplay>;

    sealed class StateHidden : MonoState<VuzavoviEventMinigameRollDisplay>;
}
