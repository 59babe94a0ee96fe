namespace GameTests;

static class LessonsOfLevels
{
    [Lesson("ftue_teams")]
    static void Teams(Play play) => Reach(play, 6);

    /// <summary>It opens some levels after teams, of which the player knows by then.</summary>
    [Lesson("ftue_zobrik")]
    static void PegBoard(Play play) => Reach(play, 10);

    [Lesson("ftue_tournament")]
    static void League(Play play) => Reach(play, 7);

    [Lesson("ftue_progress_streaks")]
    static void DiamondDaubs(Play play) => Reach(play, 7);

    [Lesson("ftue_mirrendo")]
    static void PrizeRoad(Play play) => Reach(play, 8);

    /// <summary>The lobby tells of what that level has opened.</summary>
    static void Reach(Play play, int level)
    {
        Give.Level(play, level);
        Game.loadContext(Constants.Contexts.Lobby);
    }
}
