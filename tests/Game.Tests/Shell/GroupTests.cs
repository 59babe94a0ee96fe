/*
 * Checks which asset groups getBootstrapToLobbyAddressables names, given tables, planned events
 * and the player's progress. Design.Table and ProcessList set up the state, and Needed asks anew
 * at each read, so a test can move the clock and compare again. The five episodes of play supply
 * e1 to e5.
 */
namespace GameTests;

/// <summary>Which groups of assets a context needs.</summary>
public sealed class GroupTests : IDisposable
{
    const int Day = 86400;

    /// <summary>The third of the episodes is a milestone.</summary>
    readonly Play play = new(Design.With(("bingo_episodes", string.Join('\n', Enumerable.Range(1, 5).Select(static id =>
            $$"""
            {"id": {{id}}, "parent_node": 0, "node_sequence": {{id}}, "active": 1, "max_exchanges": 1, "milestone": {{(id == 3 ? 1 : 0)}},
            "req_ml": [], "cost_ml": [], "payout_ml": [], "addressable_group": ["e{{id}}"]}
            """)
        .Prepend("""
            {"parent_node": "int", "node_sequence": "int", "active": "flag", "max_exchanges": "int", "milestone": "flag",
            "req_ml": "rule", "cost_ml": "rule", "payout_ml": "rule", "addressable_group": "list"}
            """)))));

    public void Dispose() => play.Dispose();

    /// <summary>
    /// start counts seconds from the server's present time, and the event lasts one day from there.
    /// </summary>
    static Map Planned(int id, int thread, int start, string data) =>
        new() { ["id"] = id, ["thread"] = thread, ["start_time"] = ServerTime.Now + start, ["end_time"] = ServerTime.Now + start + Day, ["data"] = data };

    static string Needed => string.Join(' ', ZEMBAddressablesMonitor.getBootstrapToLobbyAddressables().Order());

    [Fact]
    public void What_runs_or_begins_soon_is_needed()
    {
        Design.Table("addressables", """{"5": {"labels": ["base"]}, "2": {"labels": ["room"]}}""");
        Design.Table("holiday_themes", """
            {"1": {"active": 1, "addressables": ["winter"]}, "2": {"active": 0, "addressables": ["off"]},
            "3": {"active": 1, "addressables": "[\"spring\"]"}}
            """);
        Design.Table("event_bingo_groups", """{"7": {"active": 1, "theme_table": "themes"}}""");
        Design.Table("themes", """{"1": {"addressable_lobby": ["mine"]}, "2": {"addressable_lobby": ["moon"]}}""");
        Scheduler.ProcessList([
            Planned(1, 18, 2 * Day, """{"holiday_theme": 1}"""), Planned(2, 18, 0, """{"holiday_theme": 2}"""), Planned(3, 18, 4 * Day, """{"holiday_theme": 3}"""),
            Planned(4, 8, 0, """{"event_bingo_group": 7}"""), Planned(5, 8, Day, """{"event_bingo_group": 7, "theme": 2}"""), Planned(6, 9, 0, "")]);
        // The winter event two days ahead counts as soon, spring four days ahead does not, and off
        // is inactive.
        Assert.Equal("base e1 e2 e4 mine moon winter", Needed);
        play.Host.Run(0.1f);
        play.Time.Advance(TimeSpan.FromDays(2.5));
        // At day 2.5 winter runs from day 2 to 3 and spring is 1.5 days away. The bingo events
        // ended on days 1 and 2, which drops mine and moon.
        Assert.Equal("base e1 e2 e4 spring winter", Needed);
    }

    [Theory]
    [InlineData(0, "e1 e2 e4")]
    [InlineData(1, "e2 e4")]
    [InlineData(2, "e4 e5")]
    [InlineData(5, "")]
    public void The_episode_of_the_player_and_the_next_are_needed(int lastClaimed, string expected)
    {
        // Episode 3 is the milestone, and e3 is in no expected list: with 2 claimed, e4 and e5 are
        // needed, and with 5 nothing is left.
        Exchanges.Get(Constants.ExchangeIds.Episodes).exchangeVexmorRowInstance["last_claimed"] = lastClaimed;
        Assert.Equal(expected, Needed);
    }
}
