namespace GameTests;

static class LessonsOfPregame
{
    static void Level(Play play, int level) => Give.Cell(play, "payouts_milestones", 1, "claims", level);

    static void Finish(Play play, int episode) => Give.Cell(play, "bingo_episodes", episode, "claims", 1);

    static void Open(Play play)
    {
        play.GoToLobby();
        ModalPregame1.MakeActive(false);
    }

    [Lesson("ftue_second_game")]
    static void SecondRound(Play play)
    {
        Give.Cell(play, "stats", "games_completed", "c", 1);
        Open(play);
    }

    [Lesson("ftue_four_card_unlock")]
    static void MoreCards(Play play)
    {
        Level(play, 3);
        Open(play);
    }

    [Lesson("boost_unlock_super")]
    static void Super(Play play)
    {
        Level(play, 4);
        Open(play);
    }

    [Lesson("boost_unlock_mega")]
    static void Mega(Play play)
    {
        Finish(play, 2);
        Open(play);
    }

    [Lesson("boost_unlock_epic")]
    static void Epic(Play play)
    {
        Finish(play, 3);
        Open(play);
    }

    [Lesson("boost_unlock_legendary")]
    static void Legendary(Play play)
    {
        Finish(play, 4);
        Open(play);
    }

    [Lesson("boost_unlock_mythic")]
    static void Mythic(Play play)
    {
        Finish(play, 5);
        Open(play);
    }

    [Lesson("ftue_pregame_milestones")]
    static void Milestones(Play play)
    {
        Give.Level(play, 5);
        Open(play);
    }
}
