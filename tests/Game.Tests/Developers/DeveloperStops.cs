/*
 * Opens the rows window on the current player for a named stop.
 */
namespace GameTests;

static class DeveloperStops
{
    [Stop("modal_player_rows")]
    static void Rows() => ModalPlayerRows.Make(Game.Me!.id);
}
