/*
 * Gives the player a waiting game of tiles, then opens its window and runs the host on.
 */
namespace GameTests;

static class KrandelStops
{
    [Stop("modal_krandel")]
    static void Tiles(Play play)
    {
        Give.Cell(play, "krandel", 1, "reward", 1);
        _ = ModalKrandel.Make();
        play.Host.Run(3);
    }
}
