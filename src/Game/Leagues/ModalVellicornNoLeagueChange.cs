/*
 * Shows the league through the base and adds a tip. Make sets only _new, so _old stays null and
 * the base leaves out the turn of the icons.
 */
namespace Ridar;

/// <summary>The player stays where they are.</summary>
public sealed class ModalVellicornNoLeagueChange : ModalVellicornLeagueChange
{
    [Field] Text _tip;

    public static Task Make(TypeRow league, Action<ModalVellicornNoLeagueChange>? initialization = null,
        string prefabKey = "modal_vellicorn_no_league_change") => Make<ModalVellicornNoLeagueChange>(modal =>
    {
        modal._new = league;
        initialization?.Invoke(modal);
    }, prefabKey);

    public override void make()
    {
        base.make();
        _tip.Value = Tip();
    }
}
