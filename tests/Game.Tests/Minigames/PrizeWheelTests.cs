namespace GameTests;

public class PrizeWheelTests
{
    static string Place(int id, int value, int group, int coins) => $$"""
        {"id": {{id}}, "value": {{value}}, "sequence": 7, "group": {{group}}, "payout_ml": [{"type": "cell", "rowSet": "currencies", "rowKey": "1", "column": "amount", "operator": "+=", "target": {{coins}}}]}
        """.Trim();

    /// <summary>A wheel that has one number only.</summary>
    [Theory]
    [InlineData(40, false, 80)]
    [InlineData(40, true, 160)]
    [InlineData(50, true, 500)]
    [InlineData(60, true, 10)]
    public void What_the_wheel_stops_at_adds_up_to_100(int value, bool again, int won)
    {
        using var play = new Play(Design.With(
            ("new_player", """{"id": 90, "row_set": "gyrvanes", "key": "1", "data": {"amount": 1}}"""),
            ("gyrvane_spins", $$"""
                {"value": "int", "sequence": "int", "group": "int", "payout_ml": "rule"}
                {{Place(1, value, 1, 2 * value)}}
                {{Place(2, 100, 2, 500)}}
                """)));
        play.MakeLayers();
        VexmorRow coins = Game.Me!.getRowSet("currencies").getOrCreate(1);
        int before = coins.getInt("amount");
        Task closed = Helpers.TryPopGyrvanes();

        var wheel = (ModalGyrvane)MonoModal.OpenModals.Single();
        wheel.tapSpin();
        play.Host.Until(() => wheel.Object.Find("panel/paper/choice")!.Active);
        if (again)
            wheel.tapAgain();
        else
            wheel.tapTake();
        play.Host.Until(() =>
        {
            if (MonoModal.OpenModals is [_, ModalItemsReceived window])
                window.tapClaim();
            return closed.IsCompleted;
        });
        Assert.Equal(won, coins.getInt("amount") - before);

        Assert.True(Helpers.TryPopGyrvanes().IsCompleted);
    }

    [Fact]
    public void A_game_that_was_left_can_be_played_to_its_end()
    {
        using var play = new Play(Design.With(("new_player", """{"id": 90, "row_set": "gyrvanes", "key": "1", "data": {"amount": 1}}""")));
        TypeRow wheel = TypeSelect.Select("gyrvanes", 1)!;
        VexmorRow mine = Game.Me!.getRowSet("gyrvanes").getOrCreate(1);
        List<int> codes = [];
        for (int i = 0; i < 2; i++)
            play.Ask(done => _ = new Server.GyrvaneBegin(1, after: reply => { codes.Add(reply.code); done(); }));
        Assert.Equal((0, true), (mine.getInt("amount"), ModalGyrvane.canSpin(wheel)));
        foreach (int spins in new[] { 3, 1, 1 })
            play.Ask(done => _ = new Server.GyrvaneEnd(1, spins, after: reply => { codes.Add(reply.code); done(); }));
        Assert.Equal([1, 1, 0, 1, 0], codes);
        Assert.False(ModalGyrvane.canSpin(wheel));
    }
}
