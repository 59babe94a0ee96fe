namespace GameTests;

/// <summary>Features that Ridar leads to in the lobby when the player's level opens them.</summary>
static class LessonsOfIcons
{
    [Lesson("ftue_missions")]
    static void Missions(Play play) => Come(play, 3);

    [Lesson("ftue_pinata_party")]
    static void Party(Play play) => Come(play, 2);

    [Lesson("ftue_bingo_streaks")]
    static void Streaks(Play play) => Come(play, 5);

    [Lesson("ftue_bingo_pass")]
    static void Pass(Play play) => Come(play, 12);

    static void Come(Play play, int level)
    {
        Give.Cell(play, "payouts_milestones", 1, "claims", level);
        Game.loadContext(Constants.Contexts.Lobby);
    }
}
