/*
 * Prepares the game for two lessons: Open writes the unlock cells and goes to the lobby, and only
 * then does each lesson make its ModalSeasons window there.
 */
namespace GameTests;

static class LessonsOfAlbums
{
    [Lesson("ftue_collections")]
    static void Album(Play play)
    {
        Open(play);
        ModalSeasons.Make();
    }

    [Lesson("ftue_seasons_pass")]
    static void Pass(Play play)
    {
        Open(play);
        ModalSeasons.Make(ModalSeasons.Tabs.Season);
    }

    static void Open(Play play)
    {
        Give.Cell(play, "feature_unlocks", 21, "claims", 1);
        Give.Cell(play, "feature_unlocks", 22, "claims", 1);
        Game.loadContext(Constants.Contexts.Lobby);
        play.ToLobby("the beginning");
    }
}
