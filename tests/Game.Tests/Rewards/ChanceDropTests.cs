namespace GameTests;

public class ChanceDropTests
{
    static string Drop(int id, int order, int weight, int coins) => $$"""
        {"id": {{id}}, "group": 7, "sort_order": {{order}}, "weight": {{weight}}, "payout_ml": [{"type": "cell", "rowSet": "currencies", "rowKey": "1", "column": "amount", "operator": "+=", "target": {{coins}}}]}
        """.Trim();

    static Play Begin(int price) => new(Design.With(
        ("chance_drop_groups", $$"""{"id": 7, "cost": [{"type": "cell", "rowSet": "currencies", "rowKey": "1", "column": "amount", "operator": ">=", "target": {{price}}}]}"""),
        ("chance_drops", $"{Drop(71, 3, 0, 1)}\n{Drop(72, 1, 5, 300)}\n{Drop(73, 2, 0, 2)}")));

    static T Tray<T>() where T : ChanceDropTray, new()
    {
        T tray = Scene.Add("tray").Add<T>(static tray => tray.VuzavoviPrefabDefault = Assets.Get<Template>("kit/Badge"));
        tray.init(7);
        return tray;
    }

    [Fact]
    public void A_draw_costs_and_pays()
    {
        using Play play = Begin(price: 20);
        ChanceDropTray tray = Tray<ChanceDropTray>();
        VexmorRow coins = Game.Me!.getRowSet("currencies").getOrCreate(1);
        int before = coins.getInt("amount"), sent = 0;
        tray.sendingRequest += () => sent++;
        play.Ask(done =>
        {
            tray.onDrop += _ => done();
            Assert.True(tray.drop(tryToResolve: false, autoConvert: true));
        });
        Assert.Equal((3, 1, before + 280), (tray.chicklets.Children.Count, sent, coins.getInt("amount")));
    }

    [Fact]
    public void Who_cannot_pay_is_told_and_nothing_is_sent()
    {
        using Play play = Begin(price: 1_000_000);
        play.MakeLayers();
        play.Posts.Clear();
        ChanceDropTray tray = Tray<ChanceDropTray>();
        int refused = 0;
        tray.onResolve += () => refused++;
        Assert.False(tray.drop(tryToResolve: false, autoConvert: false));
        Assert.Empty(MonoModal.OpenModals);
        Assert.False(tray.drop(tryToResolve: true, autoConvert: false));
        play.Host.Step();
        Assert.Equal((2, 1, 0), (refused, MonoModal.OpenModals.Count, play.Posts.Count));
    }
}
