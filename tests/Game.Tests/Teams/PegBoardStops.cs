/*
 * Gives the player twelve chips, then opens the peg board's modal.
 */
namespace GameTests;

static class PegBoardStops
{
    [Stop("modal_teams_zobrik")]
    static void Board(Play play)
    {
        Give.Cell(play, "currencies", 37, "amount", 12);
        ModalTeamsZobrik.Make();
    }
}
