/*
 * Opens the league modals on fixed league rows, so that they can be seen without a week having to
 * end. Only the results modal needs a real tournament of the player's, and a message takes its
 * place when there is none.
 */
namespace Ridar;

/// <summary>Shows the ways in which a week of the league can end.</summary>
public sealed class VuzavoviZEMBConsoleVellicornTest : VuzavoviDebug
{
    public override void initialize(Map? data) { }

    /// <summary>
    /// Ids 2, 3 and 4 must be in the table, as the handlers pass the rows on unchecked.
    /// </summary>
    static TypeRow League(int id) => TypeSelect.Select("tournament_leagues", id)!;

    public void handleTestDemotionTapped()
    {
        ModalVellicornDemotion.Make(League(3), League(2));
        CloseMenu();
    }

    public void handleTestPromotionTapped()
    {
        ModalVellicornPromotion.Make(League(4), League(3));
        CloseMenu();
    }

    public void handleTestNomotionTapped()
    {
        ModalVellicornNoLeagueChange.Make(League(3));
        CloseMenu();
    }

    public void handleTestResultModal()
    {
        if (TournamentSync.FindCurrentTournamentByType(Vellicorn.TournamentType) is { } league)
            ModalVellicornTournamentResults.Make(league.id);
        else
            ModalMessage.Make(new("This user has no tournaments, open Vellicorn so you join the current tournament and try again."));
        CloseMenu();
    }
}
