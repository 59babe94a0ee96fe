/*
 * Tests how groups of missions restart and how claims are reported. The first test runs two
 * MissionSync components side by side, destroys one, claims through the other and then lets an
 * hour pass. The second asks MissionRollover directly about groups tied to the calendar, with
 * times computed around a day's boundary.
 */
namespace GameTests;

/// <summary>Missions of groups, which begin anew together.</summary>
public class MissionSyncTests
{
    const int Hour = 3600;

    /// <summary>
    /// Builds a list with a single condition or change. The text in more lands inside the object,
    /// so it must start with a comma.
    /// </summary>
    static string Cell(string rowSet, string key, string column, string oper, int target, string more = "") =>
        $$"""[{"type": "cell", "rowSet": "{{rowSet}}", "rowKey": "{{key}}", "column": "{{column}}", "operator": "{{oper}}", "target": {{target}}{{more}}}]""";

    /// <summary>
    /// Group 3 requires a stat that these tests never raise, so it stays closed and two of the
    /// three missions are active.
    /// </summary>
    static readonly Func<GameServer.ServerOptions, GameServer.ServerOptions> design = Give.Allow(Design.With(
        ("mission_groups", $$"""
            {"id": 1, "name": "Hourly", "rollover_behaviour": "Relative", "sync_interval": {{Hour}}}
            {"id": 2, "name": "Once", "rollover_behaviour": "None", "sync_interval": -1}
            {"id": 3, "name": "Closed", "rollover_behaviour": "None", "sync_interval": -1, "req_ml": {{Cell("stats", "nothing", "c", ">=", 1)}}}
            """),
        ("missions", $$"""
            {"id": 1, "name": "Three more", "group": 1, "requires": {{Cell("stats", "bingos", "c", ">=", 3, ", \"relative\": \"missions:1\"")}},
            "payout": {{Cell("currencies", "1", "amount", "+=", 7)}}}
            {"id": 2, "name": "Daubs", "group": 2, "requires": {{Cell("stats", "daubs", "c", ">=", 5)}}, "payout": []}
            {"id": 3, "name": "Never", "group": 3, "requires": [], "payout": []}
            """)));

    [Fact]
    public void A_group_begins_anew_and_tells_what_can_be_claimed()
    {
        using Play play = new(design);
        List<string> heard = [];
        MissionSync first = Scene.Add("first").Add<MissionSync>(), second = Scene.Add("second").Add<MissionSync>();
        second.onMissionBecomeClaimable += row => heard.Add($"ready {row.getInt("type")}");
        second.onClaimableCountChange += () => heard.Add($"count {second.claimableCount()}");
        play.Host.Until(static () => MissionSync.initialized);
        play.Host.Run(0.1f);
        Assert.Equal((2, 0), (first.activeMissionCount, first.claimableCount()));
        // Drops whatever was reported during setup, so that the list holds only what the bingos
        // and the claims cause.
        heard.Clear();

        Give.Cell(play, "stats", "bingos", "c", 3);
        play.Host.Run(0.1f);
        Assert.Equal((1, 0), (second.claimableCount(1), second.claimableCount([2, 3])));
        first.Object.Destroy(); // the other one takes over
        int coins = Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount"), code = 0;
        // Claims twice. The code kept is that of the second reply, which must not be 1, and the 7
        // coins may arrive only once.
        for (int i = 0; i < 2; i++)
            play.Ask(done => second.missionClaim(1, reply =>
            {
                code = reply.code;
                done();
            }));
        play.Host.Run(0.1f);
        Assert.NotEqual(1, code);
        Assert.Equal(coins + 7, Game.Me.getRowSet("currencies").getOrCreate(1).getInt("amount"));
        Assert.Equal(["ready 1", "count 1", "count 0"], heard);

        // One second past the interval of the hourly group.
        play.Time.Advance(TimeSpan.FromSeconds(Hour + 1));
        play.Host.Run(31);
        play.Host.Until(() => second.activeMissionCount == 2);
        Assert.Equal(0, second.claimableCount()); // it counts from here
    }

    /// <summary>Groups that follow the calendar begin at a time of the day, however late their player is.</summary>
    [Theory]
    [InlineData(0, -1, true)]
    [InlineData(0, 1, false)]
    [InlineData(6 * Hour, -1, true)]
    [InlineData(-2 * Hour, 1, false)]
    public void The_day_of_a_group_has_its_own_midnight(int offset, int sinceYesterday, bool isDue)
    {
        using Play play = new(design);
        // Replaces the shared groups with a single daily one whose boundary is shifted by the
        // offset.
        Design.Table("mission_groups", $$"""{"1": {"rollover_behaviour": "Calendar", "sync_interval": 86400, "reset_offset": {{offset}}, "req_ml": []} }""");
        // Integer division drops the time of day, which leaves midnight in UTC before the offset
        // is added.
        int boundary = ServerTime.Now / 86400 * 86400 + offset;
        // With an offset of six hours at 02:00, today's boundary is still ahead, so the one of the
        // day before counts.
        boundary -= boundary > ServerTime.Now ? 86400 : 0;
        // The time passed in lies a day before the boundary, one second to either side: at -1 the
        // boundary is expected back, at 1 null.
        Assert.Equal(isDue ? boundary : null, MissionRollover.Due(RuleWorld.Instance, TypeSelect.Select("mission_groups", 1)!, boundary - 86400 + sinceYesterday));
    }
}
