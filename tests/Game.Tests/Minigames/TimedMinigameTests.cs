/*
 * Checks when a timed minigame counts as open, and which idle animation the holiday stand picks
 * for a percentage. The first test builds a small design of its own, starts its calendar events
 * through the server, and follows the active flag, the progress and the availability event until a
 * day has passed.
 */
namespace GameTests;

public class TimedMinigameTests
{
    [Fact]
    public void A_minigame_is_open_while_the_calendar_has_it()
    {
        using var play = new Play(Give.Allow(Design.With(
            ("wexlins", """
                {"id": 1, "name": "Off", "parent_node": 0, "node_sequence": 1, "active": 0, "max_exchanges": -1, "prefab_gameplay_modal": "modal_confirm"}
                {"id": 2, "name": "On", "parent_node": 0, "node_sequence": 2, "active": 1, "max_exchanges": -1, "prefab_gameplay_modal": "modal_message",
                "cost_ml": [{"type": "cell", "rowSet": "wexlins", "rowKey": "2", "column": "tokens", "operator": ">=", "target": 1}]}
                """),
            ("wexlin_tokens", $$"""
                {"id": 1, "name": "Token", "parent_node": 2, "node_sequence": 1, "active": 1, "max_exchanges": -1,
                "cost_ml": [{{Design.Cell("wexlins", 2, ">=", 50, "currency")}}], "payout_ml": []}
                """),
            ("calendar", """
                {"id": 281, "thread": 8, "every": 1, "from": 0, "days": 1, "data": {"wexlin": 1}}
                {"id": 282, "thread": 8, "every": 1, "from": 0, "days": 1, "data": {"wexlin": 2}}
                """))));
        play.MakeLayers();
        // No calendar event has been started yet, so there is nothing to open.
        Assert.False(Wexlins.MakeActiveWexlin());
        Wexlin game = Wexlins.Instance.getWexlinById(2)!;
        List<bool> heard = [];
        game.onAvailabilityUpdated += changed => heard.Add(changed.active);

        int today = (int)(play.Time.GetUtcNow().ToUnixTimeSeconds() / 86400);
        foreach (int row in new[] { 281, 282 })
            play.Ask(done => _ = new Server.WexlinEventStart(row * 100_000 + today, after: _ => done()));
        Give.Cell(play, "wexlins", 2, "tokens", 3);
        Give.Cell(play, "wexlins", 2, "currency", 20);
        // The progress is the currency over the price of a token, 20 of 50, hence 0.4.
        Assert.Equal((true, 3, 20, 0.4f), (game.active, game.tokens, game.currency, game.tokenProgress));
        // Its event was started as well, but its own row has active 0.
        Assert.False(Wexlins.Instance.getWexlinById(1)!.active);
        Assert.True(Wexlins.MakeActiveWexlin());
        Assert.Single(MonoModal.OpenModals);

        // The calendar rows last one day, so this moves past their end.
        play.Time.Advance(TimeSpan.FromDays(1));
        Give.Cell(play, "wexlins", 2, "tokens", 2);
        Assert.Equal([true, false], heard);
    }

    /// <summary>
    /// 34, 67 and 100 begin the idles 2, 3 and 4, while 33.5 and 99.5, which lie between whole
    /// percents, expect idle 1.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(33, 1)]
    [InlineData(33.5f, 1)]
    [InlineData(34, 2)]
    [InlineData(67, 3)]
    [InlineData(99.5f, 1)]
    [InlineData(100, 4)]
    public void The_holiday_stand_gets_merrier(float percent, int idle) => Assert.Equal($"stand_idle{idle}", BrimletStandChristmas.getCurrentIdle(percent));
}
