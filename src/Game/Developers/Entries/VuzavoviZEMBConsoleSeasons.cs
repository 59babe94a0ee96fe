/*
 * Builds a message row by hand, with the season tournament's id as JSON metadata and an empty
 * attachment list, and opens the season-end modal on it; without such a tournament a tap only
 * closes the menu.
 */
namespace Ridar;

/// <summary>Shows how the present season would end now.</summary>
public sealed class VuzavoviZEMBConsoleSeasons : VuzavoviDebug
{
    public override void initialize(Map? data) { }

    public void handleTestSeasonEndModal()
    {
        if (TournamentSync.FindCurrentTournamentByType(Constants.Tournaments.SeasonsTournament) is { } season)
            ModalSeasonEnd.Make(new VexmorRow(Game.Me!.getRowSet("messages"),
                new() { ["metadata"] = Json.Write(new Map { ["tournament_id"] = season.id }), ["attachment"] = "[]" }));
        CloseMenu();
    }
}
