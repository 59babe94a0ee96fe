/*
 * Brings a game to the point where a tutorial is due, one method for each name in a Lesson
 * attribute. Except for the welcome, each sets the player's rows first and then calls Enter, which
 * adds coins and milestones, starts a round and waits for its screen. The rows have to be there
 * before the round begins, as they decide which lesson comes. Two methods go on until the lesson's
 * row says that it was seen, and LastPiece returns a test for the object that is lit.
 */
using static Common.Constants;

namespace GameTests;

static class LessonsOfRounds
{
    [Lesson("ftue_main")]
    static void First(Play play)
    {
        // The list pattern asks for the welcome to be the only open window. Its button becomes
        // live later, hence the second wait.
        play.Host.Until(static () => MonoModal.OpenModals is [ModalWelcome]);
        play.Host.Until(static () => RoomPlayer.Open<ModalWelcome>()!.Object.Find("StatePlay") is { IsLive: true });
        play.Host.Tap(RoomPlayer.Open<ModalWelcome>()!.Object.Find("StatePlay")!);
    }

    [Lesson("ftue_blackout_bingo")]
    static void Blackout(Play play) => EnterEvent(play, 1);

    [Lesson("ftue_obstacle_bingo")]
    static void Obstacles(Play play) => EnterEvent(play, 3);

    [Lesson("ftue_collect5_bingo")]
    static void Collect(Play play) => EnterEvent(play, 6);

    [Lesson("ftue_wendrake_bingo")]
    static void Path(Play play) => EnterEvent(play, 10);

    static void EnterEvent(Play play, int group)
    {
        // The event has to be unlocked and within its time: it began long ago and ends 100000
        // seconds from now, more than a day. The room's id equals the group's.
        Give.Cell(play, "feature_unlocks", ExchangeNodeIds.FeatureUnlocks.EventRooms, "claims", 1);
        Give.Cell(play, "event_bingo_groups", group, "start_time", 1);
        Give.Cell(play, "event_bingo_groups", group, "end_time", ServerTime.Now + 100000);
        Give.Cell(play, "event_bingo_groups", group, "theme", group);
        Enter(play, group, 1, ExchangeIds.EventBingoRooms);
    }

    static void Enter(Play play, int room, int cards, int exchange = ExchangeIds.BingoRooms)
    {
        Give.Cell(play, "payouts_milestones", 1, "claims", 3);
        Give.Cell(play, "currencies", 1, "amount", 100000);
        Helpers.StartBingoGame(exchange, room, cards);
        // The round's window can be open while the loading screen still covers it, so both are
        // checked.
        play.Host.Until(static () => RoomPlayer.Open<ModalBingo>() != null && !SharedLoadingScreenController.hasOpenScreen);
    }

    /// <summary>Numbers wait on the second page.</summary>
    [Lesson("ftue_four_card_switch")]
    static void Pages(Play play)
    {
        Give.Cell(play, "personal", "", "four_card_layout", 0);
        Enter(play, 1, 4);
        WaitFor(play, "ftue_four_card_switch");
    }

    [Lesson("ftue_last_puzzle_piece")]
    static Predicate<SceneObject> LastPiece(Play play)
    {
        for (int piece = 101; piece <= 108; piece++)
            Give.Cell(play, "bingo_episode_items", piece, "amount", 1);
        Enter(play, 1, 4);
        // An object without a card gives null, which is not true and so doesn't match.
        return static lit => lit.Get<AnimatedBingoCard>()?.bingoCard.puzzleItems.Any(static piece => piece is { isNew: true, isLast: true }) == true;
    }

    [Lesson("ftue_wild_daub")]
    static void WildDaub(Play play)
    {
        // Of the power-ups 2 to 9 only number 5, the wild daub, is in stock.
        for (int powerup = 2; powerup <= 9; powerup++)
            Give.Cell(play, "power_ups", powerup, "amount", powerup == 5 ? 1 : 0);
        Enter(play, 1, 2);
    }

    [Lesson("ftue_lucky_shot")]
    static void LastShot(Play play)
    {
        // Zero shots so far make this the first one, which is explained. LastChance sets 1, so
        // that the other lesson gets its turn.
        Give.Cell(play, "stats", "lucky_shot_used", "c", 0);
        Enter(play, 1, 2);
        LuckyShotTests.GoToTheLastBall(new(play));
    }

    /// <summary>Whoever hesitates there is told what a bingo would still bring.</summary>
    [Lesson("ftue_lost_op")]
    static void LastChance(Play play)
    {
        Give.Cell(play, "stats", "lucky_shot_used", "c", 1);
        Enter(play, 1, 4);
        LuckyShotTests.GoToTheLastBall(new(play));
        WaitFor(play, "ftue_lost_op");
    }

    /// <summary>It is over in a moment.</summary>
    static void WaitFor(Play play, string lesson) => play.Host.Until(() => Game.Me!.getRowSet("tutorials").getOrCreate(lesson).getInt("seen") == 1);
}
