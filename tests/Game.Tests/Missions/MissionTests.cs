/*
 * Plays missions against a test server and checks the player's rows afterwards. Begin makes a
 * player for whom missions are open, Finish writes a goal's counter directly instead of playing
 * for it, Claim returns the server's reply code, and Sleep moves the clock past midnight and asks
 * for the reset. The static properties read through Game.Me, so they show the player of the Play
 * that the test has just made. Requests go through Play.Ask, which waits for the reply, so the
 * rows are up to date when the next check reads them.
 */
using GameServer;

namespace GameTests;

/// <summary>Missions as the server hands them out, counts and pays them.</summary>
public class MissionTests
{
    const string Daily = PlayerMissions.DailyMissionsTableName, Weekly = PlayerMissions.WeeklyMissionsTableName;
    const int Day = 86400;

    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");
    /// <summary>
    /// Row 68 holds the points that the days pay in; they are back at 0 when a new week begins.
    /// </summary>
    static int Points => Game.Me!.getRowSet("currencies").getOrCreate(68).getInt("amount");
    static VexmorRow Week => Game.Me!.getRowSet("payouts_milestones").getOrCreate(35);

    /// <summary>
    /// A finished mission stays in this list until it is claimed, so the counts in the tests
    /// include those that still wait for their player.
    /// </summary>
    static List<VexmorRow> Open(string table) => [.. Game.Me!.getRowSet(table)
        .Where(static row => row.getInt("active") == 1 && row.getInt("claims") == 0 && row.getInt("pass_only") == 0)];

    /// <summary>A player who has reached the level of the missions, with the first ones before or behind them.</summary>
    internal static Play Begin(Func<ServerOptions, ServerOptions>? change = null, bool first = false)
    {
        Play play = new(Give.Allow(change));
        Give.Cell(play, "payouts_milestones", 1, "claims", 3);
        Give.Cell(play, "stats", "first_missions", "c", first ? 0 : 1);
        // Opens the pending unlocks one by one, each answered before the next is looked up, so
        // that none is left over when the test begins.
        while (FeatureUnlocks.Next != null)
            play.Ask(static done => FeatureUnlocks.OpenNext().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        return play;
    }

    /// <summary>
    /// The requirement reads the same cell that is written here, so the mission counts as finished
    /// without a round being played.
    /// </summary>
    internal static void Finish(Play play, VexmorRow mission)
    {
        // Takes the first token of the requirement, which has to be a plain cell; the cast fails
        // on any other node.
        var goal = (VexmorMLLeafCell)mission.type!.getVXM("req_ml").tokens[0];
        // A counter that is already past its goal is not lowered: with 5 done of 3, it stays 5.
        Give.Cell(play, goal.rowSet, goal.rowKey, goal.column, (int)Math.Max(goal.progress(), goal.target()));
    }

    /// <summary>
    /// Returns the reply code, 1 for a claim that was paid. Table and exchange follow from the
    /// mission unless a test passes wrong ones to see them refused.
    /// </summary>
    static int Claim(Play play, VexmorRow mission, string? table = null, int? exchange = null)
    {
        int code = 0;
        table ??= mission.rowSet.name;
        play.Ask(done => _ = new Server.MissionsClaimMission(mission.getInt("type"), table, exchange ?? PlayerMissions.getExchangesId(table), after: reply =>
        {
            code = reply.code;
            done();
        }));
        return code;
    }

    static void Sleep(Play play, int days)
    {
        // Lands 60 seconds after a midnight, whatever the time is now. At 5000 seconds into day
        // 10, one day on is day 11 plus 60 seconds, which is 81460 seconds ahead.
        play.Time.Advance(TimeSpan.FromSeconds((ServerTime.Now / Day + days) * Day + 60 - ServerTime.Now));
        play.Ask(static done => _ = new Server.MissionsResetAll(after: _ => done()));
        // Has to follow the reply of the reset, so that the tracks are worked out from the rows of
        // the new day.
        PlayerMissions.UpdateTracks();
    }

    [Fact]
    public void A_mission_pays_its_player_once_and_fills_the_day()
    {
        using Play play = Begin();
        Assert.Equal((3, 4), (Open(Daily).Count, Open(Weekly).Count));
        VexmorRow easy = Open(Daily)[0], hard = Open(Daily)[^1];
        int coins = Coins;
        Assert.NotEqual(1, Claim(play, easy)); // not finished
        Finish(play, easy);
        // The mission is finished by now, so what is refused here is the wrong table, and in the
        // next line the wrong exchange.
        Assert.NotEqual(1, Claim(play, easy, Weekly));
        Assert.NotEqual(1, Claim(play, easy, Daily, 43));
        // The tuple is evaluated from left to right: the ready mission is counted before the claim
        // takes it away.
        Assert.Equal((1, 1), (PlayerMissions.getMissionReadyCount(Daily), Claim(play, easy)));
        Assert.NotEqual(1, Claim(play, easy));
        Assert.Equal((coins + 15, 0), (Coins, PlayerMissions.getMissionReadyCount(Daily)));

        PayoutsMilestones[] days = [.. PlayerMissions.DailyMissionsRows];
        // One claimed mission is not enough for the first payout of the days; the second claim
        // below makes it claimable.
        Assert.False(days[0].claimable);
        Finish(play, hard);
        Claim(play, hard);
        PlayerMissions.UpdateTracks();
        Assert.True(days[0].claimable && !days[1].claimable);
        // Asked twice on purpose: the payout is worth 10 points, and 20 would mean that it was
        // paid again.
        play.Ask(done => days[0].claimToTarget(2, null, _ => done()));
        play.Ask(done => days[0].claimToTarget(2, null, _ => done()));
        Assert.Equal(10, Points);
    }

    /// <summary>Who forgets to claim finds the missions still there, and is paid what a day or a week had ready.</summary>
    [Fact]
    public void A_new_day_takes_nothing_away()
    {
        using Play play = Begin();
        List<VexmorRow> first = Open(Daily);
        Finish(play, first[0]);
        Finish(play, first[1]);
        Claim(play, first[0]);
        Claim(play, first[1]);
        // These two are finished but not claimed, and have to outlast the night.
        Finish(play, first[2]);
        Finish(play, Open(Weekly)[0]);
        Sleep(play, 1);
        // Nobody claimed the payout for the two missions of the first day, yet its 10 points are
        // there after the reset.
        Assert.Equal((10, 1), (Points, PlayerMissions.getCurrentActiveMissionsDay()));
        // Three new missions and the finished one from yesterday.
        Assert.Equal(4, Open(Daily).Count);
        Assert.Contains(first[2], Open(Daily));
        Assert.Equal(1, Claim(play, first[2]));
        // Three missions have been claimed by now, but the late one does not raise this count to
        // 3.
        Assert.Equal(2, Game.Me!.getRowSet("payouts_milestones").getOrCreate(36).getInt("day_completed_progress"));
        Assert.Equal(0, Game.Me.getRowSet("stats").getOrCreate("bingos").getInt("day"));

        Give.Cell(play, "currencies", 68, "amount", 50);
        int coins = Coins;
        // With the day slept before, this makes seven, so the week is over: its 50 points have
        // become coins, and points and day start again at 0.
        Sleep(play, 6);
        Assert.Equal((coins + 50, 0, 0, 1), (Coins, Points, PlayerMissions.getCurrentActiveMissionsDay(), Week.getInt("new_flag")));
        Assert.NotEmpty((List<object?>)Week["left_over"]);
        Assert.Equal(5, Open(Weekly).Count); // one is finished and waits
        // One more night must not pay the old week a second time.
        Sleep(play, 1);
        Assert.Equal(coins + 50, Coins);
    }

    [Fact]
    public void Who_has_finished_a_mission_with_a_pass_can_claim_it_after_that()
    {
        using Play play = Begin();
        // Copied to an array at once, because the filter would give other missions after the pass
        // has ended.
        VexmorRow[] missions = [.. Game.Me!.getRowSet(Daily).Concat(Game.Me.getRowSet(Weekly)).Where(PlayerMissions.IsPassLocked)];
        // The pass is paid for but ends this very second, so the first mission is finished before
        // its end is processed and the second one after it.
        foreach ((string column, int value) in new[] { ("runs", 1), ("premium_active", 1), ("end_time", ServerTime.Now) })
            Give.Cell(play, "payouts_milestones", Constants.PayoutsMilestones.BingoPassPremiumFTUE, column, value);
        Finish(play, missions[0]);
        play.Host.Run(1);
        play.Ask(static done => _ = new Server.PassNewUserEnd(after: _ => done()));
        Finish(play, missions[1]);
        Assert.Equal([false, true], missions.Select(PlayerMissions.IsPassLocked));
        Assert.Equal([ReplyCode.Success, ReplyCode.Refused], missions.Select(mission => Claim(play, mission)));
    }

    /// <summary>The last minutes of a day count for that day's missions, and for the event that ends with it.</summary>
    [Fact]
    public void A_round_over_midnight_counts_for_the_day_that_it_began_in()
    {
        using Play play = Begin();
        VexmorRow rounds = Open(Daily)[0];
        // With one round on the counter, the round played below is the one that completes the
        // mission.
        Give.Cell(play, "stats", "games_completed", "c", 1);
        // The event ends in the last second of this day, before the round does.
        Give.Cell(play, "reward_milestones", 1, "end_time", ServerTime.Now / Day * Day + Day - 1);
        Give.Cell(play, "currencies", 69, "amount", 35);
        // Starts the round 30 seconds before midnight; the 60 seconds that follow end it 30
        // seconds after.
        play.Time.Advance(TimeSpan.FromSeconds(Day - 30 - ServerTime.Now % Day));
        play.Ask(static done => _ = new Server.BingoGameBegin(2, 1, 1, after: _ => done()));
        play.Host.Run(60);
        play.Ask(static done => _ = new Server.BingoGameEnd(2, 1, [new() { ["bingos"] = 0, ["items"] = new Map() }],
            9, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: _ => done()));
        Assert.True(PlayerMissions.getNextDailyExpiryDate() > ServerTime.Now);
        Assert.Equal(1, Claim(play, rounds));
        // The event is over, so the step that the round reached is kept among what is left over
        // for the player.
        Assert.Equal([1], ((List<object?>)Game.Me!.getRowSet("reward_milestones").getOrCreate(1)["left_over"]).Select(Values.Int));
    }

    [Fact]
    public void Another_mission_comes_after_a_while_or_for_gems()
    {
        using Play play = Begin();
        VexmorRow[] missions = [.. Open(Daily)];
        foreach (VexmorRow mission in missions)
        {
            Finish(play, mission);
            Claim(play, mission);
        }
        int gems = Game.Me!.getRowSet("currencies").getOrCreate(27).getInt("amount");
        // Right after the claim a new mission has to be paid for, at 2 gems.
        Assert.False(Refresh(missions[1], pay: false));
        Assert.True(Refresh(missions[1], pay: true));
        Assert.Equal([2], Open(Daily).Select(static mission => mission.type!.getInt("difficulty"))); // one of the same kind
        Assert.Equal(gems - 2, Game.Me.getRowSet("currencies").getOrCreate(27).getInt("amount"));
        // One second more than six hours, after which the next mission is free.
        play.Time.Advance(TimeSpan.FromSeconds(21601));
        Assert.True(Refresh(missions[0], pay: false));
        // A mission is replaced once; asking again for the same one fails although the wait is
        // over.
        Assert.False(Refresh(missions[0], pay: false));
        // Finish has pushed the counters up, so the new missions must count from where those stand
        // now and not from zero.
        Assert.All(Open(Daily), static mission => Assert.Equal(0, mission.type!.getVXM("req_ml").progressHuman()));
        Assert.Equal([1, 2], Open(Daily).Select(static mission => mission.getInt("difficulty")).Order());

        bool Refresh(VexmorRow mission, bool pay)
        {
            bool done = false;
            play.Ask(end => _ = new Server.MissionsDailyRefresh(mission.getInt("type"), pay, after: reply =>
            {
                done = reply.wasSuccessful;
                end();
            }));
            return done;
        }
    }

    /// <summary>A month with days missed: each day has something to do, and what was promised is what was paid.</summary>
    [Fact]
    public void Missions_last_for_a_month()
    {
        using Play play = Begin();
        // The fixed seed makes each run choose the same missions, so a failure can be repeated.
        var chance = new Random(5);
        HashSet<int> seen = [];
        int earned = 0, start = Coins;
        for (int day = 0; day < 30; day += 1 + chance.Next(4) / 3)
        {
            Assert.True(Open(Daily).Count >= 3, $"{Open(Daily).Count} missions on day {day}");
            foreach (string table in (string[])[Daily, Weekly])
                foreach (VexmorRow mission in Open(table))
                {
                    // About one mission in four is left undone, and may be met again on a later
                    // day.
                    if (chance.Next(4) == 0)
                        continue;
                    seen.Add(mission.getInt("type"));
                    VexmorMLNode payout = mission.type!.getVXM("payout_ml");
                    Finish(play, mission);
                    Assert.Equal(1, Claim(play, mission));
                    // Adds what the mission promised if its payout is coins, row 1; other payouts
                    // add nothing.
                    earned += payout.tokens[0] is VexmorMLLeafCell { rowKey: "1" } coins ? (int)coins.target() : 0;
                }
            // What the night pays is measured as a difference, so that the sum at the end compares
            // the promises of the claims with the coins really held.
            int before = Coins;
            Sleep(play, 1);
            earned += Coins - before; // what the week had ready
        }
        Assert.Equal(start + earned, Coins);
        Assert.True(seen.Count > 20, $"only {seen.Count} different missions");
        Assert.InRange(earned / 4, 300, 900); // coins a week
    }
}
