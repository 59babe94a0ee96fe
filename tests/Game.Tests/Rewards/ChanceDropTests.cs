/*
 * Draws from a group of chance drops and checks what a draw costs, what it pays and where the
 * wheel stops. Three of the tests replace the chance drop tables with three drops of which one
 * alone has a weight, so the outcome of the random draw is known. They build a tray or a wheel by
 * hand, call init with group 7 and then drop, and wait for onDrop before they look at the result.
 * The last test reaches its wheel through the shop and notes what each place promises before it
 * spins.
 */
namespace GameTests;

public class ChanceDropTests
{
    static string Drop(int id, int order, int weight, int coins) => $$"""
        {"id": {{id}}, "group": 7, "sort_order": {{order}}, "weight": {{weight}}, "payout_ml": [{{Design.Coins(coins)}}]}
        """.Trim();

    /// <summary>
    /// Drop 72 alone has a weight above zero, so a draw yields it and its 300 coins. By sort_order
    /// the drops stand as 73, 72, 71, which puts 72 at index 1. The tests below count on both.
    /// </summary>
    static Play Begin(int price) => new(Design.With(
        ("chance_drop_groups", $$"""{"id": 7, "cost": [{"type": "cell", "rowSet": "currencies", "rowKey": "1", "column": "amount", "operator": ">=", "target": {{price}}}]}"""),
        ("chance_drops", $"{Drop(71, 3, 0, 1)}\n{Drop(72, 2, 5, 300)}\n{Drop(73, 1, 0, 2)}")));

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
        // Three places are filled, one request went out, and the coins changed by -20 + 300 = 280.
        Assert.Equal((3, 1, before + 280), (tray.chicklets.Children.Count, sent, coins.getInt("amount")));
    }

    /// <summary>Each place holds the picture of what can be won there.</summary>
    static Template Place { get; } = Template.Load("templates/test.xml", new MemoryStream("""
        <template><object name="place" rect="center 100 600"><TieInDispatcher/>
          <object name="payout_ml" rect="top 100 100"><RowLayout/><MLDisplay _vuzavoviPrefab="kit/TooltipItem"/><TieInReceiver _applyTo="MLDisplay"/></object>
        </object></template>
        """u8.ToArray()));

    [Fact]
    public void A_wheel_turns_to_what_was_drawn_and_lets_it_fly()
    {
        using Play play = Begin(price: 20);
        play.MakeLayers();
        var wheel = Scene.Add("wheel").Add<ChanceDropWheel>(static wheel => (wheel.VuzavoviPrefabDefault, wheel.rotationStep) = (Place, 120));
        wheel.animate(static () => Assert.Fail("Nothing was drawn yet."));
        wheel.init(7);
        // A second init must not add to the first: three places remain, not six, each turned 120
        // further back than the one before.
        wheel.init(7);
        Assert.Equal([0, -120, -240], wheel.chicklets.Children.Select(static place => place.Angle));
        ServerRequest? answer = null;
        wheel.onDrop += request => answer = request;
        for (int draw = 0; draw < 2; draw++)
        {
            // Cleared so that Until waits for this draw; the answer of the first turn would end
            // the wait at once.
            answer = null;
            Assert.True(wheel.drop(tryToResolve: false, autoConvert: false));
            play.Host.Until(() => answer != null);
            play.Ask(wheel.animate);
            // Place 1 stands at -120, so the wheel must turn to 120 to bring it to the top. Adding
            // 3600 before the remainder keeps a negative angle from giving a negative result. The
            // second draw ends here too, though it starts from here.
            Assert.Equal((1, 120), (wheel.getRewardIndex(), MathF.Round((wheel.Object.Angle + 3600) % 360)));
        }
        play.Ask(done => wheel.animatePayout(_ => done()));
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
        // Both refusals raise onResolve, but only the one with tryToResolve opens a window.
        Assert.Equal((2, 1, false), (refused, MonoModal.OpenModals.Count, play.Posts.Contains("ChanceDropsPull")));
    }

    [Fact]
    public void The_gem_wheel_stands_in_the_shop_and_pays_what_each_spin_stops_at()
    {
        const int luckyShots = 5;
        using var play = new Play(Give.Allow());
        play.MakeLayers();
        Give.Cell(play, "currencies", Constants.Currencies.Gems, "amount", 100);
        ModalShop.Make(static shop => shop.initStartTab(luckyShots, 0));
        play.Host.Run(2);
        play.Host.Tap(MonoModal.OpenModals[^1].Object.GetBelow<ModalMaker>()!.Object.Find("open")!);
        play.Host.Run(1);
        var wheel = (ModalChanceWheel)MonoModal.OpenModals[^1];
        for (int spin = 0; spin < 4; spin++)
        {
            // The promises are read before the tap, so the window is held against what the player
            // could see when spinning.
            SceneObject button = wheel.Object.Find("panel/paper/spin")!;
            (SceneObject Place, Promise Prize)[] places =
                [.. wheel.Object.Find("panel/paper/wheel/places")!.Children.Select(place => (place.Find("payout_ml")!, Promise.OneOf(place, button)))];
            play.Host.Tap(button);
            play.Host.Until(static () => MonoModal.OpenModals[^1] is ModalItemsReceived);
            play.Host.Run(2);
            // The place that came to rest highest is the one that was won.
            places.MaxBy(static one => one.Place.WorldPosition.Y).Prize.AssertOneCame(MonoModal.OpenModals[^1].Object);
            play.Take();
            play.Host.Run(1);
            Assert.True(wheel.isInteractable);
            Assert.Equal(MonoModal.OpenModals[^1], wheel);
        }
    }
}
