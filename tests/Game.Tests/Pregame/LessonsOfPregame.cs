/*
 * Brings a player to the point where a given tutorial of the pregame window is due. Each lesson
 * writes the progress that the tutorial waits for and then goes through the lobby into the window.
 * Those for boosts share one kind of window, so they also return a predicate that tells by the
 * boost's name whether the right one is open.
 */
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

    /// <summary>Its crest and its words name the boost that is new.</summary>
    static Predicate<SceneObject> OpenFor(Play play, string boost)
    {
        Open(play);
        string name = new StringLocalized(boost).value;
        // Two shown texts must contain the name, no more and no fewer; hidden ones do not count.
        return window => window.Get<ModalBoostUnlock>() != null && window.GetAllBelow<Text>().Count(text => TextCheck.IsShown(text) && text.Value.Contains(name)) == 2;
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

    /// <summary>
    /// One claim more than for the four cards: 3 brings that lesson, 4 this one.
    /// </summary>
    [Lesson("boost_unlock_super")]
    static Predicate<SceneObject> Super(Play play)
    {
        Level(play, 4);
        return OpenFor(play, "Super");
    }

    [Lesson("boost_unlock_mega")]
    static Predicate<SceneObject> Mega(Play play)
    {
        Finish(play, 2);
        return OpenFor(play, "Mega");
    }

    [Lesson("boost_unlock_epic")]
    static Predicate<SceneObject> Epic(Play play)
    {
        Finish(play, 3);
        return OpenFor(play, "Epic");
    }

    [Lesson("boost_unlock_legendary")]
    static Predicate<SceneObject> Legendary(Play play)
    {
        Finish(play, 4);
        return OpenFor(play, "Legendary");
    }

    [Lesson("boost_unlock_mythic")]
    static Predicate<SceneObject> Mythic(Play play)
    {
        Finish(play, 5);
        return OpenFor(play, "Mythic");
    }

    [Lesson("ftue_pregame_milestones")]
    static void Milestones(Play play)
    {
        Give.Level(play, 5);
        Open(play);
    }
}
