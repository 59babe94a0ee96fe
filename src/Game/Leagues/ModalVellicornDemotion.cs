/*
 * Adds a tip and the farm bonus of the lost league to what the base shows, so that old and new
 * bonus can be compared. Make must set both leagues, since make reads _old without a check.
 */
namespace Ridar;

/// <summary>The player has fallen.</summary>
public sealed class ModalVellicornDemotion : ModalVellicornLeagueChange
{
    [Field] Text _tip;
    [Field] TextLocalized _oldFarmBonus;

    public static Task Make(TypeRow oldLeague, TypeRow newLeague, Action<ModalVellicornDemotion>? initialization = null,
        string prefabKey = "modal_vellicorn_demotion") => Make<ModalVellicornDemotion>(modal =>
    {
        (modal._old, modal._new) = (oldLeague, newLeague);
        initialization?.Invoke(modal);
    }, prefabKey);

    public override void make()
    {
        base.make();
        _tip.Value = Tip();
        _oldFarmBonus.apply(Percent(VellicornLeagueContentData.MakeWithLeagueRow(_old!)));
    }
}
