namespace Ridar;

/// <summary>All levels of boost side by side, for who asks before a round.</summary>
public sealed class ModalEducationBoost : MonoModalAnimated
{
    [Field] MonoTray2 _boostVuzavovis;

    public static Task Make(IEnumerable<ExchangeNode> rooms) =>
        Make<ModalEducationBoost>(modal => modal._boostVuzavovis.fillWith<VuzavoviEducationBoost, ExchangeNode>(rooms, static (card, room) => card.initialize(room)), "modal_education_boost");
}
