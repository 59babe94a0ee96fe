/*
 * Gives the player a wild puzzle piece that has not run out, then loads the lobby for its lesson.
 */
namespace GameTests;

static class LessonsOfPuzzles
{
    [Lesson("ftue_wild_puzzle_piece")]
    static void WildPiece(Play play)
    {
        Give.Cell(play, "expirables", 900, "type", Constants.Expirables.WildPuzzlePiece);
        Give.Cell(play, "expirables", 900, "expiry", ServerTime.Now + 100000);
        Game.loadContext(Constants.Contexts.Lobby);
    }
}
