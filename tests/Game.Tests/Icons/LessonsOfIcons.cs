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

    [Lesson("ftue_quessant")]
    static void Farm(Play play)
    {
        Give.Cell(play, "stats", "games_completed", "c", 2);
        Come(play, 1);
    }

    [Lesson("ftue_piggy_bank")]
    static void Bank(Play play) => Come(play, 4);

    [Lesson("ftue_pavilo_events")]
    static void Events(Play play)
    {
        RoomPlayer.Open<ModalLobby>()?.Get<LobbyView>()!.zoomInEvents(false, skip: true); // who is there already needs nobody to lead them
        play.Host.Run(0.5f);
        Give.Cell(play, "feature_unlocks", Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms, "seen_unlock", 0);
        Come(play, 3);
    }

    [Lesson("ftue_daily_reward")]
    static void Wheel(Play play)
    {
        play.Time.Advance(TimeSpan.FromDays(1)); // who has closed the wheel isn't shown it again on that day
        Come(play, 2);
    }

    static void Come(Play play, int level)
    {
        Give.Level(play, level);
        Game.loadContext(Constants.Contexts.Lobby);
    }
}
