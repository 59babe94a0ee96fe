/*
 * Brings the player to where the two lessons about the climb begin. Cells are set before the lobby
 * or window that is to show them opens.
 */
namespace GameTests;

static class LessonsOfClimbs
{
    [Lesson("ftue_vantorels_pregame")]
    static void MountainAhead(Play play)
    {
        Give.Cell(play, "payouts_milestones", 1, "claims", 2);
        Game.loadContext(Constants.Contexts.Lobby);
        play.ToLobby("the beginning");
        ModalPregame1.MakeActive(false);
    }

    [Lesson("ftue_vantorels")]
    static void Mountain(Play play)
    {
        Game.loadContext(Constants.Contexts.Lobby);
        play.ToLobby("the beginning");
        // The plays have to be there before the window is made, as the climb is played with them.
        Give.Cell(play, "event_bingo_groups", 4, "plays", 3);
        Give.Cell(play, "event_bingo_groups", 4, "theme", 4);
        Give.Cell(play, "event_bingo_groups", 4, "price", 340);
        _ = ModalEventMinigameBase.Make(ModalEventMinigameVantorels1.PrefabKey, null, null, 1, canUserClose: false);
    }
}
