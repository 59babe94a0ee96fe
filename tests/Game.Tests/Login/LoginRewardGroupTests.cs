/*
 * Checks rewards that fall due by the clock, and the plain bonus that grows from day to day. Most
 * tests take a design, often the single group made by Kind, call Begin to fetch the player's rows,
 * move on with Later, and let Visit play a stay in the lobby, which returns the coins it brought.
 * Begin has to come before Mine is read. A visit closes whatever opens, so the same test serves
 * groups with and without a window.
 */
namespace GameTests;

/// <summary>Rewards that come due at certain times, such as the weekly gift.</summary>
public sealed class LoginRewardGroupTests
{
    const int Day = 86400, Week = 7 * Day;

    /// <summary>
    /// Throws unless the player has exactly one group, which holds for the designs used here.
    /// </summary>
    static VexmorRow Mine => Game.Me!.getRowSet("login_reward_groups_2").Single();
    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");

    /// <summary>One kind alone, which pays 7 coins and then 9 each day.</summary>
    static Func<GameServer.ServerOptions, GameServer.ServerOptions> Kind(string mode, string prefab) => Give.Allow(Design.With(
        ("login_reward_groups", $$"""
            {"name": "text", "start_time": "int", "end_time": "int", "time_rollover": "int", "req_ml": "rule", "claim_mode": "text", "location": "text",
            "prefab": "text", "payout_group": "int"}
            {"id": 3, "name": "Gift", "start_time": 0, "end_time": -1, "time_rollover": 86400, "req_ml": [],
            "claim_mode": "{{mode}}", "location": "MainQueue", "prefab": "{{prefab}}", "payout_group": 5}
            """),
        ("login_rewards", string.Join('\n', """{"group_id": "int", "payout_ml": "rule"}""", Pays(1, 4, 500), Pays(2, 5, 7), Pays(3, 5, 9)))));

    /// <summary>
    /// Kind gives group 4 a reward of 500 coins as a trap: its own group has id 3 and points to
    /// payout group 5, so choosing rewards by the wrong number shows up in the sums.
    /// </summary>
    static string Pays(int id, int group, int coins) => $$"""{"id": {{id}}, "group_id": {{group}}, "payout_ml": [{{Design.Coins(coins)}}]}""";

    static void Later(Play play, int seconds)
    {
        play.Host.Step(seconds);
        play.Ask(done => _ = new ServerBase.GetMe(_ => done()));
    }

    /// <summary>
    /// The sync is waited for, because tests read the group's row and its next time directly after
    /// this.
    /// </summary>
    static void Begin(Play play)
    {
        play.Ask(LoginRewardGroupsSync.Sync);
        play.MakeLayers();
    }

    /// <summary>The player comes to the lobby, and opens what there is.</summary>
    static int Visit(Play play)
    {
        int before = Coins;
        SceneObject lobby = Scene.Add("lobby");
        Task over = lobby.Add<LoginRewardGroupsSync>().mainQueue();
        // The queue ends only when its windows are closed, so each round sends the back input to
        // the topmost one. A window that isn't interactable yet is left for a later round.
        play.Host.Until(() =>
        {
            if (MonoModal.OpenModals is [.., { isInteractable: true } window])
                window.processBackInput();
            return over.IsCompleted;
        });
        lobby.Destroy();
        play.Host.Run(0.1f);
        // A visit must leave nothing open, or the next one would begin with a leftover window.
        Assert.Empty(MonoModal.OpenModals);
        return Coins - before;
    }

    [Fact]
    public void The_weekly_gift_comes_after_the_first_week_and_always_on_the_same_day()
    {
        using Play play = new(Design.With(("new_player", Design.Row(901, "feature_unlocks", "1", """{"claims": 1}"""))));
        Begin(play);
        int first = Mine.getInt("next_claim_time");
        // The division drops the time of day. From noon of day N the first gift is due at midnight
        // when day N + 7 begins, six and a half days later.
        Assert.Equal((ServerTime.Now / Day + 7) * Day, first);
        Later(play, 6 * Day);
        Assert.Equal(0, Visit(play));
        // Now it is noon of day N + 9, two and a half days late. The first visit pays, the second
        // finds nothing.
        Later(play, 3 * Day);
        Assert.Equal((60, 0), (Visit(play), Visit(play)));
        // Counted from the due time, not from the visit: day N + 14, not N + 16.
        Assert.Equal(first + Week, Mine.getInt("next_claim_time"));
        // Day N + 44 lies behind five due times, N + 14 to N + 42. They pay 60 coins once, and the
        // next is N + 49, which is six weeks after the first.
        Later(play, 5 * Week);
        Assert.Equal((60, first + 6 * Week), (Visit(play), Mine.getInt("next_claim_time")));
    }

    [Theory]
    [InlineData("Manual", "modal_weekly_gift")]
    [InlineData("Auto", "modal_weekly_gift")]
    [InlineData("Auto", "")]
    public void What_is_due_is_paid_once_in_its_own_way(string mode, string prefab)
    {
        using Play play = new(Kind(mode, prefab));
        Begin(play);
        // Nothing is due on the first day, and a claim sent past the lobby is refused with -3.
        Assert.Equal((0, -3), (Visit(play), LoginRewardGroups.LoginRewardGroupClaim(Values.Int(Mine.storedKey))));
        Later(play, Day);
        // Tuples are evaluated from left to right, so the first visit takes the 7 coins and the
        // second shows that they aren't paid twice.
        Assert.Equal((7, 0), (Visit(play), Visit(play)));
        Later(play, Day);
        Assert.Equal(9, Visit(play));
        // The group has two rewards, so the third day begins again with 7.
        Later(play, Day);
        Assert.Equal(7, Visit(play));
    }

    [Fact]
    public void Some_come_by_themselves_while_the_player_is_there()
    {
        using Play play = new(Kind("Background", ""));
        Begin(play);
        int before = Coins, told = 0;
        Scene.Add("lobby").Add<LoginRewardGroupsSync>().onLoginRewardGroupReady += _ => told++;
        // No visit and no new fetch of the player here: the component has to notice the due time
        // by itself within these 30 seconds.
        play.Host.Step(Day);
        play.Host.Run(30);
        Assert.Equal((before + 7, 1), (Coins, told));
    }

    [Theory]
    [InlineData("modal_star_shop", 1)]
    [InlineData("modal_nothing", 0)]
    public void Any_window_can_come_with_a_reward(string prefab, int windows)
    {
        using Play play = new(Kind("Manual", prefab));
        Begin(play);
        Later(play, Day);
        Task over = Scene.Add("lobby").Add<LoginRewardGroupsSync>().mainQueue();
        // A known window opens at once and without an error. An unknown name opens none and leaves
        // one error, so 1 less the errors equals the number of windows in both cases.
        Assert.Equal((windows, windows), (MonoModal.OpenModals.Count, 1 - play.Host.TakeErrors().Count));
        play.Host.Run(1);
        MonoModal.OpenModals.LastOrDefault()?.close();
        // The queue has to end in both cases, or an unknown name would hold up the lobby.
        play.Host.Until(() => over.IsCompleted);
    }

    /// <summary>
    /// The cases in turn: already taken today; the next day, 4 to 5; at the last day 6 it stays at
    /// 6, or returns to 1 with reset on end; a missed day still leads from 4 to 5, or to 1 with
    /// reset on miss.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 0, 1)]
    [InlineData(1, 4, 0, 0, 5)]
    [InlineData(1, 6, 0, 0, 6)]
    [InlineData(1, 6, 0, 1, 1)]
    [InlineData(2, 4, 0, 0, 5)]
    [InlineData(2, 4, 1, 0, 1)]
    public void The_plain_bonus_grows_from_day_to_day(int daysAgo, int last, int resetOnMiss, int resetOnEnd, int next)
    {
        using Play play = new(Design.With(
            ("settings", $$"""
                {"id": 9001, "name": "daily_login_reset_on_miss", "value": {{resetOnMiss}}}
                {"id": 9002, "name": "daily_login_reset_on_end", "value": {{resetOnEnd}}}
                """),
            ("daily_login_bonus", """
                {"name": "text"}
                {"id": 1, "name": ""}
                {"id": 6, "name": ""}
                """)));
        DailyLoginBonusSync bonus = Scene.Add("lobby").Add<DailyLoginBonusSync>();
        (Game.Me!.personal["daily_login_day"], Game.Me.personal["daily_login_gift"]) = (ServerTime.getDay() - daysAgo, last);
        Assert.Equal((daysAgo > 0, next), (bonus.bonusReady, bonus.nextBonus));
        // The test begins at noon, so half a day is left until the next bonus, less up to a minute
        // for the start. A bonus that is ready has no time left.
        Assert.InRange(bonus.timeToNext, daysAgo > 0 ? 0 : Day / 2 - 60, daysAgo > 0 ? 0 : Day / 2);
        Task over = bonus.mainQueue();
        Assert.Equal((true, daysAgo > 0 ? 1 : 0), (over.IsCompleted, play.Host.TakeErrors().Count)); // this game has no window for it
    }
}
