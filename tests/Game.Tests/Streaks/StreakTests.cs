/*
 * Plays rounds as bare server requests, without cards or windows, and checks how the bingo streak,
 * the progress streak and the mirrendo road react to winning, losing, leaving and running out of
 * time. Begin starts a player with one feature in the calendar and syncs, so that its rows exist
 * before the first round. Round, Leave, Claim and Confirm go through Ask, which turns a callback
 * into a returned reply. The tests then read the static game state, so their steps build on each
 * other in order. StreakWindowTests uses Begin and Round as well.
 */
namespace GameTests;

/// <summary>What the server makes of won and lost rounds.</summary>
public class StreakTests
{
    /// <summary>
    /// Single throws unless the player has exactly one road, so this also guards against a second
    /// one being made.
    /// </summary>
    static VexmorRow Road => Game.Me!.getRowSet("mirrendo").Single();
    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");
    /// <summary>
    /// The coins expected from the road, scaled to the player's economy: a multiplier of 1.5 gives
    /// 300.
    /// </summary>
    static int Prize => (int)Math.Round(200 * Helpers.GetEconomyMultiplier("mirrendo_multiplier"));

    /// <summary>A player of that level, for whom the feature begins with the day and lasts for two.</summary>
    internal static Play Begin(string feature, int level = 10, params (string Table, string Text)[] more)
    {
        Play play = new(Design.With([
            ("new_player", $$$"""
                {"id": 990, "row_set": "payouts_milestones", "key": "1", "data": { "claims": {{{level}}} } }
                {"id": 991, "row_set": "personal", "key": "", "data": {"economy_level": 1, "bingo_streak_ftue_completed": 1}}
                """),
            ("calendar", $$$"""
                {"thread": "int", "every": "int", "from": "int", "days": "int", "data": "map"}
                {"id": 7, "thread": 16, "every": 2, "from": 0, "days": 2, "data": {"{{{feature}}}": 1}}
                """),
            ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_odds": 90, "bingo_room_costs": 4}"""),
            ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [0, 100], "items": {}}"""), .. more]));
        // The calendar only says what should run; the tests rely on this sync to have the player's
        // rows ready.
        Sync(play);
        return play;
    }

    /// <summary>
    /// The continuation runs on the thread that completes the sync, so the callback isn't put off
    /// to another one. It is called even if the sync fails.
    /// </summary>
    static void Sync(Play play) => play.Ask(static done => LiveOpsSync.syncAll().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));

    /// <summary>
    /// Relies on play.Ask returning only after its callback was called; before that the reply is
    /// still null. The reply may be a refusal, so callers assert success themselves.
    /// </summary>
    static ServerRequest Ask(Play play, Func<Action<ServerRequest>, ServerBase.ServerCommand> command)
    {
        ServerRequest? reply = null;
        play.Ask(done => command(request =>
        {
            reply = request;
            done();
        }));
        return reply!;
    }

    internal static ServerRequest Round(Play play, bool isWon, int exchange = Constants.ExchangeIds.BingoRooms, int room = 91)
    {
        Assert.True(Ask(play, reply => new Server.BingoGameBegin(exchange, room, 1, after: new(reply))).wasSuccessful);
        // Twenty seconds pass between beginning and end, which the test of a road that runs out
        // depends on.
        play.Host.Run(20);
        // The number of bingos on the single card is all that tells a won round from a lost one
        // here.
        ServerRequest end = Ask(play, reply => new Server.BingoGameEnd(exchange, room, [new() { ["bingos"] = isWon ? 1 : 0 }],
            9, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: new(reply)));
        Assert.True(end.wasSuccessful);
        return end;
    }

    /// <summary>
    /// Begins a round and quits it, so that no end of the round is ever sent.
    /// </summary>
    static void Leave(Play play)
    {
        Ask(play, static reply => new Server.BingoGameBegin(2, 91, 1, after: new(reply)));
        Assert.True(Ask(play, static reply => new Server.BingoGameQuit(91, after: new(reply))).wasSuccessful);
    }

    [Fact]
    public void Won_rounds_raise_the_streak_until_one_is_lost_or_left()
    {
        using Play play = Begin("bingo_streaks");
        List<int> streaks = [BingoStreaks.getCurrentStreak()];
        // Five wins against a longest streak of four: the last one must leave it at 4.
        for (int i = 0; i < 5; i++)
        {
            Round(play, isWon: true);
            streaks.Add(BingoStreaks.getCurrentStreak());
        }
        Assert.Equal([0, 1, 2, 3, 4, 4], streaks);
        Assert.True(BingoStreaks.maxStreakReached());
        Assert.Equal(4, BingoStreaks.getStreakStartBonusesAsML().tokens.Count);
        // Confirming stores the 4 as seen. The loss then resets only the current streak, so both
        // numbers differ until the next confirmation.
        Ask(play, static reply => new Server.BingoStreaksConfirm(after: new(reply)));
        Round(play, isWon: false);
        Assert.Equal((0, 4), (BingoStreaks.getCurrentStreak(), BingoStreaks.getStreaksConfirmed()));
        Round(play, isWon: true);
        // Leaving has to cost the streak just as losing does.
        Leave(play);
        Assert.Equal(0, BingoStreaks.getCurrentStreak());

        // What is over counts no more, and the next one begins anew.
        Round(play, isWon: true);
        int id = BingoStreaks.getCurrentlyRunningBingoStreak();
        play.Time.Advance(TimeSpan.FromDays(2));
        // The streak's time is over but nothing has been synced yet, so the old row must already
        // count as 0 and take no more rounds. Only the sync below brings a new streak with another
        // id and its intro unseen.
        Assert.Equal((0, false), (BingoStreaks.getCurrentStreak(), BingoStreaks.doesGameContributeToStreak(6)));
        Sync(play);
        Assert.Equal(0, BingoStreaks.getCurrentStreak());
        Assert.NotEqual(id, BingoStreaks.getCurrentlyRunningBingoStreak());
        Assert.True(BingoStreaks.hasNotSeenLaunchIntro);
    }

    [Fact]
    public void Streaks_wait_for_the_players_level_and_the_first_one_comes_at_once()
    {
        using Play play = Begin("bingo_streaks", level: 4);
        // At level 4 a won round leaves no trace, while level 5 below is enough.
        Round(play, isWon: true);
        Assert.Equal((0, false), (BingoStreaks.getCurrentStreak(), BingoStreaks.hasNotSeenLaunchIntro));
        Assert.False(Ask(play, static reply => new Server.BingoStreaksFtueStart(after: new(reply))).wasSuccessful);

        using Play other = Begin("bingo_streaks", level: 5,
            ("new_player", """{"id": 992, "row_set": "personal", "key": "", "data": {"economy_level": 1, "bingo_streak_ftue_completed": 0}}"""));
        // This player hasn't completed the first streak yet, so the check starts it at once, under
        // id 4, instead of waiting for the calendar.
        other.Ask(BingoStreaks.CheckForStreaksUnlock);
        Assert.Equal(4, BingoStreaks.getCurrentlyRunningBingoStreak());
        Round(other, isWon: true);
        Assert.Equal(1, BingoStreaks.getCurrentStreak());
        // Four days are past the end of the first streak. Ending it sets the completed flag, and
        // from then on it can't be started again.
        other.Time.Advance(TimeSpan.FromDays(4));
        other.Ask(static done => BingoStreaks.CheckFTUEStreakEnd(done));
        Assert.Equal(1, Game.Me!.personal.getInt("bingo_streak_ftue_completed"));
        Assert.False(Ask(other, static reply => new Server.BingoStreaksFtueStart(after: new(reply))).wasSuccessful);
    }

    [Fact]
    public void Enough_won_rounds_turn_daubs_into_diamonds_until_one_is_lost()
    {
        using Play play = Begin("progress_streaks");
        int goal = ProgressStreaks.getProgressStreakGoal(), prizes = 0;
        for (int i = 1; i <= goal; i++)
        {
            Assert.False(ProgressStreaks.isBonusActive());
            // The second pass loses a round before winning one, and progress must still be 2 after
            // it. Before the goal a loss costs nothing.
            if (i == 2)
                Round(play, isWon: false); // nothing is lost on the way
            // The key is in the reply only when a prize was paid, so this counts the paying
            // rounds; two are expected on the way to the goal.
            prizes += Round(play, isWon: true).parsed!.ContainsKey("progress_streak_paid") ? 1 : 0;
            Assert.Equal(i, ProgressStreaks.getProgressStreak());
        }
        Assert.Equal((2, true), (prizes, ProgressStreaks.isBonusActive()));
        // A win beyond the goal neither raises the count nor ends the bonus. The first loss after
        // it takes both.
        Round(play, isWon: true);
        Assert.Equal((goal, true), (ProgressStreaks.getProgressStreak(), ProgressStreaks.isBonusActive()));
        Round(play, isWon: false);
        Assert.Equal((0, false), (ProgressStreaks.getProgressStreak(), ProgressStreaks.isBonusActive()));
    }

    /// <summary>
    /// Gives back the reply unchecked, since a refused claim is as much a part of the tests as a
    /// granted one.
    /// </summary>
    static ServerRequest Claim(Play play, int step) => Ask(play, reply => new Server.MirrendoClaim(1, step, after: new(reply)));

    /// <summary>
    /// Tells the server that the player has seen the progress, and returns who fell since then. The
    /// cast throws if the reply has no such list.
    /// </summary>
    static List<object?> Confirm(Play play) => (List<object?>)Ask(play, static reply => new Server.MirrendoConfirmProgress(1, reply)).parsed!["removed_avatars"]!;

    [Fact]
    public void Each_step_of_the_road_pays_once_and_others_fall()
    {
        using Play play = Begin("mirrendo");
        int others = Mirrendo.getCurrentAvatarCount();
        Assert.InRange(others, 50, 100);
        Ask(play, static reply => new Server.MirrendoUserDataSync(1, reply));
        // The last of the cached ids is enough to show that the sync made those players known,
        // with a name.
        Assert.NotEqual("", ((User)VexmorAuthorityServer.Singleton.get(Values.Text(((List<object?>)Road["cached_avatar_ids"])[^1]), "user")!).name);
        Round(play, isWon: false); // who stands at the start can't fall
        Assert.True(Mirrendo.DoesGameContributeToMirrendo(4));
        for (int i = 0; i < 10; i++)
            Round(play, isWon: true);
        Assert.Equal((10, false), (Road.getInt("current_streak"), Mirrendo.DoesGameContributeToMirrendo(6)));

        int fallen = Confirm(play).Count;
        Assert.Equal((fallen, others), (others - Mirrendo.getCurrentAvatarCount(), others));
        // Ten steps take at least half of the others, but one of them always remains.
        Assert.InRange(fallen, others / 2, others - 1);
        // Step 2 is refused while step 1 is still to be claimed, and the loop below then takes
        // them in order.
        Assert.False(Claim(play, 2).wasSuccessful);
        int coins = Coins, paid = 0;
        for (int step = 1; step <= 10; step++)
        {
            // A step without a prize can be claimed too, but its payout is empty. Three of the ten
            // steps pay, and a second claim of the same step fails in either case.
            paid += Helpers.ServerRequestPayout(Claim(play, step)).tokens.Count > 0 ? 1 : 0;
            Assert.False(Claim(play, step).wasSuccessful);
        }
        Assert.Equal((3, coins + Prize), (paid, Coins));
        // A finished road is hidden only from those who ask to skip completed ones.
        Assert.Equal((null, Road), (Mirrendo.GetActiveMirrendo(skipCompleted: true), Mirrendo.GetActiveMirrendo(skipCompleted: false)));
    }

    [Fact]
    public void Who_falls_from_the_road_has_the_prizes_up_to_there_and_is_out_of_it()
    {
        using Play play = Begin("mirrendo");
        Round(play, isWon: true);
        Confirm(play);
        Assert.True(Claim(play, 1).wasSuccessful);
        Round(play, isWon: true);
        Round(play, isWon: true);
        Round(play, isWon: false);
        // The fall moves the 3 steps reached into the previous streak, which is then the limit for
        // claims.
        Assert.Equal((0, 3), (Road.getInt("current_streak"), Road.getInt("previous_streak")));
        Assert.False(Mirrendo.DoesGameContributeToMirrendo(6));
        Assert.True(Mirrendo.HasPrize); // and not just a fall
        Confirm(play);
        Assert.True(Claim(play, 2).wasSuccessful);
        // The road stays active until the last step reached is claimed. Step 3 closes it, so step
        // 4 has nothing to claim from.
        Assert.NotNull(Mirrendo.GetActiveMirrendo(skipCompleted: true));
        Assert.Single(Helpers.ServerRequestPayout(Claim(play, 3)).tokens);
        Assert.Null(Mirrendo.GetActiveMirrendo(skipCompleted: false));
        Assert.False(Claim(play, 4).wasSuccessful);
    }

    [Fact]
    public void Who_never_looks_at_the_road_falls_all_the_same()
    {
        using Play play = Begin("mirrendo");
        Round(play, isWon: true);
        Round(play, isWon: true);
        Round(play, isWon: false);
        // This win comes after a fall that was never confirmed, and it must neither raise the
        // streak nor wipe out the 2 steps before.
        Round(play, isWon: true);
        Assert.Equal((0, 2), (Road.getInt("current_streak"), Road.getInt("previous_streak")));
        Confirm(play);
        // The last step reached can be claimed here without step 1, and that ends the road.
        Assert.True(Claim(play, 2).wasSuccessful);
        Assert.Null(Mirrendo.GetActiveMirrendo(skipCompleted: false));
    }

    [Fact]
    public void A_road_that_ends_pays_what_the_player_has_not_fetched()
    {
        using Play play = Begin("mirrendo");
        for (int i = 0; i < 9; i++)
            Round(play, isWon: true);
        // Moves to ten seconds before the end. The round takes twenty, so it begins in time and
        // ends about ten seconds late, and still has to count as the tenth win.
        play.Time.Advance(TimeSpan.FromSeconds(Road.getInt("end_time") - ServerTime.Now - 10));
        Round(play, isWon: true); // it began in time
        int coins = Coins;
        play.Time.Advance(TimeSpan.FromDays(2));
        // Nothing was claimed, so the sync that clears the ended road has to pay the coins itself.
        Sync(play);
        Assert.Equal((coins + Prize, 0), (Coins, Road.getInt("current_streak")));
    }
}
